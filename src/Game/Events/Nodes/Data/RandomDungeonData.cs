namespace Hexbanner;

/// <summary>The settings for generating the player's squad in a random dungeon.</summary>
public sealed class RandomDungeonData
{
    public int amountPlayerShooter;

    /// <summary>Multiplies the gold for the battle.</summary>
    public float coeffBonusGold;

    /// <summary>The probability that the squad is of the same side (light or dark) as the player's hero.</summary>
    public float sideProbability;

    /// <summary>A squad is accepted when this share of its stacks is full.</summary>
    public float fullnessPercent;

    /// <summary>The maximum number of attempts to generate a squad.</summary>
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
