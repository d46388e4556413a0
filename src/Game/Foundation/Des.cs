using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;

namespace Hexbanner;

/// <summary>
/// The Data Encryption Standard (FIPS 46-3) in CBC mode with PKCS #7 padding, for saves and requests. It is outdated, and the libraries of
/// some Linux systems don't have it any more, so a player couldn't open his own save there.
/// </summary>
public sealed class Des
{
    public const int BlockBytes = 8;

    private const int Rounds = 16, HalfKeyBits = 28, BoxInputs = 64;
    private const ulong HalfKeyMask = (1UL << HalfKeyBits) - 1;

    // The tables of the standard count bits from 1, beginning with the highest.
    private static readonly byte[] firstKeyChoice =
    [
        57, 49, 41, 33, 25, 17, 9, 1, 58, 50, 42, 34, 26, 18, 10, 2, 59, 51, 43, 35, 27, 19, 11, 3, 60, 52, 44, 36,
        63, 55, 47, 39, 31, 23, 15, 7, 62, 54, 46, 38, 30, 22, 14, 6, 61, 53, 45, 37, 29, 21, 13, 5, 28, 20, 12, 4,
    ];

    private static readonly byte[] secondKeyChoice =
    [
        14, 17, 11, 24, 1, 5, 3, 28, 15, 6, 21, 10, 23, 19, 12, 4, 26, 8, 16, 7, 27, 20, 13, 2,
        41, 52, 31, 37, 47, 55, 30, 40, 51, 45, 33, 48, 44, 49, 39, 56, 34, 53, 46, 42, 50, 36, 29, 32,
    ];

    private static readonly byte[] keyRotations = [1, 1, 2, 2, 2, 2, 2, 2, 1, 2, 2, 2, 2, 2, 2, 1];

    private static readonly byte[] outputPermutation =
        [16, 7, 20, 21, 29, 12, 28, 17, 1, 15, 23, 26, 5, 18, 31, 10, 2, 8, 24, 14, 32, 27, 3, 9, 19, 13, 30, 6, 22, 11, 4, 25];

    /// <summary>The eight substitution boxes with four rows each, one hexadecimal digit per value.</summary>
    private static readonly string[] substitutions =
    [
        "E4D12FB83A6C5907" + "0F74E2D1A6CB9538" + "41E8D62BFC973A50" + "FC8249175B3EA06D",
        "F18E6B34972DC05A" + "3D47F28EC01A69B5" + "0E7BA4D158C6932F" + "D8A13F42B67C05E9",
        "A09E63F51DC7B428" + "D709346A285ECBF1" + "D6498F30B12C5AE7" + "1AD069874FE3B52C",
        "7DE3069A1285BC4F" + "D8B56F03472C1AE9" + "A690CB7DF13E5284" + "3F06A1D8945BC72E",
        "2C417AB6853FD0E9" + "EB2C47D150FA3986" + "421BAD78F9C5630E" + "B8C71E2D6F09A453",
        "C1AF92680D34E75B" + "AF427C9561DE0B38" + "9EF528C3704A1DB6" + "432C95FABE17608D",
        "4B2EF08D3C975A61" + "D0B7491AE35C2F86" + "14BDC37EAF680592" + "6BD814A7950FE23C",
        "D2846FB1A93E50C7" + "1FD8A374C56B0E92" + "7B419CE206ADF358" + "21E74A8DFC90356B",
    ];

    /// <summary>The result of each box for each input, with its bits already where the output permutation moves them.</summary>
    private static readonly uint[] boxes = MakeBoxes();

    /// <summary>For each round the key bits of the odd and of the even boxes, six in each byte from the highest on.</summary>
    private readonly uint[] roundKeys = new uint[2 * Rounds];

    /// <param name="key">Eight bytes. The lowest bit of each isn't used.</param>
    public Des(byte[] key)
    {
        if (key.Length != BlockBytes)
            throw new ArgumentException($"The key has {key.Length} bytes instead of {BlockBytes}.", nameof(key));
        var chosen = Permute(BinaryPrimitives.ReadUInt64BigEndian(key), 64, firstKeyChoice);
        var (left, right) = (chosen >> HalfKeyBits, chosen & HalfKeyMask);
        for (var round = 0; round < Rounds; round++)
        {
            (left, right) = (RotateHalfKey(left, keyRotations[round]), RotateHalfKey(right, keyRotations[round]));
            var bits = Permute(left << HalfKeyBits | right, 2 * HalfKeyBits, secondKeyChoice);
            for (var box = 0; box < 8; box++)
                roundKeys[2 * round + box % 2] |= (uint)(bits >> (42 - 6 * box) & 63) << (26 - 8 * (box / 2));
        }
    }

    public byte[] Encrypt(ReadOnlySpan<byte> plain, byte[] vector)
    {
        var padding = BlockBytes - plain.Length % BlockBytes;
        var bytes = new byte[plain.Length + padding];
        plain.CopyTo(bytes);
        bytes.AsSpan(plain.Length).Fill((byte)padding);
        var last = ReadVector(vector);
        for (var at = 0; at < bytes.Length; at += BlockBytes)
        {
            var block = bytes.AsSpan(at, BlockBytes);
            last = Transform(BinaryPrimitives.ReadUInt64BigEndian(block) ^ last, roundKeys, 0, 2);
            BinaryPrimitives.WriteUInt64BigEndian(block, last);
        }
        return bytes;
    }

    /// <exception cref="CryptographicException">The data is damaged, or was encrypted with another key.</exception>
    public byte[] Decrypt(ReadOnlySpan<byte> encrypted, byte[] vector)
    {
        var plain = new byte[encrypted.Length];
        return plain[..Decrypt(encrypted, vector, plain)];
    }

    /// <param name="plain">At least as long as the encrypted data.</param>
    /// <returns>The number of decrypted bytes.</returns>
    /// <inheritdoc cref="Decrypt(ReadOnlySpan{byte}, byte[])"/>
    public int Decrypt(ReadOnlySpan<byte> encrypted, byte[] vector, Span<byte> plain)
    {
        if (encrypted.Length == 0 || encrypted.Length % BlockBytes != 0)
            throw new CryptographicException($"{encrypted.Length} bytes aren't a number of whole blocks.");
        var last = ReadVector(vector);
        for (var at = 0; at < encrypted.Length; at += BlockBytes)
        {
            var block = BinaryPrimitives.ReadUInt64BigEndian(encrypted[at..]);
            BinaryPrimitives.WriteUInt64BigEndian(plain[at..], Transform(block, roundKeys, 2 * (Rounds - 1), -2) ^ last);
            last = block;
        }
        var padding = plain[encrypted.Length - 1];
        if (padding is 0 or > BlockBytes || plain[(encrypted.Length - padding)..encrypted.Length].ContainsAnyExcept(padding))
            throw new CryptographicException("The padding is invalid.");
        return encrypted.Length - padding;
    }

    private static ulong ReadVector(byte[] vector)
    {
        ArgumentNullException.ThrowIfNull(vector);
        return vector.Length == BlockBytes
            ? BinaryPrimitives.ReadUInt64BigEndian(vector)
            : throw new ArgumentException($"The vector has {vector.Length} bytes instead of {BlockBytes}.", nameof(vector));
    }

    /// <summary>Encrypts or decrypts a block, which only differ in the order of the round keys. Optimized at once, for the first save.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static ulong Transform(ulong block, uint[] keys, int first, int step)
    {
        var (left, right) = ((uint)(block >> 32), (uint)block);
        // The initial permutation.
        Swap(ref left, ref right, 4, 0x0F0F0F0F);
        Swap(ref left, ref right, 16, 0x0000FFFF);
        Swap(ref right, ref left, 2, 0x33333333);
        Swap(ref right, ref left, 8, 0x00FF00FF);
        Swap(ref left, ref right, 1, 0x55555555);
        for (int round = 0, key = first; round < Rounds; round++, key += step)
        {
            // Each box gets six bits, the last two of which are also the first ones of the next box.
            var odd = BitOperations.RotateRight(right, 1) ^ keys[key];
            var even = BitOperations.RotateLeft(right, 3) ^ keys[key + 1];
            var mixed = boxes[odd >> 26] | boxes[64 + (even >> 26)]
                | boxes[128 + (odd >> 18 & 63)] | boxes[192 + (even >> 18 & 63)]
                | boxes[256 + (odd >> 10 & 63)] | boxes[320 + (even >> 10 & 63)]
                | boxes[384 + (odd >> 2 & 63)] | boxes[448 + (even >> 2 & 63)];
            (left, right) = (right, left ^ mixed);
        }
        // The final permutation reverts the initial one, for exchanged halves.
        (left, right) = (right, left);
        Swap(ref left, ref right, 1, 0x55555555);
        Swap(ref right, ref left, 8, 0x00FF00FF);
        Swap(ref right, ref left, 2, 0x33333333);
        Swap(ref left, ref right, 16, 0x0000FFFF);
        Swap(ref left, ref right, 4, 0x0F0F0F0F);
        return (ulong)left << 32 | right;
    }

    /// <summary>Exchanges bits of one half with those of the other half that are lower by some places.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Swap(ref uint from, ref uint to, int places, uint mask)
    {
        var difference = (from >> places ^ to) & mask;
        to ^= difference;
        from ^= difference << places;
    }

    private static ulong RotateHalfKey(ulong bits, int places) => (bits << places | bits >> (HalfKeyBits - places)) & HalfKeyMask;

    private static ulong Permute(ulong bits, int count, byte[] positions)
    {
        var result = 0UL;
        foreach (var position in positions)
            result = result << 1 | bits >> (count - position) & 1;
        return result;
    }

    private static uint[] MakeBoxes()
    {
        var made = new uint[substitutions.Length * BoxInputs];
        for (var i = 0; i < made.Length; i++)
        {
            // The outer bits of the input select the row, the inner ones the column.
            var (box, input) = (i / BoxInputs, i % BoxInputs);
            var row = input >> 4 & 2 | input & 1;
            var value = Convert.ToUInt32(substitutions[box].Substring(16 * row + (input >> 1 & 15), 1), 16);
            made[i] = (uint)Permute(value << (28 - 4 * box), 32, outputPermutation);
        }
        return made;
    }
}
