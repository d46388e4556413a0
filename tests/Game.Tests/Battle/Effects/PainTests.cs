namespace Hexbanner.Tests;

/// <summary>Effects that deal damage.</summary>
public class PainTests : EffectTest
{
    /// <summary>The hit points after each turn: the stack has 100, and each burn is cast by 5 creatures.</summary>
    [Fact]
    public void OnlyTheStrongestBurnOfAGroupDealsDamage()
    {
        static BurnEffect Burn(int damage, int turns) => new()
        {
            groupId = "Fire",
            turns = turns,
            damage = new() { minValue = damage, maxValue = damage, type = ActionDamageType.Raw },
        };
        var effect = Apply(Burn(1, 2), count: 5)!;
        Assert.Same(effect, Apply(Burn(4, 1), count: 5));
        var left = new List<int>();
        for (; effect.isActive; GrowOlder(effect))
        {
            effect.OnBeforeNewTurn(null);
            left.Add(stack.totalHitPoints);
        }
        Assert.Equal([80, 75], left);
    }

    /// <summary>The attacker stands next to the stack, or two tiles away, and has 100 hit points.</summary>
    [Theory]
    [InlineData(2, true, 7, 96)]
    [InlineData(2, true, 1, 99)]
    [InlineData(2, false, 7, 100)]
    [InlineData(3, true, 7, 100)]
    public void ABackfireShieldDamagesMeleeAttackers(int x, bool touches, int damage, int expected)
    {
        Apply(new BackfireEffect { backfireFactor = 0.5f });
        Apply(new BackfireEffect { backfireFactor = 0.1f });
        var attacker = Kind(x, 1, theirs);
        ActionBase action = touches
            ? new GameObject("Blow").AddComponent<ActionMelee>()
            : new GameObject("Shot").AddComponent<ActionRanged>();
        stack.effects[0].OnDamageTaken(attacker, action, damage, false, null);
        Assert.Equal(expected, attacker.totalHitPoints);
    }
}
