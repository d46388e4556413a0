namespace Hexbanner;

/// <summary>A reward on the track and what the player can do with it.</summary>
public readonly record struct PassCell(PassReward reward, BattlepassSlotStatus status);

/// <summary>A level of the track.</summary>
/// <param name="points">The points that the level needs.</param>
/// <param name="next">The points that the next level needs; 0 for the last one.</param>
public sealed record PassLevel(int points, int next, PassCell premium, PassCell free);

/// <summary>The reply to "getBattlepass": the season's track and the player's progress on it.</summary>
public sealed class BattlepassData
{
    public IReadOnlyList<PassLevel> levels { get; private init; } = [];
    public JArray? extraPoints { get; private init; }
    public JArray? extraPointsLimit { get; private init; }
    public bool extraPointsEnabled { get; private init; }

    /// <summary>Premium rewards [kind, amount] of levels that the player hasn't reached yet.</summary>
    public JArray? potential { get; private init; }

    /// <summary>Premium rewards [kind, amount] of levels that he has reached.</summary>
    public JArray? available { get; private init; }

    public JObject? offerData { get; private init; }
    public int currentPoints { get; private init; }
    public int currentLimit { get; private init; }
    public int totalLimit { get; private init; }
    public int scrollIndex { get; private init; }
    public int diamondsPremiumCost { get; private init; }
    public bool hasReward { get; private init; }

    /// <summary>Points that are missing to the next level.</summary>
    public int nextPoints => levels.FirstOrDefault(level => level.points > currentPoints) is { } next ? next.points - currentPoints : 0;

    /// <summary>Null when the reply is invalid.</summary>
    public static BattlepassData? Read(JObject? result)
    {
        var data = result.Object("data");
        if (data.Array("main") is not { Count: > 0 } main || ReadLevels(main) is not { } levels)
            return null;
        var read = new BattlepassData
        {
            levels = levels,
            extraPoints = data.Array("extraPoints"),
            extraPointsLimit = data.Array("extraPointsLimit"),
            extraPointsEnabled = data.Bool("extraPointsEnabled"),
            potential = data.Array("potential"),
            available = data.Array("available"),
            offerData = result.Object("offerData"),
            currentPoints = data.Int("currentPoints", -1),
            currentLimit = data.Int("currentLimit", -1),
            totalLimit = data.Int("totalLimit", -1),
            scrollIndex = data.Int("scrollIndex", -1),
            diamondsPremiumCost = result.Int("diamondsPremiumCost", -1),
            hasReward = data.Bool("hasReward"),
        };
        return read is { currentPoints: >= 0, currentLimit: >= 0, totalLimit: >= 0, diamondsPremiumCost: > 0 } ? read : null;
    }

    private static List<PassLevel>? ReadLevels(JArray main)
    {
        var levels = new List<PassLevel>(main.Count);
        for (var i = 0; i < main.Count; i++)
        {
            if (main[i] is not JArray { Count: 3 } row || row[0].Int(-1) < 0
                || ReadCell(row[1]) is not { } premium || ReadCell(row[2]) is not { } free)
                return null;
            levels.Add(new(row[0].Int(), i + 1 < main.Count ? (main[i + 1] as JArray)?[0].Int() ?? 0 : 0, premium, free));
        }
        return levels;
    }

    private static PassCell? ReadCell(JValue? value) => PassReward.Read(value, 3) is { } reward
        ? new PassCell(reward, (BattlepassSlotStatus)((JArray)value!)[2].Int())
        : null;
}
