using System.Collections;

namespace Hexbanner;

// The cache of the four rankings, which all instances of the popup share. The server sends them in one reply.
public sealed partial class DuelsTopPopup
{
    /// <summary>Seconds for which a reply is used again.</summary>
    private const double REQUEST_TIMER = 300;

    private const int SecondsOfLastDay = 24 * 3600;

    public enum Ranking { Rating, Army, Hunt, Prestige }

    /// <param name="feature">The ranked value: rating, army strength, or points.</param>
    public sealed record PlayerInfo(int id, string name, string? locale, int clanId, string? clanName, int feature, bool isSelf = false);

    private static readonly List<PlayerInfo>[] s_list = [[], [], [], []];

    private static bool s_isGlobal, s_initialized;
    private static int s_countDay;

    /// <summary>In seconds of <see cref="Time.real"/>.</summary>
    private static double s_seasonEnd;

    private static string? s_lastArenaChampion, s_huntChampion;
    private static DateTime s_timeLastRequestUtc;

    static DuelsTopPopup() => World.onReset += ClearCache;

    /// <summary>Called when the player changes, because the rankings contain his own row.</summary>
    public static void ClearCache()
    {
        s_isGlobal = false;
        s_initialized = false;
        s_countDay = 0;
        s_seasonEnd = 0;
        s_lastArenaChampion = null;
        s_huntChampion = null;
        foreach (var list in s_list)
            list.Clear();
    }

    private static bool isCached => s_initialized && s_isGlobal == player.isGlobalTop
        && (Clock.utcNow - s_timeLastRequestUtc).Duration().TotalSeconds < REQUEST_TIMER;

    private IEnumerator Request()
    {
        using var request = Remote.GetLadder(player.isGlobalTop);
        yield return request;
        if (request.status != RemoteRequestStatus.OK || request.result is not { } reply)
            yield break;
        OnRequest(reply, rating);
        _isSuccessful = true;
    }

    internal static void OnRequest(JObject reply, int rating)
    {
        s_isGlobal = reply.Bool("isCluster");
        s_countDay = reply.Int("days");
        s_seasonEnd = Time.real + reply.Double("secondsLeft");
        s_lastArenaChampion = DescribeChampion(reply, "lastArenaChampionName", "lastArenaChampionPrestige");
        s_huntChampion = DescribeChampion(reply, "huntChampion", "huntChampionPoints");
        s_timeLastRequestUtc = Clock.utcNow;
        Read(Ranking.Rating, reply.Array("ladder"), "rating");
        Read(Ranking.Army, reply.Array("army"), "totalArmyStrength");
        var hunt = Read(Ranking.Hunt, reply.Array("hunt"), "points");
        var prestige = Read(Ranking.Prestige, reply.Array("prestige"), "prestige");
        AddYourselftoTop(Ranking.Rating, rating);
        AddYourselftoTop(Ranking.Army, (int)Math.Min(int.MaxValue, player.CalculateTotalStrengthArmy()));
        if (hunt > 0)
            AddYourselftoTop(Ranking.Hunt, hunt);
        if (prestige > 0)
            AddYourselftoTop(Ranking.Prestige, prestige);
        s_initialized = true;
    }

    private static string? DescribeChampion(JObject reply, string name, string points) =>
        reply.String(name) is { Length: > 0 } champion ? $"{champion.EscapeMarkup()} ({reply.Int(points)})" : null;

    /// <summary>Replaces a ranking by the server's rows. Returns the player's own value, or 0.</summary>
    private static int Read(Ranking ranking, JArray? rows, string key)
    {
        var list = s_list[(int)ranking];
        list.Clear();
        foreach (var row in rows ?? [])
            list.Add(new(row.Int("id"), row.String("name") ?? "", row.String("locale"), row.Int("clanId"), row.String("clanName"),
                row.Int(key), row.Bool("isSelf")));
        return list.FindLast(row => row.isSelf)?.feature ?? 0;
    }

    /// <summary>Inserts the player by his value on this device, which can be newer than the server's.</summary>
    private static void AddYourselftoTop(Ranking ranking, int value)
    {
        var (list, cache) = (s_list[(int)ranking], player.cache);
        if (list.FindIndex(row => row.isSelf) is >= 0 and var old)
            list.RemoveAt(old);
        var name = cache.name ?? "";
        var place = list.FindIndex(row => row.feature < value
            || (row.feature == value && string.Compare(row.name, name, StringComparison.CurrentCulture) > 0));
        list.Insert(place < 0 ? list.Count : place, new(
            0, name, null, cache.clans.id, cache.clans.id != 0 ? cache.clans.name : "", value, isSelf: true));
    }
}
