namespace Hexbanner;

public enum BlessBonusType
{
    Unknown = -1,
    Gold = 1,
    Exp,
    Resources,
    Autobattle,
    Teleport,
    Multicraft,
    ChestWarrior,
    ChestDuel,
    RunesRestore,
    Prestige,
    ExtraEquip,
    Refill,
    Hunt,
    EnchantCooldown,
    ExtraRunes,
    ExtraLeadership,
    VIPEmoticon,
}

/// <summary>Something that a blessing gives from one of its levels on.</summary>
/// <param name="activeOnly">It only opens something, and has no values.</param>
/// <param name="grades">The value at each level of the blessing, from 0.</param>
public sealed record BlessBonus(BlessBonusType type, int levelAvailable, bool activeOnly, float[]? grades = null)
{
    public string description => Localization.GetMessage($"Common.BlessBonus{(int)type}");

    /// <summary>What the server offers now; null for nothing.</summary>
    public static List<BlessBonus>? GetBonuses()
    {
        if (Player.current.cache.vars.blessBonus is not { Count: > 0 } rows)
            return null;
        var bonuses = new List<BlessBonus>(rows.Count);
        foreach (var row in rows)
            if (Read(row) is { } bonus)
                bonuses.Add(bonus);
        return bonuses;
    }

    private static BlessBonus? Read(JValue? row)
    {
        var (type, level) = ((BlessBonusType)row.Int("id", -1), row.Int("level", -1));
        if (type == BlessBonusType.Unknown || !row.Bool("available"))
            return null;
        if (row.Bool("activeOnly"))
            return new(type, level, true);
        return row.Array("levels") is { Count: > 0 } levels
            ? new(type, level, false, [.. levels.Select(value => value.Float())])
            : null;
    }
}
