/*
 * Checks effects that alter a hit at its different stages: the range of damage, the final number,
 * the type of damage, and whether the hit lands. The tests call the hooks of the effects directly,
 * with a melee and a ranged action as input. Several hooks depend on scene.retaliation, so tests
 * set it halfway and compare the results before and after.
 */
namespace Hexbanner.Tests;

/// <summary>How effects change the damage of a hit.</summary>
public class DamageEffectTests : EffectTest
{
    private readonly ActionMelee blow;
    private readonly ActionRanged shot;

    /// <summary>
    /// xUnit creates the class anew for each case, so changes a test makes to these actions do not
    /// reach the next one.
    /// </summary>
    public DamageEffectTests()
    {
        blow = new GameObject("Blow").AddComponent<ActionMelee>();
        shot = new GameObject("Shot").AddComponent<ActionRanged>();
    }

    /// <summary>
    /// Passes one value through the effects in the order of the list, so each works on the result
    /// of the one before.
    /// </summary>
    private int Deal(int value, ActionBase? action)
    {
        foreach (var effect in stack.effects)
            effect.AffectDealtDamageValue(action, null, false, ActionDamageType.Physical, ref value);
        return value;
    }

    /// <summary>
    /// Mirrors Deal for the receiving side; a null action stands for damage without a blow or shot.
    /// </summary>
    private int Take(int value, ActionBase? action)
    {
        foreach (var effect in stack.effects)
            effect.AffectTakenDamageValue(null, action, false, ActionDamageType.Physical, ref value);
        return value;
    }

    [Theory]
    [InlineData(10, 20, 0f, 10)]
    [InlineData(10, 20, 0.5f, 15)]
    [InlineData(10, 20, 1f, 20)]
    [InlineData(10, 10, 0.7f, 10)]
    public void ConcentrationRaisesTheMinimumDamage(int minimum, int maximum, float factor, int expected)
    {
        Apply(new ConcentrationFactorEffect { factor = factor });
        // The weaker application must add nothing: factors 0.5 and 0.25 give 10 + 0.5 × (20 - 10)
        // = 15.
        Apply(new ConcentrationFactorEffect { factor = factor / 2 });
        var damage = new DamageInput { minValue = minimum, maxValue = maximum };
        stack.effects[0].AffectDealtDamage(null, null, ref damage);
        Assert.Equal((expected, maximum), (damage.minValue, damage.maxValue));
    }

    [Theory]
    [InlineData(0.25f, 1.25)]
    [InlineData(-2f, 0)]
    public void MultipleCursesCountOnce(float factor, double expected)
    {
        Apply(new CurseEffect { factor = factor });
        // The same curse twice gives 1.25 and not 1.5. A factor of -2 would lead to -1, which is
        // raised to 0.
        Apply(new CurseEffect { factor = factor });
        // Must start at one, because the default of zero would hide the change.
        var damage = new DamageInput { damageFactor = Fix64.One };
        stack.effects[0].AffectTakenDamage(null, null, ref damage);
        Assert.Equal(expected, (double)damage.damageFactor);
    }

    [Fact]
    public void AProximityEffectIncreasesAShootersRetaliation()
    {
        Apply(new AttackProximityEffect { bonus = 1.1f });
        shot.proximityDamageFactor = 0.5f;
        Assert.Equal(40, Deal(40, shot));
        stack.creature.defaultAction = shot;
        scene.retaliation = shot;
        // While the shooter retaliates, its proximity factor is cancelled and the bonus applied:
        // 40 / 0.5 × 1.1 = 88. A melee retaliation below stays at 40.
        Assert.Equal(88, Deal(40, shot));
        stack.creature.defaultAction = blow;
        scene.retaliation = blow;
        Assert.Equal(40, Deal(40, blow));
    }

    [Fact]
    public void RageSpellsChangeDealtAndTakenRetaliationDamage()
    {
        Apply(new SpellRageFuriosityEffect { factor = 0.1f });
        Apply(new SpellRageTranceEffect { factor = 0.25f });
        // Outside a retaliation only the damage taken from a shot changes: 40 × (1 - 0.25) = 30.
        Assert.Equal((100, 40, 30, 40), (Deal(100, blow), Take(40, blow), Take(40, shot), Take(40, null)));
        scene.retaliation = blow;
        // During one, the dealt damage grows by 1 - 0.1, so 100 becomes 190, and the blow taken is
        // now reduced like the shot.
        Assert.Equal((190, 30), (Deal(100, blow), Take(40, blow)));
    }

    [Fact]
    public void TheDamageTypeIsSwappedOnceAndRestored()
    {
        stack.creature.defaultAction = blow;
        blow.damage.type = ActionDamageType.Physical;
        var effect = Apply(new DamageTypeEffect())!;
        // A second swap would turn the type back to physical, so further applications must leave
        // it alone.
        Apply(new DamageTypeEffect());
        Assert.Equal(ActionDamageType.Magical, blow.damage.type);
        var cookies = new List<CreatureStackEffectCookie>();
        effect.FillCookies(cookies);
        // One application is still left, so the original type returns only with the removal of the
        // second.
        effect.RemoveCookie(cookies[0]);
        Assert.Equal(ActionDamageType.Magical, blow.damage.type);
        effect.RemoveCookie(cookies[1]);
        Assert.Equal(ActionDamageType.Physical, blow.damage.type);
    }

    /// <summary>M for a miss, A for a hit. The rolls must take exactly the given random numbers.</summary>
    [Theory]
    [InlineData("0.3 0.8", "0.79", "M")]
    [InlineData("0.3 0.8", "0.8", "A")]
    [InlineData("1", "", "M")]
    [InlineData("0", "", "A")]
    public void BlindnessTakesNoRandomNumberForCertainOutcomes(string chances, string draws, string expected)
    {
        // Only the highest chance counts, with a single draw: against 0.8, a draw of 0.79 misses
        // and 0.8 hits.
        foreach (var chance in chances.Split(' '))
            Apply(new VeilEffect { missChance = float.Parse(chance) });
        // Chances of 1 and 0 come with an empty list, since their outcome needs no draw.
        scene.random = new FixedRandom(draws.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(float.Parse));
        var state = new ActionState();
        stack.effects[0].BeforeSendAction(blow, stack, ref state);
        Assert.Equal(expected, $"{state.result}"[..1]);
    }

    [Fact]
    public void EvasionOnlyWorksAgainstEnemies()
    {
        // With a probability of 1 no luck is involved, and only the attacker's side decides.
        Apply(new EvasionEffect { evasionProbability = 1 });
        ActionState fromEnemy = new(), fromFriend = new();
        stack.effects[0].BeforeReceiveAction(Stack(2, 1, theirs), blow, ref fromEnemy, null);
        stack.effects[0].BeforeReceiveAction(Stack(2, 2, ours), blow, ref fromFriend, null);
        Assert.Equal((ActionResult.Evasion, ActionResult.Apply), (fromEnemy.result, fromFriend.result));
    }
}
