using System.Buffers.Text;
using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Hexbanner.Server;

// The fields of the form. A field that is missing, too long, out of range or of another type throws the refusal "invalid_input".
public sealed partial class Call
{
    /// <summary>The longest document in a field, except for saves.</summary>
    private const int MaxJsonLength = 100_000;

    /// <summary>
    /// More than ten times as many as the largest save has, apart from the numbers of its parcels. A few packed bytes can contain a million.
    /// </summary>
    private const int MaxValues = 50_000;

    internal Form Form { get; }

    public string Text(string name, int maxLength = 1000) => TextOrNull(name, maxLength) ?? throw Invalid(name);

    public string? TextOrNull(string name, int maxLength = 1000) =>
        !Form.Texts.TryGetValue(name, out var text) ? null : text.Length <= maxLength ? text : throw Invalid(name);

    public int Int(string name, int least = 0, int most = int.MaxValue) => IntOrNull(name, least, most) ?? throw Invalid(name);

    public int? IntOrNull(string name, int least = 0, int most = int.MaxValue) => (int?)LongOrNull(name, least, most);

    public long Long(string name, long least = 0, long most = long.MaxValue) => LongOrNull(name, least, most) ?? throw Invalid(name);

    public long? LongOrNull(string name, long least = 0, long most = long.MaxValue)
    {
        if (!Form.Texts.TryGetValue(name, out var text))
            return null;
        return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            && number >= least && number <= most ? number : throw Invalid(name);
    }

    public double Double(string name) =>
        double.TryParse(Text(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : throw Invalid(name);

    /// <summary>Whether a field exists, whatever its value is, even "0" or "false".</summary>
    public bool Flag(string name) => Form.Texts.ContainsKey(name);

    /// <summary>The contents of an uploaded file.</summary>
    public byte[] File(string name, int mostBytes) =>
        Form.Files.TryGetValue(name, out var bytes) && bytes.Length <= mostBytes ? bytes : throw Invalid(name);

    /// <summary>The language of the game, which may differ from that of the device.</summary>
    public string Language => LanguageOrNull("ingameLang") ?? LanguageOrNull("language") ?? AiNames.English;

    /// <summary>The code of a language, such as "en" or "pt-BR"; "--" for any.</summary>
    public string? LanguageOrNull(string name) =>
        TextOrNull(name) is not { } code ? null : LanguagePattern().IsMatch(code) ? code : throw Invalid(name);

    public T Json<T>(string name) where T : JValue => JsonOrNull<T>(name) ?? throw Invalid(name);

    public T? JsonOrNull<T>(string name, int maxLength = MaxJsonLength) where T : JValue =>
        TextOrNull(name, maxLength) is { } text ? Parse<T>(name, text) : null;

    /// <summary>Decrypts a document that was encrypted with the key of the session. Plain text is refused.</summary>
    public JObject Payload(string name, int maxBytes = MaxJsonLength) =>
        PayloadOrNull(name, Account.PayloadKey, maxBytes) ?? throw Invalid(name);

    public JObject? PayloadOrNull(string name) => PayloadOrNull(name, Account.PayloadKey, MaxJsonLength);

    internal JObject? PayloadOrNull(string name, byte[] key, int maxBytes) =>
        Form.Texts.TryGetValue(name, out var text) ? Decrypt(name, text, key, maxBytes) : null;

    private JObject Decrypt(string name, string text, byte[] key, int maxBytes)
    {
        try
        {
            var plain = new Des(key).Decrypt(Convert.FromBase64String(text), Server.Secrets.PayloadVector);
            if (TextOrNull("packed") == "1")
                plain = Inflate(plain, maxBytes);
            return plain.Length <= maxBytes && CountValues(plain) <= MaxValues
                ? Parse<JObject>(name, Encoding.UTF8.GetString(plain))
                : throw Invalid(name);
        }
        catch (Exception error) when (error is FormatException or CryptographicException or InvalidDataException)
        {
            throw Invalid(name);
        }
    }

    /// <summary>The most values that a JSON document can have: each follows one of these characters, or its key does.</summary>
    private static int CountValues(ReadOnlySpan<byte> json) =>
        json.Count((byte)',') + json.Count((byte)'[') + json.Count((byte)'{') - CountParcels(json);

    /// <summary>
    /// The number of the parcels that the player has ever opened, of which his save keeps a list for ever. Only different whole numbers in ascending
    /// order count, as few of them fit into a save.
    /// </summary>
    private static int CountParcels(ReadOnlySpan<byte> json)
    {
        var key = "\"parcelsConsumed\":["u8;
        var (count, last) = (0, -1L);
        if (json.IndexOf(key) is >= 0 and var start)
            for (json = json[(start + key.Length)..];
                Utf8Parser.TryParse(json, out long number, out var length) && number > last && length < json.Length && json[length] == ',';
                json = json[(length + 1)..])
                (count, last) = (count + 1, number);
        return count;
    }

    private static byte[] Inflate(byte[] packed, int maxBytes)
    {
        using var inflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        var buffer = new byte[16384];
        while (inflate.Read(buffer) is > 0 and var count)
        {
            plain.Write(buffer, 0, count);
            if (plain.Length > maxBytes)
                throw new InvalidDataException();
        }
        return plain.ToArray();
    }

    private static T Parse<T>(string name, string text) where T : JValue
    {
        try
        {
            return JValue.FromJson(text) as T ?? throw Invalid(name);
        }
        catch (JsonException)
        {
            throw Invalid(name);
        }
    }

    [GeneratedRegex("^(--|[a-zA-Z]{2}([_-][a-zA-Z]{2,4})?)$")]
    private static partial Regex LanguagePattern();

    private static Refusal Invalid(string field) => new(Refusal.InvalidInput, detail: field);
}
