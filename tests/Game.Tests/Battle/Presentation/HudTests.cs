/*
 * Drives the battle HUD with simulated taps, clicks, touches and the back key, then compares
 * buttons, popups and battle state. The tests begin with Open, which can take the player's army
 * and then the enemy's as "Name:count" lists, and go on with the inherited scene and ui. Nothing
 * happens between two steps unless simulated time passes, so most checks follow a call that runs
 * frames or waits for a condition. Values that a step will change, such as the acting stack or the
 * free attempts, are stored before it.
 */
namespace Hexbanner.Tests;

public class HudTests : ScreenBattleTest
{
    [Fact]
    public void TheTurnButtonsMakeDecisions()
    {
        Open("Footman:30,Archer:20", "Peasant:200");
        var first = scene.actingStack;
        Tap(ui.waitButton);
        WaitForTurn();
        Assert.True(first.isWaiting);
        var second = scene.actingStack;
        // Unless the wait has handed the turn on, the tap on defense below would be made for the
        // first stack again.
        Assert.NotEqual(first, second);
        Tap(ui.defenseButton);
        // The effect is looked up on the remembered stack, because scene.actingStack may have
        // moved on by the time it appears.
        Assert.True(HeadlessHost.RunUntil(() => second.FindEffect("StandardDefense") is not null));
    }

    /// <summary>The bandits have two abilities, so that their buttons are in other places.</summary>
    [Theory]
    [InlineData("Footman:30,Footman:20")]
    [InlineData("Bandit:30,Footman:20")]
    public void ADoubleClickOnWaitOnlyConcernsOneStack(string army)
    {
        Open(army, "Zombie:200");
        // The pixel is taken once, before the first click. With a bandit followed by a footman the
        // wait button moves from 282 to 181, so the second click hits whatever has come to lie at
        // the old place.
        var (first, place) = (scene.actingStack, PixelOf(ui.waitButton));
        Click(place);
        var clicked = Time.unscaled;
        // Input alone is no sign of progress, since it is also open before the click has any
        // effect. The acting stack has to change too.
        Assert.True(HeadlessHost.RunUntil(() => scene.processingPlayerInput && scene.actingStack != first));
        Assert.Equal(scene.userPlayer, scene.currentPlayer);
        // The next stack must be ready within 0.3 unscaled seconds, so that the second click
        // really follows as fast as in a double click.
        Assert.InRange(Time.unscaled - clicked, 0, 0.3f);
        var second = scene.actingStack;
        Click(place);
        RunSeconds(1);
        // The second click must be swallowed completely: the second stack still acts, and its
        // decision is still the creature's default action, so no ability was selected by accident.
        Assert.Equal((true, second, second.creature.defaultAction),
            (first.isWaiting, scene.actingStack, WaitingForPlayerActionState.instance.currentDecision.action));
        Assert.True(scene.processingPlayerInput);
        // After the pause, a click at the button's present place counts again.
        Click(ui.waitButton);
        Assert.True(HeadlessHost.RunUntil(() => second.isWaiting));
    }

    [Fact]
    public void ThreeClicksASecondLetThreeStacksWait()
    {
        Open("Footman:30,Footman:20,Footman:10", "Zombie:200");
        // The list is stored first, because all three stacks are checked after their turns are
        // over.
        var stacks = scene.userPlayer!.aliveArmy.ToList();
        for (var click = 0; click < 3; click++)
        {
            var clicked = Time.unscaled;
            Click(ui.waitButton);
            // Only a third of a second passes between clicks, with no check of whose turn it is.
            // Each click has to reach the next stack, so the protection against double clicks must
            // be shorter than this.
            Assert.True(HeadlessHost.RunUntil(() => Time.unscaled - clicked >= 1 / 3f));
        }
        Assert.Equal([true, true, true], stacks.Select(stack => stack.isWaiting));
    }

    [Fact]
    public void ADoubleClickOnAutoStartsTheAiOnce()
    {
        Open("Guardian:30", "Guardian:1");
        (Player.current.level, scene.currentRound) = (10, 9);
        // The cost is measured as a difference: two quick taps must lower this number by one, not
        // by two.
        var free = Player.current.autobattleFree.Attempts;
        for (var click = 0; click < 2; click++)
            Tap(ui.aiBattleButton);
        RunSeconds(0.5f);
        Assert.Equal((true, free - 1), (scene.aiBattleActivated, Player.current.autobattleFree.Attempts));
        // The second quick tap neither paid again nor switched the AI off. This one, half a second
        // later, does switch it off.
        Tap(ui.aiBattleButton);
        Assert.False(scene.aiBattleActivated);
    }

    [Fact]
    public void AutoCostsNothingAfterTheVictory()
    {
        Open("Guardian:30", "Guardian:1");
        (Player.current.level, scene.currentRound) = (10, 9);
        var free = Player.current.autobattleFree.Attempts;
        // The victory runs as a coroutine over the following frames, so the test can tap while it
        // is still in progress.
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        RunSeconds(0.5f);
        // With no popup open yet, the HUD is still uncovered, and it is the button itself that has
        // to refuse the tap.
        Assert.Equal(0, PopupBase.popupsCount);
        Tap(ui.aiBattleButton);
        Assert.Equal((false, free), (scene.aiBattleActivated, Player.current.autobattleFree.Attempts));
    }

    /// <summary>Nobody reads the buttons while the end of a cooldown is animated, at the speed that the player has chosen.</summary>
    [Theory]
    [InlineData("Archer:300", false)]
    [InlineData("Archer:300", true)]
    [InlineData("Witch:300", true)]
    public void TheButtonsAreDisabledUntilTheyAnswer(string army, bool isFast)
    {
        Open(army, "Zombie:300");
        ui.speedButton.isSelected = isFast;
        var abilities = scene.actingStack.creature.specialActions!;
        for (var turns = 0; turns < 4; turns++)
        {
            // Using up whatever is available makes cooldowns run, so that some of the four turns
            // begin with the end of one. Entries can be null and are skipped.
            foreach (var ability in abilities)
                if (ability != null && ability.IsAvailable())
                    ability.Consume();
            Tap(ui.defenseButton);
            // The old turn has to close first. Otherwise the loop below would end at once, with
            // its condition still true from before the tap.
            Assert.True(HeadlessHost.RunUntil(() => !scene.processingPlayerInput));
            // Steps single frames, so that even one frame with an enabled button before the
            // player's turn fails the test.
            while (!(scene.processingPlayerInput && scene.currentPlayer == scene.userPlayer))
            {
                Assert.False(ui.defenseButton.IsEnabled);
                Run(1);
            }
            // Time must be back at normal scale when the player may act, even if fast mode is
            // selected.
            Assert.Equal((true, true, 1), (ui.defenseButton.IsEnabled, ui.waitButton.IsEnabled, Time.scale));
        }
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(0, false)]
    public void OnlyACriticalHitIsCalledOne(int criticalPercent, bool isCalledCritical)
    {
        Open("Footman:30", "Zombie:60");
        // The two cases take different paths: 100 percent goes through an ActionDamage with a
        // fixed roll of 1, while 0 percent deals 5 raw damage without any ActionDamage.
        var (stack, enemy) = (scene.actingStack, scene.cpuPlayer!.aliveArmy.First());
        if (criticalPercent > 0)
            enemy.TakeActionDamage(stack, null, new ActionDamage { minValue = 1, maxValue = 1, criticalPercent = criticalPercent }, 1, null);
        else
            stack.TakeRawDamage(stack, null, 5, false, false, null);
        Run(5);
        // Searches the texts of all indicators, so it doesn't matter over which tile the number
        // appears. The localized word is compared, which keeps the test independent of the
        // language.
        var words = EngineObject.FindObjectsOfType<FieldTileIndicator>().SelectMany(number => number.GetComponentsInChildren<QvTextMesh>());
        Assert.Equal(isCalledCritical, words.Any(word => word.text == Localization.GetMessage("BattleScene.Critical")));
    }

    [Fact]
    public void AnAbilityCanBeSelectedAndDeselected()
    {
        Open("Archer:20");
        var button = ui.specialButton[0];
        Assert.Equal("ArcherAimedShot", button.action!.className);
        Tap(button);
        Assert.True(button.isSelected);
        // A highlighted button is not enough: the decision that the next click on the field would
        // carry out must hold the same action.
        Assert.Equal(button.action, WaitingForPlayerActionState.instance.currentDecision.action);
        Tap(button);
        Assert.False(button.isSelected);
    }

    [Fact]
    public void TheSecondAbilityButtonIsShownOnlyWhenNeeded()
    {
        Open("Bandit:20");
        Assert.Equal((282, 1), (ui.waitButton.transform.localPosition.X, ui.specialButton[1].spareNode!.opacity));
        // The second battle starts in a fresh world. The properties scene and ui are read again
        // after Open, so no reference to the first battle may be kept across this line.
        World.Reset();
        Open("Footman:20");
        Assert.Equal((181, 0), (ui.waitButton.transform.localPosition.X, ui.specialButton[1].spareNode!.opacity));
    }

    [Fact]
    public void HelpModeEndsAfterOneExplanation()
    {
        Open();
        Tap(ui.helpButton);
        Assert.True(ui.helpButton.isSelected);
        // In help mode the tap explains the button instead of pressing it: the popup has the title
        // for waiting, yet the stack doesn't wait.
        Tap(ui.waitButton);
        Assert.Equal(Localization.GetMessage("Popups.Wait.Title"), WaitFor<InfoPopup>().title);
        Assert.False(ui.isHelpRunning || ui.helpButton.isSelected);
        Assert.False(scene.actingStack.isWaiting);
    }

    /// <summary>
    /// Returns the first tile, in the order of the field, that scene.map marks as a target for a
    /// move. The answer depends on the map at the time of the call, so ask while the stack in
    /// question is acting. Throws if there is no such tile, so callers needn't check for null.
    /// </summary>
    private static FieldTile FindFreeTile()
    {
        foreach (var tile in scene.field)
            if (scene.map[tile.tileX, tile.tileY].type == BattleTileType.Move)
                return tile;
        throw new InvalidOperationException("The stack can't move.");
    }

    [Fact]
    public void AClickBesideTheQuestionMarksDoesNotAct()
    {
        Open("Archer:20", "Zombie:60");
        var (stack, enemy) = (scene.actingStack, scene.cpuPlayer!.aliveArmy.First());
        var (start, count) = (stack.tile, enemy.count);
        Tap(ui.helpButton);
        // Outside help mode this click would order a move, and the next one could order a shot at
        // the enemy.
        Click(FindFreeTile());
        // The offset of 25 pixels makes the click miss the enemy's question mark while staying
        // close to it.
        Click(PixelOf(enemy.tile) - new Vector2(0, 25));
        // Leaves time for a wrongly accepted order to show in the tile, the count or the acting
        // stack.
        RunSeconds(2);
        Assert.Equal((start, count, true, stack), (stack.tile, enemy.count, ui.isHelpRunning, scene.actingStack));
    }

    /// <summary>Help mode can be on during the others' turns.</summary>
    [Fact]
    public void TheQuestionMarkOfAnObjectIsHiddenUnderAStack()
    {
        Open("Artificer:9", "Zombie:60");
        var layer = scene.actingStack;
        var tile = FindFreeTile();
        // Applies the trap directly, without a tap or a turn, so that the same stack goes on
        // acting. Single fails if the creature has no such action or several.
        layer.creature.specialActions!.OfType<ActionTargetedSpawnTrap>().Single().Apply(tile);
        var mark = tile.GetActivatable()!;
        Run(2);
        Tap(ui.helpButton);
        Assert.True(mark.helpButton!.IsEnabled);
        tile.AttachStack(layer);
        Tap(ui.helpButton);
        Assert.False(mark.helpButton.IsEnabled);
    }

    [Fact]
    public void ASecondTapEndsHelpMode()
    {
        Open();
        Tap(ui.helpButton);
        Tap(ui.helpButton);
        Assert.False(ui.isHelpRunning || ui.helpButton.isSelected);
        Assert.True(ui.waitButton.ShouldReceiveInput);
    }

    [Fact]
    public void TheBackKeyAsksForConfirmationBeforeLeaving()
    {
        Open();
        // The path is back key, prompt, yes, end popup. Leaving this way is recorded as a
        // surrender, not as an ordinary defeat.
        PressBack();
        Tap(WaitFor<PromptPopup>().yesButton);
        Assert.False(WaitFor<BattleEndPopup>().noHealing);
        Assert.Equal((false, BattleWinMode.Surrender), (BattleResult.win, BattleResult.winMode));
    }

    [Fact]
    public void TheBackKeyFirstCancelsTheSelection()
    {
        Open("Archer:20");
        Tap(ui.specialButton[0]);
        // Two things can now be cancelled. The back key undoes the latest first: help mode, then
        // the selected ability. No popup may open as long as there was something to cancel.
        Tap(ui.helpButton);
        PressBack();
        Assert.Equal((false, true), (ui.isHelpRunning, ui.specialButton[0].isSelected));
        PressBack();
        Assert.Equal((false, 0), (ui.specialButton[0].isSelected, PopupBase.popupsCount));
        Tap(ui.specialButton[0]);
        // Unlike the back key, the exit button asks at once, even with an ability selected.
        Tap(ui.exitButton);
        WaitFor<PromptPopup>();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoTapsOnTheExitWhileOthersActIsAskedInHisNextTurn(bool isAiBattle)
    {
        Open("Footman:30", "Zombie:60");
        if (isAiBattle)
            scene.SetAiBattle(true);
        else
            Tap(ui.defenseButton);
        Assert.True(HeadlessHost.RunUntil(() => scene.currentPlayer == scene.cpuPlayer));
        // The tap comes in the enemy's turn and must be remembered. The prompt may open only when
        // the player's side is next, even if the AI plays that side.
        Tap(ui.exitButton);
        WaitFor<PromptPopup>();
        Assert.Equal(scene.userPlayer, scene.currentPlayer);
    }

    [Fact]
    public void WhoStartsTheAiAfterATapOnTheExitIsNotAsked()
    {
        Open("Footman:30", "Zombie:60");
        Tap(ui.defenseButton);
        Assert.True(HeadlessHost.RunUntil(() => scene.currentPlayer == scene.cpuPlayer));
        Tap(ui.exitButton);
        // Starting the AI after the tap drops the remembered wish to leave. In the test above the
        // order is reversed, and there the question comes.
        scene.SetAiBattle(true);
        // Both waits are needed: the player's side has to begin a turn and finish it, as that is
        // when a remembered tap would have opened the prompt.
        Assert.True(HeadlessHost.RunUntil(() => scene.currentPlayer == scene.userPlayer));
        Assert.True(HeadlessHost.RunUntil(() => scene.currentPlayer == scene.cpuPlayer));
        Assert.Equal(0, PopupBase.popupsCount);
    }

    [Fact]
    public void SpeedAndHealthBarTogglesWorkInTheEnemysTurn()
    {
        Open("Footman:30", "Zombie:60");
        Tap(ui.defenseButton);
        Assert.True(HeadlessHost.RunUntil(() => scene.currentPlayer != scene.userPlayer));
        Tap(ui.speedButton);
        Tap(ui.eyeButton);
        // Proves that the turn didn't change during the taps. Otherwise the test would say nothing
        // about the enemy's turn.
        Assert.NotEqual(scene.userPlayer, scene.currentPlayer);
        // The mode is also written to the preferences, as 1 when active.
        Assert.Equal((true, 1), (ui.speedButton.isSelected, Preferences.GetInt(BattleScene.SpeedModeActiveKey)));
        WaitForTurn();
        Run(2);
        Assert.All(scene.aliveCreatures, stack => Assert.Equal(1, stack.indication!.healthBar!.opacity!.opacity));
    }

    /// <summary>A press outside the field shows all health bars. The turn may end before the release.</summary>
    [Fact]
    public void HealthBarsAreHiddenAfterAPressThatOutlastsTheTurn()
    {
        Open("Guardian:30", "Guardian:30");
        var outside = new Vector2(Screen.width / 2f, Screen.height - 60);
        // The finger stays down until TouchUp is called with the same number, 1.
        InputFeed.TouchDown(1, outside);
        Run(3);
        Assert.All(scene.aliveCreatures, stack => Assert.Equal(1, stack.indication!.healthBar!.opacity!.opacity));
        // Ends the player's turn while the finger is still down, so that the release comes when
        // the state that saw the press may no longer be listening.
        scene.SetAiBattle(true);
        Run(3);
        InputFeed.TouchUp(1, outside);
        RunSeconds(1);
        scene.SetAiBattle(false);
        WaitForTurn();
        Run(3);
        Assert.All(scene.aliveCreatures, stack => Assert.Equal(0, stack.indication!.healthBar!.opacity!.opacity));
    }

    [Fact]
    public void TheAiPlaysUntilThePlayerTakesOver()
    {
        Open("Guardian:30", "Guardian:30");
        Player.current.level = 10;
        Tap(ui.aiBattleButton);
        // Here the button asks before it starts the AI. In the tests that set the round to 9 it
        // starts without a question.
        Tap(WaitFor<PromptPopup>().yesButton);
        Assert.True(HeadlessHost.RunUntil(() => scene.currentRound == 3));
        Assert.Equal(("1", "Stop"), (ui.autobattleCounter.text, ui.autobattleLabel.text));
        Tap(ui.aiBattleButton);
        WaitForTurn();
        Assert.False(scene.aiBattleActivated);
    }

    /// <summary>
    /// The lich can't hurt skeletons, and the dragon's breath can't hurt flying creatures: neither can hurt its own kind.
    /// </summary>
    [Theory]
    [InlineData("Leach:2")]
    [InlineData("DragonEmerald:2")]
    public void AnEndlessBattleCanBeLeft(string army)
    {
        Open(army, army);
        scene.SetAiBattle(true);
        // Twelve rounds without a winner show that the AI keeps ending its turns when no attack
        // can do damage. This takes long, hence the higher limit.
        Assert.True(HeadlessHost.RunUntil(() => scene.currentRound == 12, 20_000));
        // The player takes control back first, so that the exit is tapped in his own turn.
        Tap(ui.aiBattleButton);
        WaitForTurn();
        Tap(ui.exitButton);
        Tap(WaitFor<PromptPopup>().yesButton);
        WaitFor<BattleEndPopup>();
    }

    [Theory]
    [InlineData(1792, 1000, false)]
    [InlineData(1800, 1000, true)]
    public void OnWideScreensSomeButtonsMoveToAColumn(int width, int height, bool isWide)
    {
        Open();
        // The limit lies between the two cases: 1792 / 1000 = 1.792 is still narrow, and 1800 /
        // 1000 = 1.8 is already wide.
        scene.uiCamera!.aspect = (float)width / height;
        ui.Configure(scene);
        Assert.Equal(isWide, ui.exitButton.transform.localPosition == new Vector3(0, 39, -1));
    }

    [Fact]
    public void TheButtonsMoveWhenTheWindowIsResized()
    {
        Open();
        Transform[] parts = [ui.eyeButton.transform, ui.exitButton.transform, ui.clip3, ui.heroEnemyButton.transform];
        var narrow = PlacesAt(1.5f);
        Assert.All(PlacesAt(2.2f).Zip(narrow), places => Assert.NotEqual(places.First, places.Second));
        // This must be checked before the next call of PlacesAt, while the aspect is still 2.2 and
        // the button belongs to the column.
        Assert.Equal(ui.middleRightButtons.transform, ui.exitButton.transform.parent);
        Assert.Equal(narrow, PlacesAt(1.5f));

        // Sets only the aspect and runs three frames. Configure is not called, so the HUD has to
        // notice the change by itself. World positions are returned, because a part can get
        // another parent.
        Vector3[] PlacesAt(float aspect)
        {
            scene.uiCamera!.aspect = aspect;
            Run(3);
            return [.. parts.Select(part => part.position)];
        }
    }

    /// <summary>The opponent of a duel may be set before or after the HUD is initialized.</summary>
    [Theory]
    [InlineData(false, 168 + 85 + 65)]
    [InlineData(true, 168 + 85 + 148)]
    public void TheDuelPanelIsShownOnTheEnemysSide(bool showRunes, float ratingX)
    {
        Open();
        Player.current.cache.vars.raw = new JObject { ["showEnemyRunes"] = showRunes };
        ui.ConfigureDuelUI(PlayerLocation.Left);
        // Without runes the rating stands at 168 + 85 + 65 = 318, with runes at 401: it makes room
        // for the mana icon, 83 units further on.
        Assert.Equal(ratingX, ui.duelEnemyIconRating.transform.localPosition.X);
        Assert.Equal(showRunes, ui.duelEnemyIconMana.gameObject.activeSelf);
    }

    [Fact]
    public void SoundsAreReleasedWithTheScene()
    {
        Open();
        // Without this check, a battle that loads no sounds at all would pass the test too.
        Assert.NotEqual(0, QvSoundManager.current.loadedClips);
        // Registers an empty scene, so that no new sounds are loaded and the count can fall to
        // zero.
        Scenes.Replace("next", static () => { });
        Scenes.Load("next");
        Run(2);
        Assert.Equal(0, QvSoundManager.current.loadedClips);
    }
}
