using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>The cipher of saves, in files and on the way to the server. Both sides know the key and the vector.</summary>
internal sealed class TextCipher(byte[] key, byte[] vector)
{
    /// <summary>Damage turns into random bytes. They are hardly ever UTF-8, and so never pass for a text.</summary>
    private static readonly UTF8Encoding strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <summary>The mark at the start tells that the text is UTF-8; files have it.</summary>
    public byte[] Encipher(string text, bool withMark)
    {
        using var des = Open();
        var bytes = Encoding.UTF8.GetBytes(text);
        return des.EncryptCbc(withMark ? [.. Encoding.UTF8.Preamble, .. bytes] : bytes, vector);
    }

    public string Decipher(byte[] bytes)
    {
        using var des = Open();
        ReadOnlySpan<byte> text = des.DecryptCbc(bytes, vector);
        return strict.GetString(text.StartsWith(Encoding.UTF8.Preamble) ? text[Encoding.UTF8.Preamble.Length..] : text);
    }

    private DES Open()
    {
        var des = DES.Create();
        des.Key = key;
        return des;
    }
}
