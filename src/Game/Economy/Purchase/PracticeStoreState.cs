using System.Text;

namespace Hexbanner;

/// <summary>A purchase that hasn't been delivered yet.</summary>
internal sealed record PracticeSale(string productId, string token, int userId);

/// <summary>
/// The saved state of the practice store on this device: the player's coins and the purchases that haven't been delivered.
/// </summary>
internal sealed class PracticeStoreState
{
    public readonly List<PracticeSale> sales = [];
    public int coins;
    private DateTime countedOn;

    /// <summary>One file for each server, since each has its own players.</summary>
    private static string path => Path.Combine(App.saveFolder, $"store{GameServerConfig.GetServerSuffix(GameConfig.serverId, GameConfig.server)}.json");

    /// <summary>Reads the state, and adds the allowance of the days since then.</summary>
    public static PracticeStoreState Open(JObject? rules)
    {
        var allowance = rules.Object("allowance");
        var book = new PracticeStoreState();
        var json = Read();
        var today = Clock.utcNow.Date;
        var counted = json.DateTimeUtc("countedOn");
        var days = json is null ? 0 : Math.Max(0, (today - counted.Date).Days);
        var most = allowance.Int("most");
        var known = json.Int("coins", allowance.Int("start"));
        book.coins = (int)Math.Min(Math.Max(most, known), known + (long)days * allowance.Int("perDay"));
        book.countedOn = json is null || today > counted ? today : counted;
        foreach (var sale in json.Array("sales") ?? [])
            book.sales.Add(new(sale.String("productId") ?? "", sale.String("token") ?? "", sale.Int("userId")));
        return book;
    }

    /// <summary>False when the file can't be written.</summary>
    public bool Save()
    {
        var json = new JObject
        {
            ["coins"] = coins,
            ["countedOn"] = countedOn,
            ["sales"] = sales.Select(sale => (JValue)new JObject
            {
                ["productId"] = sale.productId,
                ["token"] = sale.token,
                ["userId"] = sale.userId,
            }).ToJArray(),
        };
        try
        {
            AtomicFile.Write(path, Encoding.UTF8.GetBytes(json.ToJson()), isSecret: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The practice store can't write its book: {error.Message}");
            return false;
        }
    }

    private static JObject? Read()
    {
        if (AtomicFile.Find(path) is not { } file)
            return null;
        try
        {
            return JValue.FromJson(File.ReadAllText(file, Encoding.UTF8)) as JObject;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            AtomicFile.SetAside(file, error.Message);
            return null;
        }
    }
}
