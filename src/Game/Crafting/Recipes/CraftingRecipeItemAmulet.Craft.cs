using System.Collections;

namespace Hexbanner;

public sealed partial class CraftingRecipeItemAmulet
{
    public override ExchangeOperation? MakeOperation(int amount) =>
        result > 0 ? new CraftItemAmuletOperation(ExchangeOperation.GetTimestamp(), this, _cost) : null;

    public override IEnumerator? Craft(CraftingSession session)
    {
        if (result > 0)
            return CraftWithServer(session);
        var player = Player.current;
        var grade = player.GetRandomValue(Player.NumSeedCraftAmulet) < probability ? possibleResult : result;
        var amulet = possibleItem[player.GetRandomValue(Player.NumSeedCraftAmulet, 0, possibleItem.Count)];
        session.Set(this, (amulet, grade));
        var pieces = ItemAmulet.GetAmountWoodAmulet(grade);
        player.AddItem(amulet, pieces, ItemSource.Craft);
        UpdateRecord();
        session.log["recipe"] = name;
        session.rebuildCost |= resources.Count > 0;
        session.log["result"] = new JObject { ["type"] = "amulet", ["id"] = amulet.className, ["amount"] = pieces };
        return null;
    }

    /// <summary>Registers a craft: increases the next price and starts the cooldown.</summary>
    internal void UpdateRecord()
    {
        var kept = Player.current.variables.EnsureObject(name)!;
        var (seed, state) = (GlobalRandom.Range(int.MinValue, int.MaxValue), GlobalRandom.state);
        GlobalRandom.Seed(seed);
        kept["state"] = GlobalRandom.state.ToString();
        GlobalRandom.state = state;
        kept["lastCraft"] = Clock.utcNow;
        kept["count"] = kept.Int("count") + 1;
    }

    private IEnumerator CraftWithServer(CraftingSession session)
    {
        session.Set(CraftingSession.SkipAfterCraft, true);
        yield return ExchangeOrder.Place(MakeOperation(1)!);
    }

    public override IEnumerator? AfterCraft(CraftingSession session) =>
        session.Get(CraftingSession.SkipAfterCraft, out _) ? null : ShowAmulet(session);

    private IEnumerator ShowAmulet(CraftingSession session)
    {
        var (amulet, grade) = session.Get(this, out var made) ? ((Item, int))made! : (possibleItem[0], result);
        var crafted = CommonUI.current.MakeCraftAmuletInfoPopup(amulet, result, grade);
        yield return Utilities.WaitForPopup(crafted);
        var owned = Player.current.GetItem(amulet);
        var pieces = owned?.amount ?? 0;
        GetUpgradeLevel(pieces - ItemAmulet.GetAmountWoodAmulet(grade), pieces, out var lowest, out var highest);
        var shown = CommonUI.current.MakeItemAccessoryInfoPopup(owned, amulet, highest, true, lowest);
        yield return Utilities.WaitForPopup(shown);
        yield return Utilities.WaitForPopup(PromptEquipt(amulet, session));
    }

    /// <summary>
    /// The range of grades that change when the number of amulets increases: from the lowest that was merged to the highest that
    /// was reached.
    /// </summary>
    public static void GetUpgradeLevel(int oldValue, int newValue, out int minLevel, out int maxLevel)
    {
        const int pieces = Tables.CountAmuletForUpgrade;
        minLevel = -1;
        var grade = 0;
        for (; newValue > 0 && newValue % pieces <= oldValue % pieces; grade++)
        {
            if (minLevel < 0 && newValue % pieces < oldValue % pieces)
                minLevel = grade;
            newValue /= pieces;
            oldValue /= pieces;
        }
        maxLevel = Math.Clamp(grade, 0, Player.current.cache.vars.topAmulet);
        if (minLevel < 0)
            minLevel = maxLevel;
    }

    /// <summary>Offers to equip an amulet, unless one of the same or a higher grade is equipped.</summary>
    public static PromptPopup? PromptEquipt(Item item, CraftingSession session)
    {
        var player = Player.current;
        if (player.GetItem(item) is not { amount: > 0 } owned)
            return null;
        var worn = player.GetEquippedItem(item.slot, player.mainEquipPreset);
        if (worn is not null && worn.item!.GetLevelPlayerItem(worn, 0) >= item.GetLevelPlayerItem(owned, 0))
            return null;
        return AskToEquip(owned, session);
    }
}
