/*
 * Plays the three lessons while the pupil taps the wrong things, goes back, quits or changes the
 * language, and checks that a lesson neither gets stuck nor lets forbidden input through. Begin
 * opens a lesson and follows it up to a given hint, which is then still on the screen. From there
 * the test makes its own taps and usually hands over to PlayHints or PlayUntil, whose TapPlayer
 * follows the hints again. The tests share the current player, scene and list of hints with the
 * base class.
 */
namespace Hexbanner.Tests;

/// <summary>Pupils who don't do what they are told.</summary>
public class TutorialTests : LessonTest
{
    /// <summary>
    /// These are the keys under which Examples.all holds the lessons.
    /// </summary>
    private const string Start = "lesson-start", Spells = "lesson-spells", Special = "lesson-special";

    /// <summary>
    /// Works only while the start lesson is loaded; for the other lessons the cast fails.
    /// </summary>
    private static StartTutorial start => (StartTutorial)scene.tutorial!.logicComponent;

    /// <summary>
    /// The hint is counted from those already seen, so Begin can be called again in the same test.
    /// Afterwards the hand is new and the touch released, which leaves the next tap to the test.
    /// </summary>
    private void Begin(string lesson, int hint)
    {
        Examples.all[lesson]();
        PlayHints(hint);
    }

    [Fact]
    public void ATapThatClosesABubbleHasNoOtherEffect()
    {
        Begin(Start, hint: 3);
        var (before, told) = (start.peasant.stack.tile, bubble!);
        Tap(told);
        RunSeconds(2);
        // The variable still holds the bubble, so it equals null only because the engine has
        // destroyed the object. The next bubble must be one with an arrow.
        Assert.True(told == null && bubble is BattleTutorialMessageArrow);
        Assert.Same(before, start.peasant.stack.tile);
    }

    [Theory]
    [InlineData(Start, 4)]
    [InlineData(Start, 6)]
    [InlineData(Start, 13)]
    [InlineData(Spells, 3)]
    [InlineData(Spells, 5)]
    [InlineData(Spells, 6)]
    [InlineData(Special, 2)]
    [InlineData(Special, 3)]
    public void OnlyTheRequestedInputIsAccepted(string lesson, int hint)
    {
        Begin(lesson, hint);
        // Bubble and state hash are remembered together: a forbidden tap may change neither the
        // hint nor the battle.
        var (arrow, hash) = (bubble!, scene.GetStateHash());
        Component[] others =
        [
            ui.waitButton, ui.defenseButton, ui.rageButton, ui.specialButton[0], ui.aiBattleButton, scene.field.GetTileAtIndex(2, 3)!,
            .. EngineObject.FindObjectsOfType<SpellsCastNewSlot>().Where(slot => slot.spell?.GetCooldownRounds() == 0).Select(slot => slot.button),
        ];
        // Components within 50 of the arrow are left out, since they may be the very thing that
        // the hint asks for.
        foreach (var other in others.Where(other => MathF.Abs(other.transform.position.X - arrow.transform.position.X) > 50))
        {
            Tap(other);
            RunSeconds(0.5f);
        }
        Assert.Equal((arrow, hash), (bubble, scene.GetStateHash()));
        // The lesson must still be playable to its end after the ignored taps, and its bubble has
        // to disappear.
        PlayUntil(() => !scene.tutorial!.isRunning || scene.isOver);
        Assert.True(arrow == null || !arrow.isVisible);
    }

    [Fact]
    public void AnEarlyTapOnTheGhostsOnlyMovesTheStack()
    {
        Begin(Start, hint: 4);
        // The tap comes one hint too early. It may bring the next hint, but the ghosts must keep
        // their full count, so no attack has happened.
        Tap(start.ghost.stack.tile);
        RunSeconds(4);
        Assert.Equal(BattleTutorialLogic.GetMessage("Tutorial.Basics.5"), bubble!.text);
        Assert.Equal(start.ghost.stack.startCount, start.ghost.stack.count);
    }

    [Fact]
    public void WithoutRemainingGhostsTheTutorialTargetsTheArchers()
    {
        Begin(Start, hint: 6);
        // A single ghost is left, so that the stack is gone by the time of the next hint, which
        // must then name another target.
        start.ghost.stack.count = 1;
        PlayHints(1);
        Assert.Contains("archers", hints[^1]);
    }

    [Theory]
    [InlineData(Start, 14)]
    [InlineData(Spells, 6)]
    [InlineData(Special, 3)]
    public void TheBackKeyDoesNotInterruptATutorial(string lesson, int count)
    {
        Examples.all[lesson]();
        // Back is pressed once after every hint, not only after the last, and the battle must
        // still reach its end.
        while (hints.Count < count)
        {
            PlayHints(1);
            PressBack();
        }
        PlayUntil(() => scene.isOver);
    }

    [Theory]
    [InlineData(Start)]
    [InlineData(Spells)]
    [InlineData(Special)]
    public void RandomTapsBetweenHintsStillCompleteTheTutorial(string lesson)
    {
        for (var seed = 1; seed <= 4; seed++)
        {
            World.Reset();
            // World and random numbers start afresh for each seed, so that a failing run can be
            // repeated.
            GlobalRandom.Seed(seed);
            Begin(lesson, hint: 1);
            // Keeps this battle, as scene may be another one by the time the loop ends.
            var (chance, battle) = (new Random(seed), scene);
            for (var deed = 0; deed < 300 && battle.tutorial!.isRunning && !battle.isOver; deed++)
            {
                var tiles = EngineObject.FindObjectsOfType<FieldTile>();
                Component[] buttons = [ui.rageButton, ui.specialButton[0], ui.waitButton, ui.defenseButton, ui.helpButton];
                // 0 picks a button, 1 the bubble if there is one, and the rest a tile. Without a
                // bubble 1 falls through to a tile too.
                Tap(chance.Next(4) switch
                {
                    0 => buttons[chance.Next(buttons.Length)],
                    1 when bubble is { } shown => shown,
                    _ => tiles[chance.Next(tiles.Count)],
                });
                Run(chance.Next(30));
            }
            // A random tap on helpButton may have started the help; it is stopped before the hand
            // follows the lesson again.
            if (!battle.isOver && ui.isHelpRunning)
                ui.StopHelpLogic();
            PlayUntil(() => battle.isOver || !battle.tutorial!.isRunning);
        }
    }

    [Fact]
    public void TheSpellBookIsDisabledUntilTheTutorialHasExplainedIt()
    {
        Begin(Spells, hint: 3);
        Tap(ui.rageButton);
        var book = WaitFor<SpellsCastNewPopup>();
        // At this point the back key must not close the book: two hints later it has to be still
        // open.
        PressBack();
        PlayHints(2);
        Assert.True(book != null && book.isAppeared);
    }

    [Theory]
    [InlineData(Spells, 3, SpellTutorial.Variable)]
    [InlineData(Spells, 6, SpellTutorial.Variable)]
    [InlineData(Special, 2, SpecialTutorial.Variable)]
    public void AnInterruptedTutorialRestartsInTheNextBattle(string lesson, int hint, string variable)
    {
        Begin(lesson, hint);
        PressBack();
        // Here the player confirms that he wants to leave, so the battle ends without the lesson
        // being marked as given, and no bubble may remain.
        Tap(WaitFor<PromptPopup>().yesButton);
        WaitFor<BattleEndPopup>();
        Assert.Equal((false, 0), (IsGiven(variable), BattleTutorialMessage.all.Count));
        PlayUntil(() => IsGiven(variable));
        // The restart makes no last save, so the mark survives only if it was saved when the
        // lesson was completed.
        Restart();
        PlayUntil(() => player.hasContent);
        Assert.True(IsGiven(variable));
    }

    [Fact]
    public void TheArrowPointsOnlyAtTheTargetOfTheSpell()
    {
        Begin(Spells, hint: 6);
        var (target, hint) = (((SpellTutorial)scene.tutorial!.logicComponent).target!, (BattleTutorialMessageArrow)bubble!);
        var distance = hint.tip.position - scene.ToHud(target.transform.position);
        // The tip has to end near the target tile, at most 50 to the side and 45 up or down on the
        // screen.
        Assert.True(MathF.Abs(distance.X) < 50 && MathF.Abs(distance.Y) < 45);
        var arrow = hint.arrow.transform.position;
        // No other stack may be under the arrow. Its picture is taken as 40 to each side of the
        // feet, from 30 below them up to visualHeight; the pattern with var only gives the
        // position a name.
        Assert.DoesNotContain(scene.aliveCreatures, stack => stack.tile != target
            && scene.ToHud(stack.transform.position) is var feet
            && MathF.Abs(feet.X - arrow.X) < 40 && arrow.Y > feet.Y - 30 && arrow.Y < feet.Y + stack.creature.visualHeight);
    }

    [Fact]
    public void ChangingTheLanguageRestartsTheTutorial()
    {
        Begin(Spells, hint: 3);
        Localization.currentLocale = LocalizationLanguage.Russian;
        Loader.LoadLevel("main");
        PlayHints(1);
        // The text is looked up after the change, so the first hint must come again, and in the
        // new language.
        Assert.Equal(BattleTutorialLogic.GetMessage("Tutorial.Spells.1"), hints[^1]);
    }

    [Fact]
    public void TheSpellTutorialProvidesTheRequiredMana()
    {
        Examples.all[Spells]();
        // The player enters with no runes at all, yet his side must have the maximum when the
        // first hint appears.
        player.runes = 0;
        PlayHints(1);
        Assert.Equal(player.GetMaxRunes(), scene.userPlayer!.runes);
    }

    [Fact]
    public void AWaitingTutorialDoesNotHideTheNormalHints()
    {
        Begin(Special, hint: 3);
        Assert.Null(ui.hintPanel.card.hint);
        // Once the lesson counts as given it still runs, but it only waits, so the panel must show
        // normal hints again.
        PlayUntil(() => IsGiven(SpecialTutorial.Variable));
        Run(2);
        Assert.Equal((true, true), (scene.tutorial!.isRunning, ui.hintPanel.card.hint is not null));
    }

    [Fact]
    public void TheOthersActBeforeTheTutorialOfTheShooterBegins()
    {
        Examples.all[Special]();
        PlayUntil(() => BattleScene.current != null && scene.aliveCreatures.Count > 0);
        // Tiles are noted before the first hint; by then at least one stack must have left its
        // own.
        var places = scene.aliveCreatures.ToDictionary(stack => stack, stack => stack.tile);
        PlayHints(1);
        Assert.Contains(places, place => place.Key.tile != place.Value);
    }

    [Fact]
    public void WithoutAValidTargetTheTutorialIsPostponed()
    {
        Examples.all[Special]();
        PlayUntil(() => BattleScene.current != null && scene.aliveCreatures.Count > 0);
        // With a range of 1 no shot finds a target. This must happen before the lesson starts; the
        // battle then ends without a hint, and the lesson stays unmarked, so it is still due.
        foreach (var shot in scene.userPlayer!.GetComponentsInChildren<ActionRanged>())
            shot.range = 1;
        PlayUntil(() => scene.isOver);
        Assert.Equal((0, false), (hints.Count, IsGiven(SpecialTutorial.Variable)));
    }
}
