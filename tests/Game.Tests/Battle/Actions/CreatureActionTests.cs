/*
 * Checks the rules shared by creature actions: cooldowns and charges, the moment of application,
 * target marks and the random rolls of effects. Make builds a real melee action for the counters,
 * while Sample is a stub that records its hits, so that the logic around Apply can be watched
 * without any damage. Rolls are fed from a FixedRandom, which makes both the outcome and the
 * number of draws part of the expectation.
 */
namespace Hexbanner.Tests;

public class CreatureActionTests : BattleTest
{
    private static ActionMelee Make(int charges = 0, int initialCooldown = 0, int cooldown = 0)
    {
        // The counters are set inside the callback because Initialize, called afterwards, has to
        // find them in place.
        var action = new GameObject("Action").AddComponent<ActionMelee>(made =>
        {
            made.charges = charges;
            made.initialCooldown = initialCooldown;
            made.cooldown = cooldown;
        });
        action.Initialize();
        return action;
    }

    /// <summary>One character per turn: U when the action is available and used, "." otherwise.</summary>
    [Theory]
    [InlineData(0, 0, 0, "UUUUUU")]
    [InlineData(0, 0, 1, "UUUUUU")]
    [InlineData(0, 0, 3, "U..U..")]
    [InlineData(0, 1, 0, "UUUUUU")]
    [InlineData(0, 3, 0, "..UUUU")]
    [InlineData(0, 2, 2, ".U.U.U")]
    [InlineData(1, 0, 3, "U.....")]
    [InlineData(2, 0, 2, "U.U...")]
    public void CooldownsCountTurnsAndChargesCountUses(int charges, int initialCooldown, int cooldown, string expected)
    {
        var action = Make(charges, initialCooldown, cooldown);
        var turns = "";
        while (turns.Length < expected.Length)
        {
            // The turn starts before the check, so a cooldown of 1 is over by the next turn and
            // never blocks. With an initial cooldown of 2 and a cooldown of 2, turn 1 leaves 1
            // (.), turn 2 leaves 0 (U), and the use starts the count again, giving ".U.U.U". Zero
            // charges mean no limit.
            action.NewTurn();
            turns += action.IsAvailable() ? 'U' : '.';
            if (action.IsAvailable())
                action.Consume();
        }
        Assert.Equal(expected, turns);
    }

    [Fact]
    public void ButtonsShowRemainingChargesAndCooldown()
    {
        var action = Make(charges: 2, cooldown: 4);
        Assert.True(action.Consume());
        action.NewTurn();
        // One of two charges is used. The cooldown of 4 has 3 turns left, shown as 3/4 = 0.75, and
        // each turn takes off 1/4 = 0.25.
        Assert.Equal((1, 0.75f, 0.25f), (action.GetChargesLeft(), action.GetCooldown(), action.cooldownDelta));
        Assert.True(action.shouldNotify);
        action.Consume();
        Assert.Equal(0, action.GetChargesLeft());
        // An action without a limit reports -1, which keeps it apart from one that has used up its
        // charges and reports 0.
        Assert.Equal(-1, Make().GetChargesLeft());
    }

    private sealed class Sample : LegacyCreatureAction
    {
        /// <summary>
        /// Handed to the caller through the state in BeforeAction. Tests that leave it at the
        /// enum's default expect the action to be applied.
        /// </summary>
        public ActionResult verdict;
        public List<FieldTile?> hits { get; } = [];

        public override void BeforeAction(FieldTile? target, ref ActionState state) => state.result = verdict;
        public override void Apply(FieldTile? target) => hits.Add(target);

        /// <summary>
        /// Zero steps and no tile: the stub can act from where it stands, so walking never decides
        /// a result.
        /// </summary>
        public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
        {
            from = null;
            return 0;
        }
    }

    [Theory]
    [InlineData(false, "", 1)]
    [InlineData(false, "apply", 1)]
    [InlineData(false, "other,apply,apply", 1)]
    [InlineData(true, "other,apply,apply", 2)]
    [InlineData(true, "other,other", 1)]
    public void AnActionIsAppliedAtTheEventOfItsAnimation(bool allowMultipleApply, string events, int hits)
    {
        var action = new GameObject("Action").AddComponent<Sample>();
        action.allowMultipleApply = allowMultipleApply;
        action.actionAnimationEvent = "apply";
        // Without a clip the action is applied once. With one, repeated events count only if
        // allowMultipleApply is set, and a clip that lacks the event still gives one hit, so the
        // action is not lost.
        if (events != "")
            action.actionAnimation = Clip.Make(events.Split(','));
        Run(1);
        var routine = action.StartCoroutine(action.Logic(Tile(1, 1)));
        Run(5);
        Assert.True(routine.isDone);
        Assert.Equal(Enumerable.Repeat(Tile(1, 1), hits), action.hits);
        Assert.Null(action.animationSequence);
    }

    [Fact]
    public void AMissedActionHasNoEffect()
    {
        var action = new GameObject("Action").AddComponent<Sample>(made => made.verdict = ActionResult.Miss);
        Assert.False(action.TryApply(Tile(1, 1)));
        Assert.Empty(action.hits);
    }

    /// <summary>Without an owner only the type of the tile is checked; the range needs an owner.</summary>
    [Theory]
    [InlineData(ActionTargetType.FreeTile, -1, 0, ActionTargetCheckInfo.Action)]
    [InlineData(ActionTargetType.Enemy, -1, 0, ActionTargetCheckInfo.None)]
    [InlineData(ActionTargetType.Enemy, 3, 2, ActionTargetCheckInfo.Hint)]
    [InlineData(ActionTargetType.Enemy, -1, 2, ActionTargetCheckInfo.None)]
    [InlineData(ActionTargetType.FreeTile, 1, 0, ActionTargetCheckInfo.None)]
    public void EmptyTilesAreTargetsOnlyForActionsThatAllowThem(ActionTargetType type, int range, int rangeMin, ActionTargetCheckInfo expected)
    {
        var action = new GameObject("Action").AddComponent<Sample>();
        action.targetType = type;
        action.range = range;
        action.rangeMin = rangeMin;
        // The tile is two steps away: range 1 is too short, while range 3 with a minimum of 2
        // fits. An empty tile in such a limited range gets a hint for an enemy action; with range
        // -1 it gets none.
        action.SetOwner(Stack(0, 0));
        Assert.Equal(expected, action.MarkTarget(Tile(2, 0), false));
    }

    /// <summary>The random number of the roll, from 0 to 1; null when the roll must not take one.</summary>
    [Theory]
    [InlineData(0, null, true)]
    [InlineData(100, null, false)]
    [InlineData(75, 0.25f, true)]
    [InlineData(75, 0.26f, false)]
    public void CertainOutcomesTakeNoRandomNumber(int failurePercent, float? draw, bool expected)
    {
        scene.random = new FixedRandom(draw is { } number ? [number] : []);
        var effect = new ActionEffect
        {
            effect = new GameObject("Effect").AddComponent<SpeedEffect>(),
            failurePercent = failurePercent,
        };
        // With 75 percent failure the effect applies up to and including a draw of 1 - 0.75 =
        // 0.25.
        Assert.Equal(expected, effect.PreAnimate(Stack(0, 0), null).apply);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(30, 0)]
    [InlineData(31, 1)]
    [InlineData(99, 1)]
    public void WeightedChoiceRoundsInFavourOfTheFirstEntry(int draw, int expected)
    {
        scene.random = new FixedRandom([draw]);
        // The weights are what is left of 100 after the failure percentage, here 30 and 70. The
        // border belongs to the first entry: draws 0 to 30 pick it, 31 to 99 the second.
        ActionEffect[] effects = [new() { failurePercent = 70 }, new() { failurePercent = 30 }];
        Assert.Equal(expected, effects.PickByWeight());
    }
}
