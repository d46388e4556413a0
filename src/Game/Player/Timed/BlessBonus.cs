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

/// <summary>A bonus that a blessing gives from a certain level on.</summary>
/// <param name="activeOnly">The bonus only unlocks something, and has no values.</param>
/// <param name="grades">The value at each level of the blessing, from 0.</param>
public sealed record BlessBonus(BlessBonusType type, int levelAvailable, bool activeOnly, float[]? grades = null)
{
    public string description => Localization.GetMessage($"Common.BlessBonus{(int)type}");

    /// <summary>The level from which the hero can use what the bonus improves; 0 if that is open from the start.</summary>
    public int heroLevel => type switch
    {
        BlessBonusType.Autobattle => BattleScene.MinLevelForAiBattle,
        BlessBonusType.Refill => UnitRefill.MinLevel,
        BlessBonusType.Hunt => Player.current.cache.vars.huntMinLevel,
        _ => 0,
    };

    /// <summary>The bonuses that the server has enabled; null if there are none.</summary>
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
