/*
 * Checks how passive abilities change damage, attributes, evasion and immunity by calling the
 * hooks of their effects directly, without playing a battle. A test puts abilities on the shared
 * stack with Give, which adds an effect for each to the stack's list, then calls hooks in the
 * order it needs and compares the numbers. Hooks don't carry out the event they report, so a test
 * sets the creature count or the victim itself. xUnit constructs the class again for each case, so
 * no ability or count carries over.
 */
namespace Hexbanner.Tests;

/// <summary>Passive abilities of a stack of 10 creatures with defences 10 and 20, initiative 5 and speed 4.</summary>
public class FeatureTests : EffectTest
{
    private readonly ActionMelee blow;
    private readonly ActionRanged shot;

    public FeatureTests()
    {
        // No damage is set on either action, so the numbers in the tests come only from the values
        // passed to the hooks.
        blow = new GameObject("Blow").AddComponent<ActionMelee>();
        shot = new GameObject("Shot").AddComponent<ActionRanged>();
    }

    /// <summary>
    /// Evaluated at each use, so Give has to run first: with an empty list the index throws.
    /// </summary>
    private CreatureStackEffect passive => stack.effects[0];

    /// <summary>A passive ability, its target, and the resulting damage factor and damage of a hit of 100.</summary>
    private static readonly Dictionary<string, (Action<FeatureTests>, Action<CreatureMetadata>, string)> hits = new()
    {
        ["beasts"] = (test => test.Give<BeastsPunisherFeature>(test.stack), kind => kind.className = "Bat", "1.5 100"),
        ["no beast"] = (test => test.Give<BeastsPunisherFeature>(test.stack), kind => kind.className = "Peon", "1 100"),
        ["stones"] = (test => test.Give<StonePunisherFeature>(test.stack), kind => kind.className = "Golem", "1.5 100"),
        ["mages"] =
            (test => test.Give<MagePunisherFeature>(test.stack), kind => kind.profession = CreatureProfession.Mage, "1.2 100"),
        ["undead"] =
            (test => test.Give<UndeadPunisherFeature>(test.stack), kind => kind.faction = CreatureFaction.Undead, "1.2 100"),
        ["weak"] = (test => test.Give<OffenseWeakEnemiesFeature>(test.stack), kind => kind.level = 1, "1 120"),
        ["not weak"] = (test => test.Give<OffenseWeakEnemiesFeature>(test.stack), kind => kind.level = 2, "1 100"),
        ["near"] = (test => test.Give<DeadShootFeature>(test.stack), _ => { }, "1 125"),
    };

    /// <summary>
    /// xUnit gets plain strings, which it can list as separate cases; the delegates stay in the
    /// table and are looked up by name.
    /// </summary>
    public static TheoryData<string> hitNames => new(hits.Keys);

    [Theory, MemberData(nameof(hitNames))]
    public void SomeFeaturesIncreaseDamageAgainstCertainTargets(string name)
    {
        var (give, kind, expected) = hits[name];
        give(this);
        var target = Kind(3, 1, theirs, kind);
        // The factor starts at 1, so the result shows the multiplier of the ability itself.
        var damage = new DamageInput { damageFactor = Fix64.One };
        passive.AffectDealtDamage(blow, target, ref damage);
        // A hit without a target must neither throw nor change the factor: after both calls
        // "beasts" still has 1.5.
        passive.AffectDealtDamage(blow, null, ref damage);
        var value = 100;
        // Abilities act at one of two places. "mages" raises the factor to 1.2 and leaves the 100,
        // while "near" leaves the factor at 1 and turns 100 into 125.
        passive.AffectDealtDamageValue(blow, target, false, ActionDamageType.Physical, ref value);
        Assert.Equal(expected, $"{damage.damageFactor} {value}");
    }

    /// <summary>
    /// Skeletons take less damage from distant physical shots; the shooter is on the given tile of the stack's row.
    /// </summary>
    [Theory]
    [InlineData(3, ActionDamageType.Physical, 10, 7)]
    [InlineData(3, ActionDamageType.Physical, 1, 1)]
    [InlineData(3, ActionDamageType.Magical, 10, 10)]
    [InlineData(2, ActionDamageType.Physical, 10, 10)]
    public void SkeletonsTakeLessRangedDamage(int x, ActionDamageType type, int value, int expected)
    {
        Give<SkeletonResistanceFeature>(stack);
        // The stack is on 1,1, so a shooter on 3,1 is distant and one on 2,1 is a neighbour. A
        // distant shot of 10 drops to 7, but a shot of 1 stays 1 and isn't reduced to nothing.
        passive.AffectTakenDamageValue(Kind(x, 1, theirs), shot, false, type, ref value);
        Assert.Equal(expected, value);
    }

    /// <summary>
    /// Of 10 creatures, 6 are still more than half and keep both bonuses, with initiative going
    /// from 5 to 7. Exactly 5 already end them.
    /// </summary>
    [Theory]
    [InlineData(6, "damage 1.25, initiative 7")]
    [InlineData(5, "")]
    public void ABonusForFullStacksEndsAtHalfStrength(int left, string expected)
    {
        Give<DamageFeature>(stack);
        Give<InitiativeFeature>(stack);
        stack.count = left;
        passive.OnDamageTaken(null, null, 1, false, null);
        Assert.Equal(expected, Changes(stack));
    }

    [Fact]
    public void TheBonusForLossesStaysAfterHealing()
    {
        // With 4 of 10 left, the two abilities together reach a factor of 1.6. Back at 10
        // creatures 1.3 remains, so half of the bonus outlasts the healing.
        Give<BattleMadnessFeature>(stack);
        Give<BattleResolveFeature>(stack, made => made.maxFactor = 0.5f);
        // The effect is notified of a hit before the stack loses creatures, so the losses count from the next hit on.
        foreach (var (left, expected) in new[] { (10, ""), (4, "damage 1.6"), (10, "damage 1.3") })
        {
            stack.count = left;
            foreach (var effect in stack.effects)
                effect.OnDamageTaken(null, null, 1, false, null);
            Assert.Equal(expected, Changes(stack));
        }
    }

    [Fact]
    public void FuryIncreasesWithEveryHitUpToItsLimit()
    {
        Give<BattleFuryFeature>(stack);
        var dealt = new List<int>();
        for (var hit = 0; hit < 7; hit++)
        {
            // Each hit starts again from 100, so the results show the collected bonus alone. It is
            // applied before the hit is reported, hence the first hit has none; the sixth reaches
            // 125 and the seventh shows that it stops there.
            var value = 100;
            passive.AffectDealtDamageValue(blow, stack, false, ActionDamageType.Physical, ref value);
            passive.OnDamageDealt(blow, stack, value, false, null);
            dealt.Add(value);
        }
        Assert.Equal([100, 105, 110, 115, 120, 125, 125], dealt);
    }

    [Fact]
    public void EnemyDeathsIncreaseDamageAndInitiative()
    {
        // Two deaths feed each bonus: enemy and stone bring the damage factor to 1.06, enemy and
        // phantom the initiative from 5 to 7. The friend's death adds nothing.
        Give<DamageFeatureArchdemon>(stack);
        Give<MalevolentFeature>(stack);
        CreatureStack friend = Kind(2, 1, ours), enemy = Kind(3, 1, theirs), phantom = Kind(2, 2, theirs);
        var stone = Kind(3, 2, theirs, kind => kind.className = "CyclopsStone");
        // Set after creation, as the flag belongs to the stack and the callback of Kind only
        // reaches the metadata.
        phantom.isPhantom = true;
        foreach (var victim in new[] { friend, enemy, stone, phantom })
            foreach (var effect in stack.effects)
                effect.OnGlobalDeath(victim, null, null, null);
        // The stone's death only counts for the archdemon's bonus, the phantom's only for the malevolent one.
        Assert.Equal("damage 1.06, initiative 7", Changes(stack));
    }

    /// <summary>
    /// N begins a turn of the stack, each other character is a hit: E is evaded, "." isn't. The rolls must take exactly the
    /// given random numbers.
    /// </summary>
    [Theory]
    [InlineData("EN.E", "0.1 0.1")]
    [InlineData("E..", "0.1")]
    [InlineData(".E.", "0.9 0.1")]
    [InlineData("EN.N.", "0.1 0.9")]
    public void EvasionNeverSucceedsTwiceInARow(string expected, string draws)
    {
        Give<EvasionFeature>(stack);
        var enemy = Kind(3, 1, theirs);
        // FixedRandom throws when a roll finds no number left. In "EN.E" the first hit takes 0.1
        // and is evaded, the hit after the new turn must not roll at all, and the last one takes
        // the second 0.1.
        scene.random = new FixedRandom(draws.Split(' ').Select(float.Parse));
        var happened = "";
        // The expected string is also the script: N is copied to the result, any other character
        // is replaced by what the hit really did.
        foreach (var step in expected)
        {
            if (step == 'N')
                passive.OnBeforeNewTurn(null);
            // A new state for each step, so that an earlier evasion can't be read as the result of
            // a later hit.
            var state = new ActionState();
            if (step != 'N')
                passive.BeforeReceiveAction(enemy, shot, ref state, null);
            happened += step == 'N' ? 'N' : state.result == ActionResult.Evasion ? 'E' : '.';
        }
        Assert.Equal(expected, happened);
    }

    [Fact]
    public void ImmunityPreventsTheListedEffects()
    {
        Give<ImmunityFeature>(stack, made => made.immunityList = "Soaring");
        Assert.Null(Apply(new FreezeEffect { _className = "IceImmobilize" }));
        var freeze = new FreezeEffect { _className = "Freeze" };
        // A refused effect must stay refused when it is wrapped in a builder with a level
        // condition.
        Assert.Null(Apply(new LevelConditionalEffectBuilder { maxLevel = 5, effect = freeze }));
        // The same builder class with another name gets through, so the nulls above come from the
        // immunity and not from the way the effect is applied.
        Assert.NotNull(Apply(new FreezeEffect { _className = "Roots" }));
    }
}
