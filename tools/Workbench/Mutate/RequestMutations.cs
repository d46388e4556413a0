using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Hexbanner.Server;
using Microsoft.AspNetCore.Http;

namespace Hexbanner.Workbench;

/// <summary>
/// Sends mutated copies of real requests to a copy of the server. It must either refuse them without changing anything, or accept
/// them and still work afterwards.
/// </summary>
internal sealed class RequestMutations : IDisposable
{
    private const string Address = "127.0.0.1";

    private static readonly string?[] texts =
        [null, "", " ", "0", "-1", "2147483647", "99999999999999999999", "1e999", "x", "null", "[]", "{}", "[null]", new('W', 20_000), "a\uD800b\0"];

    private readonly Random chance;
    private readonly List<string> errors = [];
    private readonly Database database;
    private readonly Database observer;
    private readonly GameServer copy;
    private readonly DirectServerClient door;

    /// <summary>The last request of each action.</summary>
    private readonly SortedDictionary<string, Form> usual = new(StringComparer.Ordinal);

    public RequestMutations(Database original, string folder, int seed)
    {
        chance = new Random(seed);
        var file = Path.Combine(folder, "mutated.db");
        database = new Database(file);
        original.CopyTo(database);
        database.Execute("pragma synchronous = off");
        observer = new Database(file);
        copy = new GameServer(database, Clock.provider) { Log = errors.Add, PasswordIterations = 1 };
        door = new DirectServerClient(new RequestHandler(copy));
    }

    public List<string> faults { get; } = [];

    public int tried { get; private set; }

    public int refused { get; private set; }

    /// <summary>Call it before the server handles the original request.</summary>
    public void Try(Database original, string path, string type, byte[] body, int times)
    {
        var action = path.Trim('/');
        var context = new DefaultHttpContext
        {
            Request = { Method = "POST", ContentType = type, ContentLength = body.Length, Body = new MemoryStream(body) },
        };
        var reading = RequestHandler.ReadForm(context);
        if (!reading.IsCompleted || reading.GetAwaiter().GetResult() is not { } form)
            throw new InvalidOperationException($"The game's own request \"{action}\" can't be read.");
        original.CopyTo(database);
        for (var i = 0; i < times; i++)
        {
            var isBroken = chance.Next(10) == 0 || action.StartsWith(PaymentService.Path, StringComparison.Ordinal);
            var hasChanged = isBroken ? TryBroken(path, type, body) : TryMutated(action, form);
            if (hasChanged)
                original.CopyTo(database);
        }
        usual[action] = form;
    }

    public void Dispose()
    {
        copy.Dispose();
        observer.Dispose();
    }

    /// <summary>Tries a request with random bytes.</summary>
    private bool TryBroken(string path, string type, byte[] body)
    {
        var broken = body[..(chance.Next(2) == 0 ? body.Length : chance.Next(body.Length))];
        for (var i = 0; i < 5 && broken.Length > 0; i++)
            broken[chance.Next(broken.Length)] = (byte)chance.Next(256);
        return Watch($"{path} with broken bytes", () =>
        {
            var (status, _, reply) = door.Answer(path, type, broken);
            return status == StatusCodes.Status400BadRequest ? null : JValue.FromJson(Encoding.UTF8.GetString(reply)) as JObject;
        });
    }

    private bool TryMutated(string action, Form form)
    {
        var mutated = new Form();
        foreach (var (name, text) in form.Texts)
            mutated.Texts[name] = text;
        foreach (var (name, bytes) in form.Files)
            mutated.Files[name] = bytes;
        var field = mutated.Texts.Keys.Order(StringComparer.Ordinal).ElementAt(chance.Next(mutated.Texts.Count));
        var what = Mutate(mutated, field);
        var hasChanged = Watch($"{action} with {what}", () => copy.Answer(action, mutated, Address));
        if (hasChanged)
            GoOn($"{action} with {what}");
        return hasChanged;
    }

    /// <summary>After a mutated request was accepted, repeats the usual requests, which must still work.</summary>
    private void GoOn(string before)
    {
        foreach (var (action, form) in usual)
            Watch($"{action} after {before}", () => copy.Answer(action, form, Address));
    }

    /// <returns>Whether the database was changed.</returns>
    private bool Watch(string what, Func<JObject?> ask)
    {
        tried++;
        errors.Clear();
        var version = observer.Number("pragma data_version");
        var reply = ask();
        var isRefused = reply.Object("error") is not null;
        refused += isRefused ? 1 : 0;
        var hasChanged = observer.Number("pragma data_version") != version;
        if (reply.Object("error").String("code") == Server.Refusal.ServerError)
            faults.Add($"{what}: {string.Join('\n', errors)}");
        else if (isRefused && hasChanged)
            faults.Add($"{what} was refused, and has changed the world.");
        return hasChanged;
    }

    private string Mutate(Form form, string field)
    {
        var text = form.Texts[field];
        if (chance.Next(4) > 0 && Open(form, text) is var (document, seal) && JsonMutation.FindPlaces(document).ToList() is { Count: > 0 } places)
        {
            var mutation = new JsonMutation(
                places[chance.Next(places.Count)], JsonMutation.changes.ElementAt(chance.Next(JsonMutation.changes.Count)));
            mutation.Apply(document);
            form.Texts[field] = seal(document);
            return $"{mutation.Change} as \"{field}.{mutation.Place}\"";
        }
        var value = texts[chance.Next(texts.Length)];
        if (value is null)
            form.Texts.Remove(field);
        else
            form.Texts[field] = value;
        return value is null ? $"no \"{field}\"" : $"\"{value[..Math.Min(value.Length, 20)]}\" as \"{field}\"";
    }

    /// <summary>Decrypts the document in a field. Returns it with a function that encrypts it again.</summary>
    private (JValue Document, Func<JValue, string> Seal)? Open(Form form, string text)
    {
        if (text.StartsWith('{') || text.StartsWith('['))
            return JValue.FromJson(text) is { } plain ? (plain, value => value.ToJson()) : null;
        if (text.Length < 12 || !form.Texts.TryGetValue("session", out var session) || session.Length != Sessions.TokenLength)
            return null;
        using var cipher = DES.Create();
        var vector = copy.Secrets.PayloadVector;
        var key = cipher.Key = Sessions.PayloadKey(session, copy.Secrets);
        try
        {
            var bytes = cipher.DecryptCbc(Convert.FromBase64String(text), vector);
            var isPacked = form.Texts.GetValueOrDefault("packed") == "1";
            using var reader = new StreamReader(isPacked ? new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress) : new MemoryStream(bytes));
            return JValue.FromJson(reader.ReadToEnd()) is { } document ? (document, value => Seal(value, key, vector, isPacked)) : null;
        }
        catch (Exception error) when (error is FormatException or CryptographicException or JsonException or InvalidDataException)
        {
            return null;
        }
    }

    private static string Seal(JValue document, byte[] key, byte[] vector, bool isPacked)
    {
        var bytes = Encoding.UTF8.GetBytes(document.ToJson());
        if (isPacked)
        {
            using var packed = new MemoryStream();
            using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest))
                deflate.Write(bytes);
            bytes = packed.ToArray();
        }
        using var cipher = DES.Create();
        cipher.Key = key;
        return Convert.ToBase64String(cipher.EncryptCbc(bytes, vector));
    }
}
