using System.Buffers;
using System.Text;

namespace Hexbanner;

/// <summary>
/// Encrypts saves, on disk and in requests to the server, with a key and an initialization vector that both sides know.
/// </summary>
internal sealed class TextCipher(byte[] key, byte[] vector)
{
    /// <summary>Throws for invalid UTF-8, which is how damaged data is noticed: it decrypts to random bytes.</summary>
    private static readonly UTF8Encoding strict = new(encoderShouldEmitUTF8Identifier: true, throwOnInvalidBytes: true);

    private readonly Des des = new(key);

    /// <summary>Encrypts the text with a UTF-8 byte order mark before it.</summary>
    public byte[] Encipher(ReadOnlySpan<byte> utf8)
    {
        var plain = Rent(strict.Preamble.Length + utf8.Length);
        strict.Preamble.CopyTo(plain);
        utf8.CopyTo(plain.AsSpan(strict.Preamble.Length));
        var enciphered = des.Encrypt(plain.AsSpan(0, strict.Preamble.Length + utf8.Length), vector);
        ArrayPool<byte>.Shared.Return(plain);
        return enciphered;
    }

    public string Decipher(byte[] bytes)
    {
        var plain = Rent(bytes.Length);
        ReadOnlySpan<byte> utf8 = plain.AsSpan(0, des.Decrypt(bytes, vector, plain));
        var text = strict.GetString(utf8.StartsWith(strict.Preamble) ? utf8[strict.Preamble.Length..] : utf8);
        ArrayPool<byte>.Shared.Return(plain);
        return text;
    }

    /// <summary>
    /// Reuses large arrays, because allocating them causes slow garbage collections. One that isn't returned after an exception
    /// is freed as usual.
    /// </summary>
    private static byte[] Rent(int length) => ArrayPool<byte>.Shared.Rent(length);
}
