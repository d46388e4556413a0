using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>
/// Random values that are created at the first start and stored in the database. Every client knows them except for the seed, so
/// they give no security; TLS and the session do that.
/// </summary>
public sealed class Secrets
{
    private const string LettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>The number of positions in a session token at which a pair of digits can start.</summary>
    private const int Positions = Sessions.TokenLength - 1;

    /// <param name="former">The settings of the clients of a lost database, which must stay valid.</param>
    public Secrets(Database db, byte[]? seed = null, JObject? former = null)
    {
        foreach (var name in (string[])["serverId", "paysProject", "paysSecret", "payloadVector", "saveKey", "saveVector", "sessionKeyPositions"])
            if (former.String(name) is { } value)
                GetOrCreate(db, name, () => value);
        ServerId = GetOrCreate(db, "serverId", () => RandomNumberGenerator.GetHexString(8, lowercase: true));
        PaysProject = GetOrCreate(db, "paysProject", () => RandomNumberGenerator.GetInt32(10_000_000, 100_000_000).ToString());
        PaysSecret = GetOrCreate(db, "paysSecret", () => RandomNumberGenerator.GetString(LettersAndDigits, 20));
        // It is also used as a key.
        PayloadVector = GetOrCreateBytes(db, "payloadVector", MakeKey);
        SaveKey = GetOrCreateBytes(db, "saveKey", MakeKey);
        SaveVector = GetOrCreateBytes(db, "saveVector", MakeKey);
        SessionKeyPositions = GetOrCreateBytes(db, "sessionKeyPositions", () =>
        {
            var all = Enumerable.Range(0, Positions).Select(position => (byte)position).ToArray();
            RandomNumberGenerator.Shuffle(all.AsSpan());
            return all[..8];
        });
        Seed = GetOrCreateBytes(db, "seed", () => seed ?? RandomNumberGenerator.GetBytes(16));
    }

    public string ServerId { get; }
    public string PaysProject { get; }
    public string PaysSecret { get; }
    public byte[] PayloadVector { get; }

    /// <summary>The key of the saves on the clients' devices. They would be lost with a key that only the device has.</summary>
    public byte[] SaveKey { get; }

    public byte[] SaveVector { get; }
    public byte[] SessionKeyPositions { get; }

    /// <summary>The secret seed of all random numbers of the server.</summary>
    public byte[] Seed { get; }

    /// <summary>The server.json that a client needs to connect.</summary>
    public JObject MakeClientSettings(string address, string? certificate)
    {
        var settings = new JObject
        {
            ["serverId"] = ServerId,
            // Clients never use the last address of the list.
            ["apiServers"] = new JArray { address, address },
            ["paysHosts"] = new JArray { address + "pay/" },
            ["paysProject"] = PaysProject,
            ["paysSecret"] = PaysSecret,
            ["payloadVector"] = Convert.ToBase64String(PayloadVector),
            ["saveKey"] = Convert.ToBase64String(SaveKey),
            ["saveVector"] = Convert.ToBase64String(SaveVector),
            ["sessionKeyPositions"] = Convert.ToBase64String(SessionKeyPositions),
        };
        if (certificate is not null)
            settings["serverCertificate"] = certificate;
        return settings;
    }

    private static byte[] MakeKey() => RandomNumberGenerator.GetBytes(Des.BlockBytes);

    private static byte[] GetOrCreateBytes(Database db, string name, Func<byte[]> draw) =>
        Convert.FromBase64String(GetOrCreate(db, name, () => Convert.ToBase64String(draw())));

    private static string GetOrCreate(Database db, string name, Func<string> draw)
    {
        db.Run("insert into secret (name, value) values (?1, ?2) on conflict do nothing", name, draw());
        return db.Text("select value from secret where name = ?1", name)!;
    }
}
