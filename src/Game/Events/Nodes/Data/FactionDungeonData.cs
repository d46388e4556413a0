namespace Hexbanner;

/// <summary>The factions that take turns in a faction dungeon.</summary>
public sealed class FactionDungeonData
{
    /// <summary>How long one faction's turn is.</summary>
    public int durationMinutes;

    /// <summary>Multiplies the gold of a battle.</summary>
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

    /// <summary>Any faction but one; Unknown when there is none to choose.</summary>
    public CreatureFaction GetRandomFaction(CreatureFaction excluded)
    {
        var others = Array.FindAll(availableFactions ?? [], faction => faction != excluded);
        return others.Length == 0 ? CreatureFaction.Unknown : others[GlobalRandom.Range(0, others.Length)];
    }
}
