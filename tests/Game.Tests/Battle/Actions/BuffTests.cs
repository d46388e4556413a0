/*
 * Tests the actions that put effects on stacks: what each does to a target, which targets it
 * refuses, and how the mass actions choose and hit theirs. The theory data are static, but an
 * action needs the field of a running test, so Make and MakeMass return functions that the test
 * calls with itself. FixedRandom supplies the random numbers in the order of their use, so an
 * action that draws more, fewer or in another order shifts the later ones. Use or Ask then runs
 * the action and returns a string to compare.
 */
namespace Hexbanner.Tests;

/// <summary>The acting stack is on 0,1. All stacks are 10 creatures with 10 hit points each.</summary>
public class BuffTests : ActionTest
{
    /// <summary>
    /// The percentage is the chance to fail: with 50, a draw of 0.5 still succeeds and 0.6 fails.
    /// With 0 no number is drawn.
    /// </summary>
    private static ActionEffect Roll(CreatureStackEffectBuilder? effect, int failurePercent = 0) =>
        new() { effect = effect, failurePercent = failurePercent };

    /// <summary>
    /// Makes a new builder on every call. The name ends up as the id of the effect, which is what
    /// EffectsOf lists.
    /// </summary>
    private static T Effect<T>(string name) where T : CreatureStackEffectBuilder, new() =>
        new GameObject(name).AddComponent<T>(made => made._className = name);

    private static AttackEffect first => Effect<AttackEffect>("First");
    private static AttackEffect second => Effect<AttackEffect>("Second");

    private static string EffectsOf(CreatureStack stack) => string.Join(' ', stack.effects.Select(effect => effect.id));

    /// <summary>
    /// Ten creatures dealing 2 each make -20. A change that ends in 0 tells the test that a hit
    /// draws a number for its damage, and one is put in front of the draws; a new case has to fit
    /// this, as -2 and -99 do for damage without a draw. A quarter of 10 hit points is 2.5, cut to
    /// 2, and the large damage stops at 99 of 100.
    /// </summary>
    public static TheoryData<string, Func<BuffTests, ActionBuff>, float[], string, string> buffs => new()
    {
        { "both effects, one rolled", Make<ActionBuff>(2), [0.5f], "2,1 -20", "First Second" },
        { "a failed roll", Make<ActionBuff>(2), [0.6f], "2,1 -20", "First" },
        { "the dead take none, but the roll is made", Make<ActionBuff>(10), [0.5f], "2,1 -100", "" },
        { "nothing but a dispel", Make<ActionBuffAndDispel>(2), [], "", "" },
        {
            "a quarter of a creature's blood", Make<ActionBuffBackfire>(2, made => made.hpDamageFactor = 0.25f), [0.5f],
            "2,1 -2", "Second First"
        },
        { "never its life", Make<ActionBuffBackfire>(2, made => made.damagePerUnit = 30), [0.5f], "2,1 -99", "Second First" },
        { "only what can be resisted", Make<ActionBuffCalypsoHypnosis>(2), [0.5f], "2,1 -20", "Second" },
        { "only the first", Make<ActionBuffObliviate>(2), [], "2,1 -20", "First" },
        { "the many", Make<ActionBuffHuntsman>(2, made => made.effects = [Roll(second), Roll(first)]), [], "", "Second First" },
        { "hurt, then the many", Make<ActionBuffDemon>(2, made => made.effects = [Roll(second)]), [], "2,1 -20", "Second" },
        { "not favoured", Make<ActionBuffTargetBonus>(2), [], "", "First" },
        {
            "favoured", Make<ActionBuffTargetBonus>(2, made => made.targetTypes = [CreatureMetadata.Find("Footman")!]), [0.5f],
            "", "Second"
        },
        { "the top creature is healed", Make<ActionBuffHealOneStack>(0), [0.5f], "2,1 +3", "First Second" },
    };

    private static Func<BuffTests, ActionBuff> Make<T>(int damage, Action<T>? set = null) where T : ActionBuff, new() =>
        test => test.Give<T>("0,1", made =>
        {
            (made.targetType, made.damage) = (ActionTargetType.AnyCreature, Damage(damage));
            (made.effect, made.effect2) = (first, Roll(second, 50));
            // Runs after the defaults, so a case can replace the target, damage or effects set
            // above.
            set?.Invoke(made);
        });

    [Theory, MemberData(nameof(buffs))]
    public void EachBuffActionHasItsSpecificEffect(
        string kind, Func<BuffTests, ActionBuff> make, float[] draws, string changes, string effects)
    {
        var action = make(this);
        PutEnemies("2,1");
        var victim = At("2,1").creature!;
        // Wounds the top creature, so that there are 3 points to heal. Use takes its snapshot of
        // the hit points only afterwards.
        if (action is ActionBuffHealOneStack)
            victim.hitPoints = 7;
        // Gives the dispel something to remove; otherwise the empty list of effects would prove
        // nothing.
        if (action is ActionBuffAndDispel)
            Enchant<AttackEffect>(victim);
        // A hit takes one random number for its damage.
        scene.random = new FixedRandom(changes.EndsWith('0') ? [0, .. draws] : draws);
        // The kind is in both tuples to name the case in a failure. Use has to stand before
        // EffectsOf, as a tuple is evaluated from left to right.
        Assert.Equal((kind, changes, effects), (kind, Use(action, "2,1"), EffectsOf(victim)));
    }

    /// <summary>The animation fires its event three times. Each applies the damage, the effect, or both, as configured.</summary>
    [Theory]
    [InlineData(false, false, "2,1 -20", 1)]
    [InlineData(true, false, "2,1 -20", 2)]
    [InlineData(true, true, "2,1 -60", 3)]
    public void DamageAndEffectsAreAppliedAtDifferentAnimationEvents(bool allowMultipleApply, bool effectFirst, string changes, int times)
    {
        // One hit is 10 * 2 = 20. In the second case one event deals it and the other two add the
        // effect; in the third, each of the three events does both, which makes 60.
        var action = Give<ActionBuffAndDamage>("0,1", made =>
        {
            made.damage = Damage(2);
            made.effect = first;
            made.effectFirst = effectFirst;
            made.allowMultipleApply = allowMultipleApply;
            made.actionAnimationEvent = "hit";
            made.actionAnimation = Clip.Make("hit", "hit", "hit");
        });
        PutEnemies("2,1");
        Assert.Equal(changes, Use(action, "2,1"));
        var cookies = new List<CreatureStackEffectCookie>();
        // Repeated use adds to the one effect on the stack, so its cookies count the applications.
        At("2,1").creature!.effects[0].FillCookies(cookies);
        Assert.Equal(times, cookies.Count);
    }

    /// <summary>
    /// Ask only checks the target, so the damage can be 0. The first two cases of
    /// ActionBuffObliviate each raise one limit and leave the other at its default, which then
    /// refuses the stack; with both set it is chosen.
    /// </summary>
    public static TheoryData<string, Func<BuffTests, ActionBuff>, string> refusals => new()
    {
        { "in the air", Make<ActionBuff>(0, made => made.canApplySoaring = false), "explained" },
        { "in reach of all others", Make<ActionBuff>(0), "chosen" },
        { "of another people", Make<ActionBuffDemon>(0, made => made.faction = CreatureFaction.Undead), "unmarked" },
        { "none of those", Make<ActionBuffHuntsman>(0), "unmarked" },
        { "one of those", Make<ActionBuffHuntsman>(0, made => made.availableCreatures = ["Footman"]), "chosen" },
        { "of a higher level", Make<ActionBuffObliviate>(0, made => made.maxLeadership = 9), "explained" },
        { "too many", Make<ActionBuffObliviate>(0, made => made.maxLevel = 9), "explained" },
        { "few enough", Make<ActionBuffObliviate>(0, made => (made.maxLevel, made.maxLeadership) = (9, 1)), "chosen" },
        { "awake", Make<ActionBuffDriadSleep>(0), "chosen" },
        { "whom nothing reaches", Make<ActionBuffDriadSleep>(0, made => made.effect = Closed()), "marked" },
        {
            "of a lower level",
            Make<ActionBuffHypnosis>(0, made =>
            {
                made.minLevel = 2;
                made.maxLevel = 9;
                made.leadership = 9;
            }), "explained"
        },
        { "free to be pulled", Make<ActionBuffHypnosis>(0, made => (made.maxLevel, made.leadership) = (9, 9)), "chosen" },
    };

    /// <summary>
    /// Only the inner effect is set. With its other settings at their defaults, the builder is
    /// expected to reach no target here.
    /// </summary>
    private static LevelConditionalEffectBuilder Closed() =>
        new GameObject("Closed").AddComponent<LevelConditionalEffectBuilder>(made => made.effect = first);

    [Theory, MemberData(nameof(refusals))]
    public void InvalidTargetsAreRefusedWithTheirReason(string kind, Func<BuffTests, ActionBuff> make, string answer)
    {
        var action = make(this);
        PutEnemies("2,1");
        // The target soars in every case, so "in reach of all others" also shows that soaring is
        // allowed unless an action forbids it.
        At("2,1").creature!.creature.attributes.AddFlag(CreatureAttributes.Soaring);
        At("2,1").creature!.SetAttributesDirty();
        Assert.Equal((kind, answer), (kind, Ask(action, At("2,1"))));
    }

    /// <summary>
    /// The action is used on a friendly tile, the owner's own, and hits the enemies. Ten creatures
    /// dealing 1 each make 10, which kills one creature of a stack.
    /// </summary>
    private static Func<BuffTests, ActionBuffMass> MakeMass<T>(Action<T>? set = null) where T : ActionBuffMass, new() =>
        test => test.Give<T>("0,1", made =>
        {
            made.targetType = ActionTargetType.Ally;
            made.targetSide = ActionTargetSide.Enemy;
            made.damage = Damage(1);
            set?.Invoke(made);
        });

    /// <summary>
    /// Enemies are on 2,1 3,1 4,1 and 2,2; the last has the highest initiative, and all but 3,1 are of level 1. The numbers are
    /// the random numbers for the choice of targets; the hits take further ones.
    /// </summary>
    public static TheoryData<string, Func<BuffTests, ActionBuffMass>, float[], string> masses => new()
    {
        { "all", MakeMass<ActionBuffAll>(), [0, 0, 0, 0], "2,1 -10; 3,1 -10; 4,1 -10; 2,2 -10" },
        // The owner is hit first and loses a creature, which reduces the damage of the other hits.
        { "friends", MakeMass<ActionBuffAll>(made => made.targetSide = ActionTargetSide.Ally), [0, 0], "0,1 -10; 0,0 -9" },
        {
            "nobody of the kind",
            MakeMass<ActionBuffAll>(made => made.targetTypes = [CreatureMetadata.Find("Wulf")!]), [], "unavailable"
        },
        // Sorted by initiative: 2,2 4,1 3,1 2,1. The random numbers remove first 4,1, then 2,2, then 2,1.
        { "one of four", MakeMass<ActionBuffRandom>(), [1, 0, 1, 0], "3,1 -10" },
        {
            "enough for all", MakeMass<ActionBuffRandom>(made => made.maxTargets = 4), [0, 0, 0, 0],
            "2,1 -10; 3,1 -10; 4,1 -10; 2,2 -10"
        },
        { "no effect, no victim", MakeMass<ActionBuffRandomArchdemon>(), [], "unavailable" },
        {
            "whom the effect can reach",
            MakeMass<ActionBuffRandomArchdemon>(made => (made.effects, made.maxTargets) = ([Roll(first)], 4)), [0, 0, 0, 0],
            "2,1 -10; 3,1 -10; 4,1 -10; 2,2 -10"
        },
        { "one, and the first young one", MakeMass<ActionBuffRandomWulfLeader>(), [1, 0, 0, 0], "2,1 -10; 3,1 -10" },
        { "the first itself is young", MakeMass<ActionBuffRandomWulfLeader>(), [0, 0, 0, 0], "2,1 -10; 4,1 -10" },
    };

    [Theory, MemberData(nameof(masses))]
    public void RandomTargetsAreChosenAndHitInOrder(
        string kind, Func<BuffTests, ActionBuffMass> make, float[] draws, string changes)
    {
        var action = make(this);
        PutFriends("0,0");
        PutEnemies("2,1 3,1 4,1 2,2");
        // The place in the list becomes the initiative: 0 for the owner, 1 for 0,0, and 2 to 5 for
        // the enemies in the order they were placed.
        for (var i = 0; i < scene.aliveCreatures.Count; i++)
        {
            scene.aliveCreatures[i].creature.attributes.initiative = i;
            scene.aliveCreatures[i].SetAttributesDirty();
        }
        // Level 2 rules 3,1 out as the young one in the last two cases: the second victim is 2,1,
        // or 4,1 where 2,1 has been taken already.
        At("3,1").creature!.creature.metadata.level = 2;
        scene.random = new FixedRandom(draws);
        // Use lists changes in the order of the scene's stacks, not of the hits. Only a smaller
        // loss, such as the 9 in "friends", shows who was hit later.
        Assert.Equal((kind, changes), (kind, action.IsAvailable() ? Use(action, "0,1") : "unavailable"));
    }

    /// <summary>The weights are 100, 50 and 0. The chosen effect is then rolled again with its own chance.</summary>
    [Theory]
    [InlineData(100, null, "First")]
    [InlineData(101, 0.4f, "Second")]
    [InlineData(149, 0.6f, "")]
    public void ARandomEffectIsChosenByWeight(int drawn, float? roll, string effect)
    {
        // A weight is 100 less the failure percentage. A draw of 100 still falls to the first
        // effect, while 101 and 149 lie in the 50 of the second, which then needs a roll of its
        // own.
        var action = Give<ActionBuffRandomTargetsAndEffects>("0,1", made =>
        {
            made.targetType = ActionTargetType.Ally;
            made.targetSide = ActionTargetSide.Enemy;
            made.minLevel = 1;
            made.maxLevel = 1;
            made.items = [Roll(first), Roll(second, 50), Roll(first, 100)];
        });
        PutEnemies("2,1");
        scene.random = new FixedRandom(roll is { } number ? [drawn, number] : [drawn]);
        Use(action, "0,1");
        Assert.Equal(effect, EffectsOf(At("2,1").creature!));
    }

    [Fact]
    public void TargetsAreHitInOrderWhateverTheirAnimations()
    {
        var action = MakeMass<ActionBuffAll>()(this);
        PutEnemies("2,1 3,1");
        var run = new MultiTargetRun(action, [At("2,1"), At("3,1")], null, "");
        // Index 1 has to wait while 0 is open; applying 0 then catches up on 1.
        run.TryApplyIndex(1);
        Assert.Equal([false, false], run.applied);
        run.TryApplyIndex(0);
        Assert.Equal([true, true], run.applied);
    }

    /// <summary>
    /// The target is pulled from 4,1 towards 0,1, and is only hit if it arrives. Other stacks may block the path.
    /// </summary>
    [Theory]
    [InlineData(0, "", "4,1")]
    [InlineData(2, "", "2,1")]
    [InlineData(3, "", "1,1 -20")]
    [InlineData(5, "", "1,1 -20")]
    [InlineData(1, "3,1", "4,2")]
    [InlineData(5, "0,0 1,0 1,1 1,2", "4,1")]
    public void APulledTargetArrivesAndIsHit(int steps, string others, string arrival)
    {
        // 2 steps end at 2,1, too far for a hit; 3 or 5 end at 1,1 beside the owner, who deals 10
        // * 2. With 3,1 taken, one step leads to 4,2 instead, and with the tiles around the owner
        // taken the target stays where it is.
        var action = Give<ActionBuffHypnosis>("0,1", made =>
        {
            (made.steps, made.extraActionDamage) = (steps, Damage(2));
            made.extraAction = made.gameObject.AddComponent<ActionMelee>();
        });
        PutEnemies("4,1");
        PutFriends(others);
        var victim = At("4,1").creature!;
        // Fast enough to arrive within the 100 frames that Use allows.
        victim.creature.moveSpeed = 10000;
        var changes = Use(action, "4,1");
        // Use returns an empty string when nobody was hurt, so the tile is compared instead.
        Assert.Equal(arrival, changes == "" ? Name(victim.tile) : changes);
    }
}
