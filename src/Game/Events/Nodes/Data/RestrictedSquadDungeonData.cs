namespace Hexbanner;

/// <summary>The settings of a dungeon that locks some slots of the player's squad.</summary>
public sealed class RestrictedSquadDungeonData
{
    /// <summary>The locked slots by the number of allowed stacks. Slot 0 is in the middle, 3 and 4 are at the ends.</summary>
    private static readonly int[][] s_lockedSlots = [[3, 1, 0, 2, 4], [3, 1, 2, 4], [3, 0, 4], [3, 4], [0]];

    public int amountSquad;

    /// <summary>Multiplies the gold for the battle.</summary>
    public float coeffBonusGold;

    public static RestrictedSquadDungeonData FromData(string campaignId, string dungeonId) =>
        CampaignData.ReadDungeon(campaignId, dungeonId, FromJson);

    public static RestrictedSquadDungeonData FromJson(JObject? entry) => new()
    {
        amountSquad = entry.Int("amountSquad"),
        coeffBonusGold = entry.Float("coeffBonusGold"),
    };

    public bool IsAvailableSlot(int index) =>
        amountSquad >= s_lockedSlots.Length || (amountSquad >= 1 && !s_lockedSlots[amountSquad].Contains(index));
}
