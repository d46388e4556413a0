namespace Hexbanner.Workbench;

/// <summary>Takes what finished tasks bring.</summary>
internal sealed class TaskVisit : Errand
{
    public override int minLevel => 7;
    public override int timesADay => 3;
    public override bool isDue => FindDone() >= 0;

    protected override Component FindDoor(CityScreen city) => city.topBars.taskButton;

    protected override Component? Choose(Popup popup) =>
        popup is TaskPopup tasks && FindDone() is >= 0 and var done ? tasks.slots[done].applyButton : null;

    private static int FindDone() =>
        Enumerable.Range(0, Task.TaskMaxCount).FirstOrDefault(slot => player.tasks.GetProgress(slot) is { isCompleted: true }, -1);
}

/// <summary>Takes the rewards of the pass.</summary>
internal sealed class PassVisit : Errand
{
    public override int minLevel => player.cache.vars.battlepassMinLevel;

    protected override Component? FindDoor(CityScreen city) => FirstOpen(city.battlepassButton);

    protected override Component? Choose(Popup popup) => popup switch
    {
        BattlepassPopup pass => FirstOpen(pass.track.GetComponentsInChildren<TextButton>()),
        BattlepassPremiumDiamondsPopup premium when player.Check(premium.cost) => premium.buyButton,
        _ => null,
    };
}

/// <summary>Looks at the offers of the day, and takes what is free or cheap.</summary>
internal sealed class OfferVisit : Errand
{
    private readonly HashSet<(DateTime Day, int Offer)> seen = [];

    public override int minLevel => 8;
    public override int timesADay => 6;

    protected override Component? FindDoor(CityScreen city)
    {
        if (EngineObject.FindObjectsOfType<OfferBarSlot>().Find(slot => slot.offer != null && seen.Add((Clock.utcNow.Date, slot.offer.id))) is { } slot)
            return slot._button;
        return FirstOpen(EngineObject.FindObjectOfType<OfferBar>()?._scroller);
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        ComplexBundleOfferPopup or CreatureOfferPopup or BuyCreatureChestOfferPopup or CreatureLotteryPopup =>
            FirstWorthwhile(popup.GetComponentsInChildren<PriceButton>()),
        ProductOfferPopup product => FirstOpen(product.buyButton),
        CreatureChestOfferPopup chest => FirstOpen(chest.applyButton, chest.buyButton),
        _ => null,
    };
}
