namespace Hexbanner;

/// <summary>The settings of a dungeon that allows squads of one faction at a time.</summary>
public sealed class FactionDungeonData
{
    /// <summary>The time in minutes after which the faction is drawn again.</summary>
    public int durationMinutes;

    /// <summary>Multiplies the gold for the battle.</summary>
    public float coeffBonusGold;

    public CreatureFaction[]? availableFactions;

    public static FactionDungeonData FromData(string campaignId, string dungeonId) =>
        CampaignData.ReadDungeon(campaignId, dungeonId, FromJson);

    public static FactionDungeonData FromJson(JObject? entry) => new()
    {
        durationMinutes = entry.Int("durationMinutes"),
        coeffBonusGold = entry.Float("coeffBonusGold"),
        availableFactions = entry.Array("availableFactions")?
            .Select(name => Enum.Parse<CreatureFaction>(name.String() ?? "")).ToArray(),
    };

    /// <summary>A random faction other than the excluded one; Unknown if there is none.</summary>
    public CreatureFaction GetRandomFaction(CreatureFaction excluded)
    {
        var others = Array.FindAll(availableFactions ?? [], faction => faction != excluded);
        return others.Length == 0 ? CreatureFaction.Unknown : others[GlobalRandom.Range(0, others.Length)];
    }
}
