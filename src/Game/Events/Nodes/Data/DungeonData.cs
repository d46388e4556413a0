namespace Hexbanner;

/// <summary>A creature of a dungeon, and how often it is drawn.</summary>
public readonly record struct DungeonCreatureData(string name, int weight);

/// <summary>How a dungeon's army is drawn, when the dungeon is open, and how long it rests after a battle.</summary>
public sealed class DungeonData
{
    public string campaignId = "";
    public string dungeonId = "";

    public int minStacks, maxStacks;
    public int minRangedStacks, maxRangedStacks;

    /// <summary>The leadership of one stack, drawn between these.</summary>
    public int minStackLeadership, maxStackLeadership;

    /// <summary>Added for each level of the player.</summary>
    public int leadershipBonus;

    /// <summary>Below this level the dungeon is open every day.</summary>
    public int minLevelClosed;

    /// <summary>Added for each of the last victories.</summary>
    public int leadershipWin;

    /// <summary>The victories that count; kept by the event.</summary>
    public int countWin;

    /// <summary>The squad with which the player came the last time; kept by the event.</summary>
    public int preset;

    // In minutes.
    public int cooldown, maxCooldown, incrementCooldown;

    /// <summary>The player's levels for which <see cref="incrementCooldown"/> is added once.</summary>
    public int levelIncrementCooldown;

    public List<DungeonCreatureData>? creatures;
    public List<DayOfWeek>? openedDays;
    public ItemResourcesConfiguration? loot;

    public static DungeonData FromData(string campaignId, string dungeonId)
    {
        var data = CampaignData.ReadDungeon(campaignId, dungeonId, FromJson);
        data.campaignId = campaignId;
        data.dungeonId = dungeonId;
        return data;
    }

    public static DungeonData FromJson(JObject? entry) => new()
    {
        minStacks = entry.Int("minUnits"),
        maxStacks = entry.Int("maxUnits"),
        minRangedStacks = entry.Int("minShooters"),
        maxRangedStacks = entry.Int("maxShooters"),
        minStackLeadership = entry.Int("minLeadership"),
        maxStackLeadership = entry.Int("maxLeadership"),
        leadershipBonus = entry.Int("bonusLeadership"),
        leadershipWin = entry.Int("leadershipWin"),
        minLevelClosed = entry.Int("minLevelClosed"),
        creatures = entry.Array("units")?.Select(unit => new DungeonCreatureData(unit.String("name") ?? "", unit.Int("weight"))).ToList(),
        openedDays = entry.Array("days")?.Select(day => (DayOfWeek)day.Int("id")).ToList(),
        cooldown = entry.Int("cooldown"),
        maxCooldown = Math.Max(entry.Int("cooldown"), entry.Int("maxCooldown")),
        incrementCooldown = entry.Int("incrementCooldown"),
        levelIncrementCooldown = entry.Int("levelIncrementCooldown"),
        loot = ItemResourcesConfiguration.FromJson(entry.Object("loot")),
    };

    /// <summary>The rest after a battle. It grows with the player's level.</summary>
    public TimeSpan Cooldown
    {
        get
        {
            var steps = levelIncrementCooldown >= 1 ? Player.current.level / levelIncrementCooldown : 0;
            return TimeSpan.FromMinutes(Math.Min(maxCooldown, cooldown + steps * incrementCooldown));
        }
    }
}
