/*
 * Plays the city as a user would, by clicks on its buttons and popups, and often restarts the game
 * to see what the server has kept. ComeHome enters the city with the guided steps done, while the
 * first test goes through them. Rest returns to a quiet city with everything saved, so it belongs
 * before a restart. ClickOk and TakeContents handle confirmations and chests, and Fight measures
 * the army in a practice battle.
 */
namespace Hexbanner.Tests;

/// <summary>What a player does in the city between battles, by clicks, with the real server.</summary>
public class HomeTests : OnlineTest
{
    public HomeTests() => GameConfig.isConfigured = true;

    /// <summary>
    /// The static flag is set for this class only and must not leak into other tests.
    /// </summary>
    public override void Dispose()
    {
        GameConfig.isConfigured = false;
        base.Dispose();
    }

    /// <summary>
    /// Read anew on each use, because loading a scene or restarting replaces the screen.
    /// </summary>
    private static CityScreen city => CityScreen.current!;

    /// <summary>Closes all popups, such as gifts, and waits until the city takes clicks and everything is saved.</summary>
    private static void Rest() => Assert.True(HeadlessHost.RunUntil(() =>
    {
        // Closes at most one popup per check. Those still appearing are left for a later check,
        // and closing one may bring up the next.
        EngineObject.FindObjectsOfType<Popup>().Find(open => open.isAppeared)?.Close();
        return PopupBase.popupsCount == 0 && !player.shouldSave && EngineObject.FindObjectOfType<Loader>() == null
            && CityScreen.current is { controlsLocked: false, adventuresButton.Tap: not null };
    }, 3000));

    /// <summary>Enters the city with a new player of this level who has finished the guided steps.</summary>
    private void ComeHome(int level)
    {
        Begin();
        player.level = level;
        // Adds just what is missing to the threshold of the level, whose row has index level - 1:
        // level 5 uses row 4.
        player.AddXP(Tables.Levels[level - 1].XP - player.xp);
        player.RefreshFactions();
        // The flags must be set before the scene loads, or the city would start the guided steps.
        foreach (var flag in CityScreen.stepFlags)
            player.variables[flag] = true;
        Scenes.Load("main");
        Rest();
    }

    /// <summary>Clicks on the popup's button that also handles the back key, and waits until the popup is gone.</summary>
    private static void ClickOk<T>() where T : Popup
    {
        var popup = WaitFor<T>();
        Click(popup.GetComponentsInChildren<QvButtonBase>().Find(button => button.TriggerOnCancel)!);
        // The type's name in the message tells which of several similar calls failed.
        Assert.True(HeadlessHost.RunUntil(() => popup == null), typeof(T).Name);
    }

    /// <summary>Clicks through the contents of a chest until its popup is gone.</summary>
    private static void TakeContents()
    {
        var results = WaitFor<Shop2ChestResultPopup>();
        Assert.True(HeadlessHost.RunUntil(() =>
        {
            // Enabled slots come first, and the button of the popup is clicked when none is left.
            // The popup may vanish between two checks, hence the test for null.
            if (results != null)
                Click(results.slots.gameObject.GetComponentsInChildren<QvButtonBase>().Find(slot => slot.IsEnabled) ?? results.button);
            return results == null;
        }, 300));
    }

    [Fact]
    public void ANewPlayerIsLedToTheMarketTheSmithyAndTheLibrary()
    {
        Begin();
        // Brings the player exactly to the threshold of level 5, so several level-up popups follow
        // one another, each leading to the next building.
        player.AddXP(Tables.Levels[4].XP - player.xp);
        Scenes.Load("main");
        ClickOk<LevelUpPopup>();
        ClickOk<LevelUpPopup>();
        ClickOk<AlertPopup>();
        var market = WaitFor<Shop2Popup>();
        Click(market.GetComponentInChildren<Shop2ChestFree>()!.card.button);
        TakeContents();
        Assert.Equal(0, player.chestFree.count);
        Click(market.closeButton);
        ClickOk<LevelUpPopup>();
        ClickOk<AlertPopup>();
        var smithy = WaitFor<CraftItemsPopup>();
        Click(smithy.GetComponentInChildren<CraftItemsPopupItem>()!.craftButton);
        // The first answer confirms the crafting, the later one puts the dagger on.
        Prompts.Answer(yes: true);
        ClickOk<RewardPopup>();
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<LoadingPopup>() == null));
        Prompts.Answer(yes: true);
        Assert.Equal("WeaponDagger", player.GetEquippedItem(PlayerItemSlot.Weapon, player.mainEquipPreset)?.name);
        ClickOk<HeroPopup>();
        // Closing the hero popup has to end the visit to the smithy too, so that the library can
        // follow.
        Assert.True(smithy == null);
        ClickOk<LevelUpPopup>();
        ClickOk<AlertPopup>();
        var library = WaitFor<SpellsLibraryPopup>();
        Click(library.GetComponentInChildren<LibraryScrollFree>()!.applyButton);
        TakeContents();
        Click(library.closeButton);
        Rest();
        var spells = player.spells.Count;
        Assert.True(spells > 0);
        Restart();
        // After the restart these values come from the server, so they prove that level and spells
        // were saved.
        Assert.Equal((5, spells), (player.level, player.spells.Count));
        Assert.Null(CityScreen.CheckTutorial());
    }

    [Fact]
    public void ASecondHeroIsBoughtAndLeadsTheArmyAlsoAfterARestart()
    {
        ComeHome(level: 5);
        player.diamonds = 60;
        Click(city.tavernButton);
        var tavern = WaitFor<HeroTavernPopup>();
        var slot = tavern.GetComponentsInChildren<HeroTavernPopupSlot>().Find(one => one.faction == CreatureFaction.Northern)!;
        // The row shows only some of the heroes, so it is scrolled until the wanted slot is
        // visible.
        while (slot.opacityController.opacity == 0)
            Click(tavern.row._leftButton);
        Click(slot.recruitButton);
        Prompts.Answer(yes: true);
        Click(WaitFor<ShopSkinPopup>().closeButton);
        RunSeconds(1);
        // The first click on this button bought the hero for 40 of the 60 diamonds, the second one
        // chooses him and closes the tavern.
        Click(slot.recruitButton);
        Assert.True(HeadlessHost.RunUntil(() => tavern == null));
        Rest();
        Restart();
        Assert.Equal((CreatureFaction.Northern, 20), (player.faction, player.diamonds));
    }

    [Fact]
    public void ASquadArrangedInTheCityReachesTheServerAndIsThereAfterARestart()
    {
        ComeHome(level: 3);
        player.AddUnits(CreatureMetadata.Find("Monk"), 3);
        Click(city.armyButton);
        Click(WaitFor<Shop2Popup>().armySelectButton);
        var editor = WaitFor<ArmySelectPopup>();
        // Single throws unless exactly one cell holds a Monk, so a missing or doubled cell fails
        // here.
        Click(editor.GetComponentsInChildren<ArmySelectFactionUnit>().Single(cell => cell.creature is { className: "Monk" }).tile);
        Click(editor.closeButton);
        // Waits until nothing is left to save, otherwise the restart could lose the new squad.
        Rest();
        Restart();
        Assert.Contains(player.GetPickedList(), unit => unit.name == "Monk");
    }

    /// <summary>Each item changes one attribute of the stacks with its profession.</summary>
    [Theory]
    [InlineData("WeaponDagger", "Peasant: damage 1 -> 1.02")]
    [InlineData("ArmorPadded", "Peasant: physical defense 25 -> 26")]
    [InlineData("BeltRope", "Footman: magical defense 25 -> 26")]
    [InlineData("BootsSandals", "Archer: initiative 6 -> 7")]
    public void NewEquipmentChangesTheNumbersOfTheNextBattle(string name, string change)
    {
        ComeHome(level: 5);
        var item = Item.Find(name)!;
        player.AddItem(item, ItemSource.Craft);
        // The item is already owned but not worn, so the only difference between the two battles
        // is putting it on.
        var before = Fight();
        Scenes.Load("main");
        Rest();
        Click(EngineObject.FindObjectOfType<HeroButton>()!);
        // The buttons are in the order of Tables.ItemSlots, so the index of the item's slot finds
        // its button.
        Click(WaitFor<HeroPopup>()._slots[Array.IndexOf(Tables.ItemSlots, item.slot)]);
        Click(WaitFor<HeroItemsPopup>().GetComponentInChildren<HeroItemsPopupItem>()!.itemButton);
        Rest();
        // Pairs the values by position, which needs the same stacks in the same order in both
        // battles. Comparing the whole text also fails if a second attribute has changed.
        Assert.Equal(change, string.Join(", ", before.Zip(Fight()).Where(pair => pair.First != pair.Second)
            .Select(pair => $"{pair.First.title} {pair.First.value} -> {pair.Second.value}")));
    }

    /// <summary>Starts a battle and returns the attributes of the player's stacks.</summary>
    private static List<(string title, string value)> Fight()
    {
        PracticeBattle.Open();
        // Waits for the first round, when the player's stacks are in place.
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: > 0 }, 2000));
        var numbers = new List<(string, string)>();
        foreach (var stack in BattleScene.current!.userPlayer!.totalArmy)
        {
            // Effects are applied to a fresh object, so the creature's own attributes stay
            // unchanged.
            var (creature, now) = (stack.creature, new CreatureAttributes());
            now.Assign(creature.attributes);
            stack.ApplyEffectsToAttributes(now, CreatureStackEffectType.All);
            var kind = creature.metadata.className;
            numbers.Add(($"{kind}: damage", now.damageFactor.ToString()));
            numbers.Add(($"{kind}: physical defense", now.physicalDefense.ToString()));
            numbers.Add(($"{kind}: magical defense", now.magicalDefense.ToString()));
            numbers.Add(($"{kind}: initiative", now.initiative.ToString()));
        }
        return numbers;
    }

    [Fact]
    public void AfterPuttingOnANewPieceThePlayerIsBackAtTheSmith()
    {
        ComeHome(8);
        var smithy = Popup.Spawn(Popup.Prototype<CraftItemsPopup>());
        // Belt is chosen so that the end of the test can tell whether the smith returns with the
        // same recipes.
        smithy.type = CraftingRecipeType.Belt;
        RunSeconds(1);
        var belt = player.AddItem(Item.Find("BeltRope"), ItemSource.Craft)!;
        // The session carries the smithy's popup, from which the way back is found after
        // equipping.
        CraftingRecipeItemBase.PromptEquip(belt.item, new CraftingSession { itemsPopup = smithy });
        RunSeconds(1);
        Prompts.Answer(true);
        ClickOk<HeroPopup>();
        Assert.True(HeadlessHost.RunUntil(() =>
        {
            // Closes whatever else is open, but not the smithy, whose return is what the test
            // waits for.
            EngineObject.FindObjectsOfType<Popup>().Find(open => open.isAppeared && open is not CraftItemsPopup)?.Close();
            return EngineObject.FindObjectOfType<CraftItemsPopup>() is { type: CraftingRecipeType.Belt };
        }));
    }
}
