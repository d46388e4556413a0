namespace Hexbanner;

/// <summary>A creature that can appear in a dungeon, with its weight for the random choice.</summary>
public readonly record struct DungeonCreatureData(string name, int weight);

/// <summary>The settings of a dungeon: how its army is generated, on which days it is open, and its cooldown.</summary>
public sealed class DungeonData
{
    public string campaignId = "";
    public string dungeonId = "";

    public int minStacks, maxStacks;
    public int minRangedStacks, maxRangedStacks;

    /// <summary>The range of the leadership of one stack.</summary>
    public int minStackLeadership, maxStackLeadership;

    /// <summary>Leadership added per level of the player.</summary>
    public int leadershipBonus;

    /// <summary>Players below this level can enter on every day.</summary>
    public int minLevelClosed;

    /// <summary>Leadership added per counted victory.</summary>
    public int leadershipWin;

    /// <summary>The number of counted victories, saved by the event.</summary>
    public int countWin;

    /// <summary>The number of the squad that the player used last, saved by the event.</summary>
    public int preset;

    // The cooldown after a battle in minutes: initial value, maximum, and increase per step.
    public int cooldown, maxCooldown, incrementCooldown;

    /// <summary>The number of player levels per step.</summary>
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

    /// <summary>The cooldown after a battle. It increases with the player's level.</summary>
    public TimeSpan Cooldown
    {
        get
        {
            var steps = levelIncrementCooldown >= 1 ? Player.current.level / levelIncrementCooldown : 0;
            return TimeSpan.FromMinutes(Math.Min(maxCooldown, cooldown + steps * incrementCooldown));
        }
    }
}
