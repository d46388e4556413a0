namespace Hexbanner;

/// <summary>The settings of a survival dungeon: the stacks at the start, the strength of reinforcements, and the gold.</summary>
public sealed class DungeonSurvivalData
{
    public int startTotalCount;
    public int startShooterCount;
    public float minFactorGoldKill, maxFactorGoldKill;
    public float minFactorLeadership, maxFactorLeadership;
    public float commonFactorGold;

    /// <summary>The number of rounds between two shuffles of all stacks.</summary>
    public int shufflePeriod;

    public bool shuffleOn;

    public static DungeonSurvivalData FromData(string campaignId, string dungeonId) =>
        CampaignData.ReadDungeon(campaignId, dungeonId, FromJson);

    public static DungeonSurvivalData FromJson(JObject? entry) => new()
    {
        startTotalCount = entry.Int("startTotalCount"),
        startShooterCount = entry.Int("startShooterCount"),
        minFactorGoldKill = entry.Float("minFactorGoldKill"),
        maxFactorGoldKill = entry.Float("maxFactorGoldKill"),
        minFactorLeadership = entry.Float("minFactorLeadership"),
        maxFactorLeadership = entry.Float("maxFactorLeadership"),
        commonFactorGold = entry.Float("commonFactorGold"),
        shufflePeriod = entry.Int("shufflePeriod"),
        shuffleOn = entry.Bool("shuffleOn"),
    };
}
