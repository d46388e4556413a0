/*
 * Applies groups of effect builders to a stack and compares the resulting attribute changes,
 * written as text, with a table of expected values. The table is keyed by a sentence for each
 * rule; xUnit receives the sentences and the test looks up the builders. After the comparison the
 * effects are removed one by one and no change may remain, so each row also checks that its
 * effects can be undone.
 */
namespace Hexbanner.Tests;

/// <summary>The effect of several applications on a stack with defences 10 and 20, initiative 5 and speed 4.</summary>
public class AttributeEffectTests : EffectTest
{
    /// <summary>
    /// The text names only attributes that differ from their base, with their final values; it is
    /// empty if none do. For one groupId, 1 + 0.3 - 0.1 gives damage 1.2. Defence is rounded after
    /// adding: 10 + 20.3 + 20.3 = 50.6 becomes 50. The golem's factor gives 10 × 1.55 = 15.5, so
    /// 15, and 20 × 1.55 = 31. With two defence factors the first builder's type is used for both,
    /// so physical gets 1.5 × 1.5 = 2.25 and magical nothing. Speed stops at 1, while defence and
    /// damage stop at 0.
    /// </summary>
    private static readonly Dictionary<string, (CreatureStackEffectBuilder[] Applied, string Expected)> cases = new()
    {
        ["bonuses without a name add up"] =
            ([new AttackEffect { bonus = 0.2f }, new AttackEffect { bonus = 0.3f }], "damage 1.5"),
        ["of one name the best bonus and the worst penalty count"] =
        (
            [
                new AttackEffect { groupId = "A", bonus = 0.2f }, new AttackEffect { groupId = "A", bonus = 0.3f },
                new AttackEffect { groupId = "A", bonus = -0.1f },
            ],
            "damage 1.2"),
        ["penalties never make damage negative"] =
            ([new AttackEffect { bonus = -0.7f }, new AttackEffect { bonus = -0.5f }], "damage 0"),
        ["defence is rounded down after all is added"] =
        (
            [
                new DefenseEffect { physicalDefenseBuff = 20.3f, magicalDefenseBuff = 0 },
                new DefenseEffect { physicalDefenseBuff = 20.3f, magicalDefenseBuff = 0 },
            ],
            "physical 50"),
        ["points of defence"] =
        (
            [
                new DefensePercentEffect { physicalDefenseBuff = 5 },
                new DefensePercentEffect { physicalDefenseBuff = 3, magicalDefenseBuff = 2 },
            ],
            "physical 18, magical 22"),
        ["the stance of defence counts once"] =
            ([new StandardDefenseEffect(), new StandardDefenseEffect()], "physical 30, magical 40"),
        ["the first builder says which defence is multiplied"] =
        (
            [
                new DefenseFactorEffect { type = Defense.Physical, factor = 1.5f },
                new DefenseFactorEffect { type = Defense.Magical, factor = 1.5f },
            ],
            "physical factor 2.25"),
        ["a golem's skin"] = ([new GolemDefenseEffect { factor = 1.55f, speedPenalty = 2 }], "physical 15, magical 31, speed 2"),
        ["a golem still moves"] = ([new GolemDefenseEffect { speedPenalty = 9 }], "speed 1"),
        ["bonuses of initiative add up"] = (Thrice(new InitiativeEffect { initiativeBonus = 2 }), "initiative 11"),
        ["a penalty of initiative counts once"] = (Thrice(new InitiativeEffect { initiativeBonus = -2 }), "initiative 3"),
        ["inspiration"] = (Thrice(new InspirationEffect { initiativeIncrease = 1 }), "initiative 8"),
        ["a slowed stack still moves"] = ([new SpeedEffect { bonus = -10 }], "speed 1"),
        ["fear"] = (Thrice(new FearEffect { initiativeDecrease = 1, damageDecrease = 0.1f }), "damage 0.7, initiative 2"),
        ["rage without a name adds up"] =
            ([new BerserkEffect { bonus = 0.2f }, new BerserkEffect { bonus = 0.3f }], "damage 1.5, berserk 1"),
        ["rage of one name counts once"] =
        (
            [
                new BerserkEffect { _className = "R", bonus = 0.2f }, new BerserkEffect { _className = "R", bonus = 0.3f },
            ],
            "damage 1.2, berserk 1"),
        ["plain stuns join"] = (Thrice(new StunEffect()), "skipTurn 1"),
        ["stuns of another name pile up"] = (Thrice(new StunEffect { _className = "CannoneerStun" }), "skipTurn 3"),
        ["lost turns pile up"] = (Thrice(new SkipTurnEffect()), "skipTurn 3"),
        ["silence and charm are two"] =
        (
            [new SilenceEffect(), new SilenceEffect { _className = "Hush" }, new SilenceNonDispellEffect()],
            "silence 2"),
        ["a burst"] =
        (
            [new BurstEffect { speedBonus = 1, damageBonus = 0.3f, defenceBonus = 0.5f }, new BurstEffect { speedBonus = -2 }],
            "damage 1.3, physical 15, magical 30, speed 5"),
        ["a burst bares the stack, but not beyond nothing"] =
            ([new BurstEffect { defenceBonus = -1.5f }], "physical 0, magical 0"),
        ["bursts that balance leave the defence alone"] =
            ([new BurstEffect { defenceBonus = 0.5f }, new BurstEffect { defenceBonus = -0.5f }], ""),
        ["a bottle quickens"] = ([new GoblinBottleEffect(), new GoblinBottleEffect()], "speed 6"),
    };

    /// <summary>
    /// Hands over only the keys, because xUnit can serialise and display strings, unlike the
    /// builders.
    /// </summary>
    public static TheoryData<string> names => new(cases.Keys);

    /// <summary>
    /// Repeats one instance, so the three applications share their identity and the kind of effect
    /// decides whether they add up. An initiative bonus of 2 gives 5 + 3 × 2 = 11, but a penalty of
    /// 2 gives 5 - 2 = 3.
    /// </summary>
    private static CreatureStackEffectBuilder[] Thrice(CreatureStackEffectBuilder builder) => [builder, builder, builder];

    [Theory, MemberData(nameof(names))]
    public void TimedEffectsChangeAttributes(string name)
    {
        var (applied, expected) = cases[name];
        // A refused application returns null; without this check a missing effect could pass for
        // one that changes nothing.
        foreach (var builder in applied)
            Assert.NotNull(Apply(builder));
        Assert.Equal(expected, Changes(stack));
        // The copy is needed because removal changes the list during the loop. Comparing by
        // identity takes out one effect at a time, even if others are of the same kind.
        foreach (var effect in stack.effects.ToArray())
            scene.RemoveEffectsForce(stack, one => one == effect);
        Assert.Equal("", Changes(stack));
    }

    [Fact]
    public void FloatingCreaturesCannotBeFrozen()
    {
        var ice = new FreezeEffect();
        // The freeze shows up twice, as a flag of the effect itself and as a count among the
        // attributes of the stack.
        Assert.Equal(CreatureStackEffectFlags.CantMove, Apply(ice)!.flags);
        Assert.Equal("cantMove 1", Changes(stack));
        var bird = Stack(2, 1, ours);
        // The bird has its feature before the ice arrives, and the refusal shows as null from
        // Apply. The same builder worked on the other stack, so the feature makes the difference.
        Give<SoaringFeature>(bird);
        Assert.Null(Apply(ice, bird));
    }
}
