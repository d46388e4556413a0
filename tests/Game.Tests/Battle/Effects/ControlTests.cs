/*
 * Checks effects that take a stack over or stun it, and what happens when they end. The change of
 * side is read from stack.player after the attributes are computed, and GrowOlder lets an effect's
 * time pass.
 */
namespace Hexbanner.Tests;

public class ControlTests : EffectTest
{
    [Fact]
    public void AControlledStackReturnsToItsSide()
    {
        var effect = Apply(new ControlEffect { _className = "ThiefKingControl" }, side: theirs)!;
        stack.GetEffectiveAttributes();
        Assert.Same(theirs, stack.player);
        GrowOlder(effect);
        Assert.Same(ours, stack.player);
    }

    /// <summary>Some creatures recompute their effects whenever a stack changes sides.</summary>
    [Theory]
    [InlineData("Footman")]
    [InlineData("Archdemon")]
    public void TheLastOfTwoControlEffectsIsActive(string className)
    {
        stack.creature.metadata.className = className;
        // A third side tells the two controllers apart from each other and from the owner.
        var third = new GameObject("Third").AddComponent<BattlePlayerBase>(made => made.side = PlayerSide.EnemyAlly);
        var first = Apply(new ControlEffect { _className = "A" }, side: theirs)!;
        var last = Apply(new ControlEffect { _className = "B" }, side: third)!;
        stack.GetEffectiveAttributes();
        Assert.Same(third, stack.player);
        // The later control ends first, so the stack falls to the earlier one, which still runs,
        // and not to its owner.
        GrowOlder(last);
        stack.GetEffectiveAttributes();
        Assert.Same(theirs, stack.player);
        GrowOlder(first);
        Assert.Same(ours, stack.player);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 3)]
    public void DamageMayEndAStun(bool awakes, int expected)
    {
        var effect = Apply(new StunEffect { turns = 3, awakeOnDamage = awakes })!;
        // Damage shortens a stun of three turns to one but does not end it at once, as the loop
        // still counts one turn.
        effect.OnDamageTaken(null, null, 1, false, null);
        var turns = 0;
        for (; effect.isActive; turns++)
            GrowOlder(effect);
        Assert.Equal(expected, turns);
    }
}
