/*
 * Tests the general machinery of spells: the order of their steps, target filters, levels, costs
 * and random targets. Make builds a spell together with its steps on one object. Step and Probe
 * are steps that write each call to a list given by the test, so the test can compare what the
 * spell called and in which order.
 */
namespace Hexbanner.Tests;

public class SpellTests : EffectTest
{
    private sealed class Step : SpellApplicatorBase
    {
        public int place;
        /// <summary>
        /// The steps of a test share one list, which puts their calls into a single sequence.
        /// </summary>
        public List<string> calls = [];
        public ActionFilterTargetReason answer = ActionFilterTargetReason.None;

        public override int order => place;
        public override void PreApply(FieldTile? tile) => calls.Add($"roll {place}");
        public override void Apply(FieldTile? tile) => calls.Add($"{place}");
        public override ActionFilterTargetReason CanAffect(FieldTile? tile) => answer;
    }

    private static T Make<T>(Action<T>? set = null, params Component[] steps) where T : Spell, new()
    {
        var body = new GameObject("Fire.Test");
        // Inactive until the steps are attached and the spell is configured, so that nothing
        // becomes active on a half-built object.
        body.SetActive(false);
        foreach (var step in steps)
            body.Add(step);
        var spell = body.AddComponent<T>(made => set?.Invoke(made));
        body.SetActive(true);
        return spell;
    }

    [Fact]
    public void AllStepsOfASpellRollBeforeTheFirstOneIsApplied()
    {
        List<string> calls = [];
        // The places are deliberately out of order: the sorted result can't come from the order in
        // which the components were added.
        var steps = new[] { 1, -1, 0 }.Select(place => new Step { place = place, calls = calls }).ToArray<Component>();
        var spell = Make<CompositeTargetedSpell>(null, steps);
        spell.Apply(stack.tile);
        Assert.Equal("roll -1, roll 0, roll 1, -1, 0, 1", string.Join(", ", calls));
        ((Step)steps[0]).answer = ActionFilterTargetReason.Immunity;
        // One refusing step doesn't block the target while others accept it; only
        // needAllWorkedApplicators makes its answer count.
        Assert.Equal(ActionFilterTargetReason.None, spell.FilterTarget(stack.tile));
        spell.needAllWorkedApplicators = true;
        Assert.Equal(ActionFilterTargetReason.Immunity, spell.FilterTarget(stack.tile));
    }

    /// <summary>
    /// The level is the last index whose threshold has been reached: with 0, 5 and 15, 14 slices
    /// give 1 and 99 give 2.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 0)]
    [InlineData(5, 1)]
    [InlineData(14, 1)]
    [InlineData(99, 2)]
    public void CollectedSlicesDetermineTheSpellLevel(int slices, int expected) =>
        Assert.Equal(expected, Make<DummySpell>(made => made.levels = [0, 5, 15]).GetLevelSpell(slices));

    [Fact]
    public void EachCastRaisesTheCost()
    {
        var spell = Make<DummySpell>(made => (made.baseCost, made.overheat) = (3, 2));
        List<int> costs = [];
        for (var cast = 0; cast < 3; cast++)
        {
            // Read before Consume, which adds the overheat of 2 for the next cast.
            costs.Add(spell.runeCost);
            Assert.False(spell.Consume());
        }
        Assert.Equal([3, 5, 7], costs);
    }

    /// <summary>The value that a spell gives its effect, at levels inside and outside of its table.</summary>
    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(1, 0.2f)]
    [InlineData(7, 0.2f)]
    public void TheSpellLevelSetsTheStrengthOfEffects(int level, float expected)
    {
        AttackEffect attack = new();
        // The configurator must only touch the effect it is made for, so the curse keeps its 9.
        // Level 7 is beyond the table and takes the last entry, 0.2.
        ActionEffect fits = new() { effect = attack }, other = new() { effect = new CurseEffect { factor = 9 } };
        var configurator = new SpellAttackEffectConfigurator { levels = [0.1f, 0.2f] };
        configurator.Configure(level, ours, ref fits);
        configurator.Configure(level, ours, ref other);
        Assert.Equal((expected, 9), (attack.bonus, ((CurseEffect)other.effect!).factor));
    }

    [Fact]
    public void RandomTargetsAreChosenOneByOne()
    {
        var enemies = new[] { Kind(2, 1, theirs), Kind(3, 1, theirs), Kind(2, 2, theirs), Kind(3, 2, theirs) };
        // Different initiatives, from 9 down to 6, fix the order of the candidates, so that a
        // drawn index means a known enemy.
        for (var i = 0; i < enemies.Length; i++)
            enemies[i].creature.attributes.initiative = 9 - i;
        List<string> calls = [];
        var spell = Make<CompositeRandomTargetedSpell>(
            made => (made.targetSide, made.maxTargets) = (ActionTargetSide.Enemy, 2), new Probe { calls = calls });
        spell.SetPlayer(ours);
        // The random numbers remove the second of four targets, then the first of three.
        scene.random = new FixedRandom([1, 0]);
        spell.StartCoroutine(spell.Logic(null));
        Assert.Equal(new[] { enemies[2], enemies[3] }.Select(one => $"{one.tile.index}"), calls);
    }

    private sealed class Probe : SpellApplicatorBase
    {
        public List<string> calls = [];

        public override void Apply(FieldTile? tile) => calls.Add($"{tile!.index}");
    }
}
