using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Hexbanner.Server;
using Microsoft.AspNetCore.Http;

namespace Hexbanner.Workbench;

/// <summary>
/// Sends mutated copies of real requests to a copy of the server. It must either refuse them without changing anything, or accept
/// them and still work afterwards, above all for the other players.
/// </summary>
internal sealed class RequestMutations : IDisposable
{
    private const string Address = "127.0.0.1";

    // All players wait while the server handles a request.
    private const double MaxSeconds = 0.5;
    private const int MaxMegabytes = 64;

    /// <summary>What a request without a session may add to the database.</summary>
    private const int MaxOpenGrowth = 200_000;

    private static readonly string?[] texts =
        [null, "", " ", "0", "-1", "2147483647", "99999999999999999999", "1e999", "x", "null", "[]", "{}", "[null]", new('W', 20_000), "a\uD800b\0"];

    private readonly Random chance;
    private readonly List<string> errors = [];
    private readonly Database original;
    private readonly Database database;
    private readonly Database observer;
    private readonly GameServer copy;
    private readonly DirectServerClient door;
    private readonly SecondPlayer other;

    private string session = "";

    /// <summary>The processor time of a request during which the other players have waited, in seconds.</summary>
    private double waited;

    /// <summary>The last request of each action in this session.</summary>
    private readonly SortedDictionary<string, Form> usual = new(StringComparer.Ordinal);

    public RequestMutations(Database original, SecondPlayer other, string folder, int seed)
    {
        (this.original, this.other) = (original, other);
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
    public void Try(string path, string type, byte[] body, int times)
    {
        var action = path.Trim('/');
        var context = new DefaultHttpContext
        {
            Request = { Method = "POST", ContentType = type, ContentLength = body.Length, Body = new MemoryStream(body) },
        };
        var reading = RequestHandler.ReadForm(context);
        if (!reading.IsCompleted || reading.GetAwaiter().GetResult() is not { } form)
            throw new InvalidOperationException($"The game's own request \"{action}\" can't be read.");
        if (times > 0)
        {
            original.CopyTo(database);
            other.Remember(copy);
        }
        for (var i = 0; i < times; i++)
        {
            original.CopyTo(database);
            if (chance.Next(10) == 0 || action.StartsWith(PaymentService.Path, StringComparison.Ordinal))
                TryBroken(path, type, body);
            else
                TryMutated(action, form);
        }
        // The server refuses requests of an earlier session.
        if (form.Texts.GetValueOrDefault("session") is { Length: > 0 } now && now != session)
        {
            usual.Clear();
            session = now;
        }
        if (Features.All.Actions.ContainsKey(action))
            usual[action] = form;
    }

    /// <summary>
    /// Tries more copies of the requests of this session, mostly of those with large documents: a save has a thousand values.
    /// </summary>
    public void TryMore(int times)
    {
        original.CopyTo(database);
        other.Remember(copy);
        string[] actions = [.. usual.SelectMany(request => Enumerable.Repeat(request.Key, 1 + CountValues(request.Value) / 10))];
        for (var i = 0; i < times && actions.Length > 0; i++)
        {
            original.CopyTo(database);
            var action = actions[chance.Next(actions.Length)];
            TryMutated(action, usual[action]);
        }
    }

    private int CountValues(Form form) =>
        form.Texts.Values.Sum(text => Open(form, text) is var (document, _) ? JsonMutation.FindPlaces(document).Count() : 0);

    public void Dispose()
    {
        copy.Dispose();
        observer.Dispose();
    }

    /// <summary>Tries a request with random bytes.</summary>
    private void TryBroken(string path, string type, byte[] body)
    {
        var broken = body[..(chance.Next(2) == 0 ? body.Length : chance.Next(body.Length))];
        for (var i = 0; i < 5 && broken.Length > 0; i++)
            broken[chance.Next(broken.Length)] = (byte)chance.Next(256);
        Watch($"{path} with broken bytes", () =>
        {
            var (status, _, reply) = door.Answer(path, type, broken);
            return status == StatusCodes.Status400BadRequest ? null : JValue.FromJson(Encoding.UTF8.GetString(reply)) as JObject;
        });
    }

    private void TryMutated(string action, Form form)
    {
        var mutated = new Form();
        foreach (var (name, text) in form.Texts)
            mutated.Texts[name] = text;
        foreach (var (name, bytes) in form.Files)
            mutated.Files[name] = bytes;
        var what = $"{action} with {Mutate(mutated, DrawField(form))}";
        var size = GetSize();
        if (!Watch(what, () => Ask(copy, action, mutated, ref waited)))
            return;
        if (Features.All.Actions[action].IsOpen && GetSize() - size is > MaxOpenGrowth and var growth)
            faults.Add($"{what} without a session adds {growth:N0} bytes to the database.");
        errors.Clear();
        foreach (var fault in other.Visit(copy))
        {
            faults.Add($"After {what}, {fault}. {string.Join('\n', errors)}");
            errors.Clear();
        }
        // The first player's own requests only need to work, too, so a sample is enough.
        foreach (var (repeated, usualForm) in usual.Where(_ => chance.Next(10) == 0).ToList())
            Watch($"{repeated} after {what}", () => Ask(copy, repeated, usualForm, ref waited));
    }

    /// <summary>Sends a request. Adds the processor time during which the other players have to wait, in seconds.</summary>
    public static JObject Ask(GameServer server, string action, Form form, ref double waited, string address = Address)
    {
        var work = new SlowWork();
        while (true)
        {
            // Not the elapsed time, because the machine can be busy.
            var start = Environment.CpuUsage.TotalTime;
            var reply = server.TryAnswer(action, form, address, work);
            waited += (Environment.CpuUsage.TotalTime - start).TotalSeconds;
            if (reply is not null)
                return reply;
            work.Run();
        }
    }

    private long GetSize() => observer.Number("pragma page_count") * observer.Number("pragma page_size");

    /// <summary>Prefers fields with documents, because they have most of the values.</summary>
    private string DrawField(Form form)
    {
        string[] fields = [.. form.Texts.Keys.Order(StringComparer.Ordinal)];
        var documents = Array.FindAll(fields, field => Open(form, form.Texts[field]) is not null);
        return documents.Length > 0 && chance.Next(4) > 0 ? documents[chance.Next(documents.Length)] : fields[chance.Next(fields.Length)];
    }

    /// <returns>Whether the request was accepted.</returns>
    private bool Watch(string what, Func<JObject?> ask)
    {
        tried++;
        errors.Clear();
        var version = observer.Number("pragma data_version");
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        waited = 0;
        var reply = ask();
        var megabytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) >> 20;
        if (megabytes > MaxMegabytes)
            faults.Add($"{what} needs {megabytes} MB.");
        if (waited > MaxSeconds)
            faults.Add($"{what} takes {waited:0.0} s.");
        var isRefused = reply.Object("error") is not null;
        refused += isRefused ? 1 : 0;
        if (reply.Object("error").String("code") == Server.Refusal.ServerError)
            faults.Add($"{what}: {string.Join('\n', errors)}");
        else if (isRefused && observer.Number("pragma data_version") != version)
            faults.Add($"{what} was refused, and has changed the world.");
        return reply is not null && !isRefused;
    }

    private string Mutate(Form form, string field)
    {
        var text = form.Texts[field];
        if (chance.Next(10) > 0 && Open(form, text) is var (document, seal) && DrawPlace(document) is { } place)
        {
            var mutation = new JsonMutation(place, JsonMutation.changesOfRequests[chance.Next(JsonMutation.changesOfRequests.Count)]);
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

    /// <summary>Draws one key after the other, so that a large part of the document isn't drawn more often than a single number.</summary>
    private string? DrawPlace(JValue document)
    {
        var places = JsonMutation.FindPlaces(document).ToList();
        for (var path = ""; ; path += ".")
        {
            var next = places.FindAll(place => place.StartsWith(path, StringComparison.Ordinal) && !place[path.Length..].Contains('.'));
            if (next.Count == 0)
                return path == "" ? null : path[..^1];
            path = next[chance.Next(next.Count)];
            if (chance.Next(3) == 0)
                return path;
        }
    }

    /// <summary>Decrypts the document in a field. Returns it with a function that encrypts it again.</summary>
    private (JValue Document, Func<JValue, string> Seal)? Open(Form form, string text)
    {
        if (text.StartsWith('{') || text.StartsWith('['))
            return JValue.FromJson(text) is { } plain ? (plain, value => value.ToJson()) : null;
        if (text.Length < 12 || !form.Texts.TryGetValue("session", out var session) || session.Length != Sessions.TokenLength)
            return null;
        var (key, vector) = (Sessions.PayloadKey(session, copy.Secrets), copy.Secrets.PayloadVector);
        try
        {
            var bytes = new Des(key).Decrypt(Convert.FromBase64String(text), vector);
            var isPacked = form.Texts.GetValueOrDefault("packed") == "1";
            using var reader = new StreamReader(isPacked ? new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress) : new MemoryStream(bytes));
            return JValue.FromJson(reader.ReadToEnd()) is { } document ? (document, value => Seal(value, key, vector, isPacked)) : null;
        }
        catch (Exception error) when (error is FormatException or CryptographicException or JsonException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Encrypts a document as the game does for its requests.</summary>
    public static string Seal(JValue document, byte[] key, byte[] vector, bool isPacked)
    {
        var bytes = Encoding.UTF8.GetBytes(document.ToJson());
        if (isPacked)
        {
            using var packed = new MemoryStream();
            using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest))
                deflate.Write(bytes);
            bytes = packed.ToArray();
        }
        return Convert.ToBase64String(new Des(key).Encrypt(bytes, vector));
    }
}
