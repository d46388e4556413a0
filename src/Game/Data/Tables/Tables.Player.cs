/*
 * Answers questions about factions, spells and blessing levels from the state of Player.current
 * and the variables in its cache, which must therefore be present. It also looks up event captions
 * and turns the JSON rules of a duel into typed effects. Blessing levels count from 1 while their
 * thresholds are stored from index 0, and the methods for them convert between the two.
 */
namespace Hexbanner;

public static partial class Tables
{
    /// <summary>Whether the player has the faction, or could have it.</summary>
    public static bool IsFactionUnlockedForPlayer(CreatureFaction faction)
    {
        var (player, key) = (Player.current, GetFaction(faction).unlockKey);
        // One of three conditions is enough: the player has the faction, it needs no unlock key,
        // or the variable of that key is true. A missing variable counts as locked.
        return player.GetFaction(faction) is not null || string.IsNullOrWhiteSpace(key) || player.cache.vars.Bool(key, false);
    }

    /// <summary>
    /// If several factions share a spell, one unlocked faction is enough. A null or empty name
    /// matches no faction.
    /// </summary>
    public static bool IsSpellAvailableForPlayer(string spellName) =>
        Array.Exists(Factions, faction => faction.HasSpells(spellName) && IsFactionUnlockedForPlayer(faction.Id));

    /// <summary>The blessing level for a number of points; -1 means the player's own points.</summary>
    public static int GetBlessLevel(int p)
    {
        var cache = Player.current.cache;
        // Without thresholds the level is 1, whatever the points.
        if (cache.vars.blessLevels is not { Count: > 0 } thresholds)
            return 1;
        var points = p == -1 ? cache.blessPoints : p;
        var level = 0;
        // Counts the thresholds reached and stops at the first one missed, so they must be in
        // ascending order. With thresholds 0, 10 and 30, 12 points give level 2; points below the
        // first threshold give 0.
        while (level < thresholds.Count && points >= thresholds[level].Int())
            level++;
        return level;
    }

    /// <summary>
    /// At the highest level the result stays at that level instead of going past the last
    /// threshold.
    /// </summary>
    public static int GetNextBlessLevel() =>
        Math.Min(GetBlessLevel(-1) + 1, Player.current.cache.vars.blessLevels.Count());

    /// <summary>The points at which a level begins, counted from 1; 0 for an invalid level.</summary>
    public static int GetPointsByBlessLevel(int level)
    {
        var thresholds = Player.current.cache.vars.blessLevels;
        // With thresholds 0, 10 and 30, level 2 reads index 1 and begins at 10 points. The range
        // check comes first and keeps the index valid.
        return level < 1 || level > thresholds.Count() ? 0 : thresholds![level - 1].Int();
    }

    /// <summary>The title of an event, or the default title.</summary>
    public static string GetEventCaption(int id) =>
        Localization.TryGetMessage($"Common.EventCaption{id}", out var caption)
            ? caption!
            : Localization.GetMessage("Common.EventCaption0");

    /// <summary>The balance rules of a duel, or null if there are none. Incomplete entries are ignored.</summary>
    public static List<PvpEffectBase>? GetPvpEffects(JArray? x)
    {
        // Null means that no entries were given; entries that are all incomplete lead to an empty
        // list instead.
        if (x is not { Count: > 0 })
            return null;
        var effects = new List<PvpEffectBase>();
        foreach (var entry in x)
            if (ReadPvpEffect(entry) is { } effect)
                effects.Add(effect);
        return effects;
    }

    private static PvpEffectBase? ReadPvpEffect(JValue? entry)
    {
        // The default of -1 marks a missing value, so negative values are rejected along with
        // missing ones, while a factor of 0 is accepted.
        var (type, attribute, factor) = (entry.Int("type", -1), entry.Int("attr", -1), entry.Float("factor", -1));
        if (type < 0 || attribute < 0 || factor < 0)
            return null;
        var (lowest, highest) = (entry.Int("minLevel", -1), entry.Int("maxLevel", -1));
        switch (type)
        {
            // The pattern checks and captures the value in one step. If a guard fails, the entry
            // falls through to the default case and is dropped, for example a type 0 without
            // maxLevel.
            case 0 when entry.Int("class", -1) is >= 0 and var profession && lowest >= 0 && highest >= 0:
                return new PvpEffectClass(type, attribute, factor, profession, lowest, highest);
            case 1:
                return new PvpEffectCreature(type, attribute, factor, entry.String("id"));
            case 2 when entry.Int("faction", -1) is >= 0 and var faction && lowest >= 0 && highest >= 0:
                return new PvpEffectFaction(type, attribute, factor, faction, lowest, highest);
            case 3 when entry.Array("id") is { Count: > 0 } ids:
                return new PvpEffectCreatureList(type, attribute, factor, [.. ids.Select(id => id.String() ?? "")]);
            default:
                return null;
        }
    }
}
