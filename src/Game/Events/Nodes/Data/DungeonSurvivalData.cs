namespace Hexbanner;

/// <summary>The settings of a survival dungeon: the stacks at the start, the strength of reinforcements, and the gold.</summary>
public sealed class DungeonSurvivalData
{
    public int startTotalCount;
    public int startShooterCount;
    public float minFactorGoldKill, maxFactorGoldKill;
    public float minFactorLeadership, maxFactorLeadership;
    public float commonFactorGold;

    /// <summary>The number of rounds between two shuffles of all stacks; 0 for none, -1 for a shuffle in each round.</summary>
    public int shufflePeriod;

    public bool shuffleOn;

    /// <summary>Tells the player what is different in this dungeon.</summary>
    public string Describe()
    {
        var reserve = Localization.GetMessage("DungeonSurvivalBattleStartPopup.Hint");
        return shuffleOn && shufflePeriod != 0
            ? $"{reserve}\n{Localization.GetMessageFormat("DungeonSurvivalBattleStartPopup.Shuffle", Math.Abs(shufflePeriod))}"
            : reserve;
    }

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
