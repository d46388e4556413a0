using System.IO.Compression;
using System.Text;

namespace Hexbanner;

public sealed partial class Remote
{
    /// <summary>
    /// Adds the fields "data", "extra" and "packed" to the form, and compresses the action log, which is sent as a file.
    /// </summary>
    /// <param name="save">The save as JSON text.</param>
    /// <returns>The compressed log; null without one.</returns>
    public static byte[]? FillLogAndData(
        RemoteForm form, byte[]? key, string save, string? log, JObject? secureExtras, bool compress)
    {
        var logBytes = string.IsNullOrEmpty(log) ? null : Encoding.UTF8.GetBytes(log);
        var extras = secureExtras is { Count: > 0 } ? secureExtras.ToJson() : null;
        if (key is null)
        {
            form.Add("data", save).AddGiven("extra", extras);
            return logBytes;
        }
        form.Add("data", Convert.ToBase64String(Pack(Encoding.UTF8.GetBytes(save))));
        if (extras is not null)
            form.Add("extra", Convert.ToBase64String(Pack(Encoding.UTF8.GetBytes(extras))));
        form.Add("packed", compress ? "1" : "0");
        return logBytes is null ? null : Pack(logBytes);

        byte[] Pack(byte[] plain) => new Des(key).Encrypt(compress ? Deflate(plain) : plain, IV!);
    }

    /// <summary>Encodes a single value, encrypted if the session has a key.</summary>
    private static string FillValue(JValue? value)
    {
        var json = value?.ToJson() ?? "null";
        return K(remoteSessionToken) is { } key ? Convert.ToBase64String(new Des(key).Encrypt(Encoding.UTF8.GetBytes(json), IV!)) : json;
    }

    private static byte[] Deflate(byte[] plain)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest))
            deflate.Write(plain);
        return packed.ToArray();
    }
}
