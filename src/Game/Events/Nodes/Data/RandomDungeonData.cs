namespace Hexbanner;

/// <summary>How the player's army for a random dungeon is drawn from what he owns.</summary>
public sealed class RandomDungeonData
{
    public int amountPlayerShooter;

    /// <summary>Multiplies the gold of a battle.</summary>
    public float coeffBonusGold;

    /// <summary>How likely the army is of the player's own side, light or dark.</summary>
    public float sideProbability;

    /// <summary>The share of full stacks with which an army is good enough.</summary>
    public float fullnessPercent;

    /// <summary>The most attempts to draw one.</summary>
    public int regenerationCount;

    public static RandomDungeonData FromData(string campaignId, string dungeonId) =>
        CampaignData.ReadDungeon(campaignId, dungeonId, FromJson);

    public static RandomDungeonData FromJson(JObject? entry) => new()
    {
        amountPlayerShooter = entry.Int("amountPlayerShooter"),
        coeffBonusGold = entry.Float("coeffBonusGold"),
        sideProbability = entry.Float("sideProbability"),
        fullnessPercent = entry.Float("fullnessPercent"),
        regenerationCount = entry.Int("regenerationCount"),
    };
}
