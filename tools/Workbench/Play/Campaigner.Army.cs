/*
 * Decides what an automated player taps next to buy, craft, learn spells and improve his squad and
 * equipment. In the city, FindErrand picks a building; once a popup is open, FindPopupButton picks
 * a button in it, one step per call, from the state of the game at that moment. Both rely on the
 * errands and tries of the current visit, which keep him from repeating himself endlessly and have
 * to be forgotten before a new visit. The values of creatures and items, computed further down,
 * decide what is worth buying, making or wearing.
 */
namespace Hexbanner.Workbench;

// Purchases, the squad and the equipment.
public sealed partial class Campaigner
{
    private const int MinLevelOfMarket = 3;
    private const int MinLevelOfSmithy = 4;
    private const int MinLevelOfLibrary = 5;

    /// <summary>
    /// Applies to each recipe or item separately, and counts every call that looks for it, also
    /// those that only change the tab or tap the button.
    /// </summary>
    private const int MaxTurnsOfWheel = 200;

    /// <summary>The number of creatures from which the best squad is chosen.</summary>
    private const int MaxCandidates = 12;

    /// <summary>With more gold than this, he also buys what he doesn't need yet.</summary>
    private const int SpareGold = 5000;

    /// <summary>The value of a creature of another faction, which has a lower morale.</summary>
    private const float WorthOfStrangers = 0.8f;

    /// <summary>What he has done since he entered this screen.</summary>
    private readonly HashSet<string> errands = [];

    /// <summary>
    /// Attempts by key, which is the name of a popup or a phrase such as "wearing " with the name
    /// of an item.
    /// </summary>
    private readonly Dictionary<string, int> tries = [];
    private bool isTurningWheel;

    private void ForgetErrands()
    {
        // Both are emptied together: if the tries stayed, Wants would still refuse a building
        // whose taps are used up.
        errands.Clear();
        tries.Clear();
    }

    /// <summary>
    /// True if this popup hasn't been opened since he entered the city, and its building wasn't tapped too often.
    /// </summary>
    private bool Wants(string popup) => !errands.Contains(popup) && Tries(popup, MaxTaps);

    /// <summary>
    /// Counts the attempt even when it refuses. With a limit of 2, the first two calls give true
    /// and the third gives false. Callers therefore put it last in a condition, so that an attempt
    /// is only used up when everything else holds.
    /// </summary>
    private bool Tries(string deed, int most) => (tries[deed] = tries.GetValueOrDefault(deed) + 1) <= most;

    /// <summary>
    /// The first building that passes all its checks wins, and the adventures remain when none
    /// does.
    /// </summary>
    private QvButtonBase? FindErrand(CityScreen city)
    {
        wantsCity = false;
        levelInCity = player.level;
        // The market comes last because it spends all gold.
        if (player.level >= MinLevelOfLibrary && Wants(nameof(SpellsLibraryPopup)))
            return city.spellsButton;
        // FindWork is asked before Wants, so no attempt is used up while there is nothing to make.
        if (player.level >= MinLevelOfSmithy && FindWork() is not null && Wants(nameof(CraftItemsPopup)))
            return city.heroButton;
        // The bars with the button can be hidden.
        if (EngineObject.FindObjectOfType<HeroButton>() is { } hero && HasBetterEquipment() && Wants(nameof(HeroPopup)))
            return hero.GetComponent<QvButtonBase>();
        if (player.level >= MinLevelOfMarket && Wants(nameof(Shop2Popup)))
            return city.armyButton;
        return city.adventuresButton;
    }

    protected override Vector2? FindPopupButton()
    {
        var popup = FindTopPopup();
        if (popup is BattleEndPopup)
            CountBattle();
        // The errand is noted when the popup is seen, not when its building is tapped. A tap that
        // opened nothing can thus be repeated until the tries run out.
        if (popup != null && CityScreen.current != null)
            errands.Add(popup.GetType().Name);
        // A popup that is still opening already receives all taps.
        if (popup is PvpMatchingPopup
            || (round is { isBegun: true } && EngineObject.FindObjectsOfType<Popup>().Exists(open => open is { isVisible: true, isAppeared: false })))
            return null;
        if (popup != null && round?.WaitsFor(popup) == true)
            return null;
        // A choice of the round takes precedence over the general rules below.
        if (popup != null && round?.Choose(popup) is { } wanted)
            return PixelOf(wanted);
        if (seeksIslands && popup is AdditionalContentPopup island)
            return FindOnIsland(island);
        // Reset before the choice, because IsInView sets it again if the list has to scroll in
        // this call.
        isTurningWheel = false;
        // For the hero's sheet, errands.Add is false the second time, so each slot is opened at
        // most once per visit, even if the better item couldn't be put on.
        var button = popup switch
        {
            BattleStartPopup start => Remember(start),
            Shop2Popup market => ChooseInMarket(market),
            CreaturesShopPopup shop => shop.GetComponentsInChildren<CreaturesShopUnitSlot>()
                .Select(slot => slot.button).FirstOrDefault(IsAffordable) ?? shop.closeButton,
            ArmySelectPopup editor => SquadChoice.Edit(editor, FindBestSquad(WorthOf)),
            CraftItemsPopup smithy => ChooseInSmithy(smithy),
            MultiplyItemCraftPopup { makeOut: false } amount => amount.buttons[0],
            SpellsLibraryPopup library => ChooseInLibrary(library),
            HeroPopup sheet => Array.Find(sheet._slots, slot => FindBetterItem(slot.slot) is not null && errands.Add($"{slot.slot}"))
                ?.tile.button,
            HeroItemsPopup items => ChooseItem(items),
            PromptPopup question when IsWorthIt() => question.yesButton,
            _ => null,
        };
        // While a list scrolls, nothing may be tapped, so the base class isn't asked. In all other
        // cases it decides about popups for which no button was found here.
        if (button == null)
            return isTurningWheel ? null : base.FindPopupButton();
        return PixelOf(button.transform);
    }

    /// <summary>
    /// Notes the place of the battle, then goes back to the first preset, one tap per call, before
    /// it starts the battle.
    /// </summary>
    private QvButtonBase Remember(BattleStartPopup start)
    {
        place = start.battleConfig.nodeName ?? "";
        // Another squad may be selected, and it may be empty.
        return player.currentPreset > 0 && start.playerPanel.gameObject.GetComponentInChildren<BattleStartPanel>() is { leftButton: { } back }
            ? back
            : start.startButton;
    }

    /// <summary>He answers all questions with yes, except for paying diamonds to skip a waiting time.</summary>
    private static bool IsWorthIt() => EngineObject.FindObjectOfType<NodeEventCooldownPopup>() == null;

    /// <summary>
    /// Free offers fail here because the price must be above zero, so they are checked separately.
    /// Without a round, the comparison with false lets all prices pass that the player can pay.
    /// </summary>
    private bool IsAffordable(PriceButton button) =>
        button is { IsEnabled: true, price.value: > 0 } && player.Check(button.price) && round?.savings.Allows(button.price) != false;

    /// <summary>
    /// Each call makes one purchase at most, and the order is the priority: what comes first gets
    /// the gold first.
    /// </summary>
    private QvButtonBase ChooseInMarket(Shop2Popup market)
    {
        var free = market.GetComponentInChildren<Shop2ChestFree>()!.card.button;
        if (player.chestFree.count > 0 && free.IsEnabled)
            return free;
        var offers = market.GetComponentsInChildren<Shop2UnitRefillSlot>().FindAll(slot => IsAffordable(slot.button));
        // Judges creatures by the amount they could soon have: with 30 owned and a maximum of 50,
        // it counts 50, as twice the amount would exceed the maximum. The current squad is added
        // below, so its losses are replaced too.
        var wanted = FindBestSquad(WorthInFuture);
        wanted.UnionWith(player.GetPickedList().Select(unit => unit.name));
        if (offers.FindAll(slot => wanted.Contains(slot.creature.className)).MaxBy(slot => slot.creature.coolness) is { } recruit)
            return recruit.button;
        if (market.GetComponentsInChildren<Shop2ChestNormal>().Find(chest => IsAffordable(chest.card.button)) is { } chest)
            return chest.card.button;
        // Unlike the other chests, this one needs a round whose savings are complete.
        if (round is { savings.isComplete: true } && market.GetComponentInChildren<Shop2ChestPremium>() is { } premium
            && IsAffordable(premium.card.button))
            return premium.card.button;
        if (player.gold > SpareGold && offers.Count > 0)
            return offers[0].button;
        if (player.gold > SpareGold && market.updateRefillNode.opacity > 0 && IsAffordable(market.updateRefillSlots))
            return market.updateRefillSlots;
        // The squad editor is opened once per visit at most. If the best squad still isn't
        // selected afterwards, the second Add gives false and he closes the market instead of
        // going back and forth.
        return IsSquadBest() || !errands.Add("squad") ? market.closeButton : market.armySelectButton;
    }

    /// <summary>
    /// Compares only the names, so neither the order nor the amounts matter.
    /// </summary>
    private static bool IsSquadBest() => FindBestSquad(WorthOf).SetEquals(player.GetPickedList().Select(unit => unit.name));

    private static HashSet<string> FindBestSquad(Func<PlayerUnitData, float> worthOf) =>
        SquadChoice.FindBest([.. SquadChoice.FindOwned(worthOf).Take(MaxCandidates)]);

    private static float WorthOf(PlayerUnitData unit) => WorthOf(unit, unit.GetAmount(0, player.mainEquipPreset));

    /// <summary>The value after more have been hired, which favours creatures of which he already has many.</summary>
    private static float WorthInFuture(PlayerUnitData unit) =>
        WorthOf(unit, Math.Min(unit.amount * 2, CreatureMetadata.Find(unit.name)?.GetMaxCreatures(player.mainEquipPreset) ?? 0));

    /// <summary>
    /// For example, 10 creatures with leadership 20 and coolness 1.5 are worth 300 in the player's
    /// faction and 240 in another. A name without metadata is worth 0.
    /// </summary>
    private static float WorthOf(PlayerUnitData unit, int amount) => CreatureMetadata.Find(unit.name) is { } creature
        ? amount * creature.leadership * creature.coolness * (creature.faction == player.faction ? 1 : WorthOfStrangers)
        : 0;

    /// <summary>
    /// Reaches the recipe over several calls: open its tab, scroll to its row, then tap. Each call
    /// finds the work anew.
    /// </summary>
    private QvButtonBase? ChooseInSmithy(CraftItemsPopup smithy)
    {
        if (FindWork() is not { } work || !Tries("looking for " + work.name, MaxTurnsOfWheel))
            return smithy.okButton;
        // No row for the recipe means that another tab is shown.
        if (smithy.GetComponentsInChildren<CraftItemsPopupItem>().Find(row => row.recipe == work) is not { } row)
            return smithy.tabs.tabs[CraftItemsPopup.PlaceOf(work.type)].button;
        if (!IsInView(row.craftButton, smithy.list))
            return null;
        // From now on CanMake rejects this recipe, so the next call moves on to other work or
        // closes the smithy.
        errands.Add("making " + work.name);
        return row.craftButton;
    }

    /// <summary>False if the list has to scroll first, which this starts.</summary>
    private bool IsInView(Component button, DataList list)
    {
        // The distance from the centre of the list. With a height of 400, up to 180 on either side
        // counts as visible, which keeps the button off the very edge.
        var above = button.transform.position.Y - list.transform.position.Y;
        if (MathF.Abs(above) < list.scroll.height / 2 - 20)
            return true;
        // The pointer has to be over the list before the wheel turns, and the sign of the distance
        // gives the direction.
        InputFeed.PointAt(PixelOf(list.transform));
        InputFeed.TurnWheel(MathF.Sign(above));
        isTurningWheel = true;
        return false;
    }

    /// <summary>
    /// Free scrolls come first, then a normal one if a book is wanted and the gold suffices, then a
    /// premium one if the round saves for the set.
    /// </summary>
    private QvButtonBase ChooseInLibrary(SpellsLibraryPopup library)
    {
        if (player.scrollFree.count > 0)
            return library.GetComponentInChildren<LibraryScrollFree>()!.applyButton;
        return Savings.wantsBook && player.scrollNormal.cost <= player.gold
            ? library.GetComponentInChildren<LibraryScrollNormal>()!.applyButton
            : round is { savings.wantsBookSet: true } ? library.GetComponentInChildren<LibraryScrollPremium>()!.applyButton
            : library.closeButton;
    }

    /// <summary>The recipe of the best item that he can make, or else of a material that a better item lacks.</summary>
    private CraftingRecipe? FindWork()
    {
        // Only items that he doesn't own, may wear and would prefer to the worn one remain, with
        // the most valuable first.
        var wanted = new[] { CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Belt, CraftingRecipeType.Boots }
            .SelectMany(kind => CraftingRecipe.FindFilterSort(kind)).OfType<CraftingRecipeItemBase>()
            .Where(recipe => recipe.item is { } item && item.minLevel <= player.level && player.GetItem(item) is not { amount: > 0 }
                && ValueOf(item) > ValueOfWorn(item.slot) && CanMake(recipe))
            .OrderByDescending(recipe => ValueOf(recipe.item!)).ToList();
        if (wanted.Find(recipe => new Ingredients(recipe).missing.Count == 0) is { } item)
            return item;
        // Collects the materials for all wanted items, not just the best, so that he can work
        // towards a lesser one meanwhile.
        var missing = wanted.SelectMany(recipe => new Ingredients(recipe).missing).ToHashSet();
        // Looks just one step deep: a material qualifies only if its own ingredients are all
        // there. Otherwise the result is null and there is no work.
        return CraftingRecipe.FindFilterSort(CraftingRecipeType.ItemResource).OfType<CraftingRecipeResource>().FirstOrDefault(recipe =>
            missing.Contains(recipe.target.id!) && CanMake(recipe) && new Ingredients(recipe).missing.Count == 0);
    }

    /// <summary>Whether nothing but materials can be lacking. He makes each thing once in a visit.</summary>
    private bool CanMake(CraftingRecipe recipe) => recipe.minLevel <= player.level && !errands.Contains("making " + recipe.name)
        && player.CheckUnlockedForPlayer(recipe) && player.Check(recipe.cost);

    /// <summary>
    /// An empty slot counts as 0, so any item with a positive value beats it.
    /// </summary>
    private static int ValueOfWorn(PlayerItemSlot slot) =>
        player.GetEquippedItem(slot, player.mainEquipPreset) is { } worn ? ValueOf(worn.item) : 0;

    private sealed class Ingredients : ICraftingCostContainer
    {
        /// <summary>
        /// The recipe reports its materials by calling AddCost. The list exists by then, as
        /// property initializers run before the constructor's body.
        /// </summary>
        public Ingredients(CraftingRecipe recipe) => recipe.FillResourcesCost(this);

        /// <summary>The materials of which the player has too few.</summary>
        public List<string> missing { get; } = [];

        public void EnsureCapacity(int capacity) { }

        public void AddCost(CraftingResource resource, int amount)
        {
            // Having exactly the required amount is enough.
            if (resource.GetAvailableAmount() < amount)
                missing.Add(resource.id);
        }
    }

    private static bool HasBetterEquipment() => Array.Exists(Tables.ItemSlots, slot => FindBetterItem(slot) is not null);

    private static Item? FindBetterItem(PlayerItemSlot slot)
    {
        // The comparison is reversed, so the most valuable owned item comes first.
        var best = Item.FindFilterSort(item => item.slot == slot && item.minLevel <= player.level && player.GetItem(item) is { amount: > 0 },
            (one, other) => ValueOf(other).CompareTo(ValueOf(one))).FirstOrDefault();
        // Equal values keep the worn item, or he would swap the two forever. With an empty slot,
        // the best item is returned.
        return best is null || player.GetEquippedItem(slot, player.mainEquipPreset) is { } worn && ValueOf(worn.item) >= ValueOf(best)
            ? null
            : best;
    }

    /// <summary>The value without enchantments, which a new item can have as well.</summary>
    private static int ValueOf(Item item) => item.GetValueAttributes(0, null, 0);

    private QvButtonBase? ChooseItem(HeroItemsPopup items)
    {
        // Once the item is worn, nothing better is found, and this closes the list.
        if (FindBetterItem(items.slot) is not { } better || !Tries("wearing " + better.className, MaxTurnsOfWheel))
            return items.okButton;
        // The item may have come after the list was filled.
        if (items.GetComponentsInChildren<HeroItemsPopupItem>().Find(row => row.item == better) is not { } row)
            return items.okButton;
        // Null while the list scrolls; the next call looks for the row again.
        return IsInView(row.itemButton, items.list) ? row.itemButton : null;
    }
}
