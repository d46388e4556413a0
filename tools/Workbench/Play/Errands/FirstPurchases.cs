/*
 * Pursues one wish per visit, chosen from those that FindWishes finds possible at the moment.
 * FindDoor stores the choice in the wish field and opens the matching building, and Choose then
 * reacts only to popups on the way to that wish. Once a wish is in the done set, Choose returns
 * null and the default behaviour takes over the remaining popups. FindDoor must run before Choose,
 * and only while isDue holds.
 */
namespace Hexbanner.Workbench;

/// <summary>Buys once each thing that he could do without, to cover its operation.</summary>
internal sealed class FirstPurchases : Errand
{
    private const string Points = "points", Ticket = "lottery ticket", Forge = "heaven forge", Ring = "ring";

    /// <summary>
    /// The prices only decide whether a wish is worth setting out for; Buy checks the price on the
    /// button itself. StonesForRing counts for each of the four kinds of stone, so a ring needs
    /// eight in all.
    /// </summary>
    private const int PriceOfPoints = 40, PriceOfTicket = 100, PriceOfForge = 300, StonesForRing = 2;

    /// <summary>From then on he saves for the heaven forge.</summary>
    private const int LevelOfForge = 30;

    private static readonly CraftingRecipeType[] kinds =
        [CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Belt, CraftingRecipeType.Boots];

    /// <summary>
    /// Unlike in ClanVisit, this isn't cleared at the start of a visit, so a wish stays fulfilled
    /// as long as this object lives.
    /// </summary>
    private readonly HashSet<string> done = [];

    /// <summary>How often he has set out for each wish.</summary>
    private readonly Dictionary<string, int> tries = [];

    private string wish = "";

    public override int minLevel => 12;
    public override int timesADay => 4;
    public override bool isDue => FindWishes().Any();
    /// <summary>
    /// At level 29 this is 0; from level 30 it is 300 until the forge is in the done set.
    /// </summary>
    public override int reservedDiamonds => wantsToForge ? PriceOfForge : 0;

    private bool wantsToForge => player.level >= LevelOfForge && !done.Contains(Forge);

    protected override Component? FindDoor(CityScreen city)
    {
        // The least tried wish wins, and a tie goes to the one that FindWishes yields first: with
        // one try each for points and ticket and none for the forge, it is the forge. Without any
        // wish MinBy returns null, which can't be a key of tries, so isDue has to be true before
        // this call.
        wish = FindWishes().MinBy(possible => tries.GetValueOrDefault(possible))!;
        // Counts the attempt even if no door is found below, so a wish that can't be reached
        // doesn't keep the others from their turn.
        tries[wish] = tries.GetValueOrDefault(wish) + 1;
        return wish switch
        {
            Points => FirstOpen(city.battlepassButton),
            Ticket => city.armyButton,
            Forge => city.heroButton,
            _ => EngineObject.FindObjectOfType<HeroButton>()?.GetComponent<QvButtonBase>(),
        };
    }

    private IEnumerable<string> FindWishes()
    {
        // Until the savings are complete there are no wishes at all, which also makes isDue false.
        if (!savings.isComplete)
            yield break;
        if (!done.Contains(Points) && player.diamonds >= PriceOfPoints && player.level >= player.cache.vars.battlepassMinLevel)
            yield return Points;
        if (!done.Contains(Ticket) && player.diamonds >= PriceOfTicket && FindSpecial() is not null)
            yield return Ticket;
        if (wantsToForge && player.diamonds >= PriceOfForge && kinds.Any(kind => FindForged(kind) is not null))
            yield return Forge;
        if (!done.Contains(Ring) && FindRing() is not null)
            yield return Ring;
    }

    protected override Component? Choose(Popup popup) => done.Contains(wish) ? null : popup switch
    {
        BattlepassPopup pass when wish == Points => FirstOpen(pass.pointsButton),
        BattlepassExtraPointsPopup shop when wish == Points => Buy(shop._availableSlots.gameObject.GetComponentsInChildren<PriceButton>()),
        Shop2Popup market when wish == Ticket => market.armySelectButton,
        ArmySelectPopup army when wish == Ticket && FindSpecial() is { } special => Find(army, special),
        CreatureLotteryPopup lottery when wish == Ticket => Buy([lottery.buyButton]),
        CraftItemsPopup smithy when wish == Forge => FindInSmithy(smithy),
        HeavenForgePopup forge when wish == Forge => Buy([forge._applyButton]) ?? GiveUp(),
        HeroPopup sheet when wish == Ring => FirstOpen(Array.Find(sheet._slots, place => place.slot == PlayerItemSlot.Ring)?.tile.button),
        HeroItemsPopup items when wish == Ring => FirstOpen(items.GetComponentsInChildren<HeroItemsPopupItem>()
            .Where(row => row.canUpgrade && row.item == FindRing()).Select(row => row.sellButton)),
        HeroItemsRingEnchantPopup ring => done.Add(Ring) ? FirstOpen(ring._enchantButton) : null,
        _ => null,
    };

    /// <summary>
    /// The wish is recorded only after an affordable button that reacts has been found; otherwise
    /// it stays open for another visit. Only the plain price counts here: a balance of 100 is
    /// enough for a price of 100, where FirstWorthwhile would ask for 300.
    /// </summary>
    private QvButtonBase? Buy(IEnumerable<PriceButton> buttons) =>
        FirstOpen(buttons.Where(button => player.Check(button.price))) is { } button && done.Add(wish) ? button : null;

    /// <summary>Each attempt makes the next one in the heaven forge dearer. He comes back with more diamonds.</summary>
    private QvButtonBase? GiveUp()
    {
        // No case in Choose matches after this, until FindDoor picks again. The forge isn't marked
        // as done, so it remains a possible wish.
        wish = "";
        return null;
    }

    /// <summary>A creature that can only be won in the lottery.</summary>
    private static CreatureMetadata? FindSpecial() => CreatureMetadata.FindFilterSortAvailable(creature =>
        player.SpecialCreatureTier(creature.className) > 0 && player.GetAvaliableUnit(creature.className) is null).FirstOrDefault();

    /// <summary>
    /// If no cell shows the creature, the answer is the tab of its faction, and a later call can
    /// look for the cell there.
    /// </summary>
    private static QvButtonBase? Find(ArmySelectPopup army, CreatureMetadata creature) =>
        army.GetComponentsInChildren<ArmySelectFactionUnit>().Find(cell => cell.creature == creature)?.tile.button
        ?? army.GetComponentsInChildren<ArmySelectFactionTab>().Find(tab => tab.faction == creature.faction)?.button;

    /// <summary>A recipe that leads to the heaven forge.</summary>
    private static CraftingRecipe? FindForged(CraftingRecipeType kind) =>
        CraftingRecipe.FindFilterSort(kind).Find(recipe => player.CheckUnlockedForPlayer(recipe) && player.ForgeItem(recipe.name, out _));

    private static Component? FindInSmithy(CraftItemsPopup smithy)
    {
        // Moves to the tab of the first kind, in the order of the kinds array, that has a suitable
        // recipe: with one for armor and one for boots, it is armor. First throws if there is
        // none, so this relies on the check that FindWishes made before choosing the forge.
        if (FindForged(smithy.type) is not { } wanted)
            return smithy.tabs.tabs[CraftItemsPopup.PlaceOf(kinds.First(kind => FindForged(kind) is not null))].button;
        var button = smithy.GetComponentsInChildren<CraftItemsPopupItem>().Find(row => row.recipe == wanted)?.craftButton;
        // A missing row returns null and leaves the popup to the default behaviour. A row that is
        // scrolled out of view fails Answers and is brought closer below.
        if (button == null || Answers(button))
            return button;
        // Scrolls, and meanwhile taps where nothing happens.
        var list = smithy.list.transform;
        InputFeed.PointAt(QvGraphicsCore.FindCameraFor(smithy.gameObject)!.WorldToScreen(list.position));
        // The sign is -1, 0 or 1, so each call scrolls by a single step: a button at height 40 in
        // a list at 100 gives -1. Later calls repeat this until Answers accepts the button.
        InputFeed.TurnWheel(MathF.Sign(button.transform.position.Y - list.position.Y));
        // Null would leave the popup to the default behaviour, which closes most popups, so some
        // component has to be returned while the list is still scrolling.
        return smithy.showpiece;
    }

    /// <summary>A ring from the islands, if he has the stones to enchant it.</summary>
    private static Item? FindRing() => player._items.Select(owned => owned.item).OfType<ItemRingCustom>().FirstOrDefault(ring =>
        player.GetItem(ring) is { amount: > 0 } owned && owned.level < ring.upgradeLevels && owned.GetUpgradeLevel() <= player.level
        && Array.TrueForAll(["warrior_stone", "defender_stone", "archer_stone", "mage_stone"],
            stone => player.GetItemResource(stone) >= StonesForRing));
}
