/*
 * Checks how effects enter and leave a stack's list. Spells go through scene.AddEffect, which may
 * merge or refuse them, while passive effects are added directly or created from features by
 * InitializeCreature. Dispelling, death and resurrection treat the two kinds differently. The last
 * test follows a summoned stack into the tile, army and initiative line.
 */
namespace Hexbanner.Tests;

public class EffectListTests : BattleTest
{
    /// <summary>
    /// Compares builders by reference, so it blocks just the instance it was given and lets others
    /// through with None.
    /// </summary>
    private sealed class Immunity(CreatureStackEffectBuilder against) : CreatureFeatureEffect
    {
        public override ActionFilterTargetReason CheckIncomingEffect(CreatureStackEffectBuilder builder) =>
            builder == against ? ActionFilterTargetReason.Immunity : ActionFilterTargetReason.None;
    }

    /// <summary>
    /// Sets _className in the callback of AddComponent, so the returned builder already carries its
    /// name.
    /// </summary>
    private static T Builder<T>(string name) where T : CreatureStackEffectBuilder, new() =>
        new GameObject(name).AddComponent<T>(made => made._className = name);

    [Fact]
    public void ApplicationsWithTheSameIdAreMerged()
    {
        var stack = Stack(0, 0);
        var slow = Builder<SpeedEffect>("Slow");
        var first = scene.AddEffect(slow, null, stack, 3, null);
        Assert.NotNull(first);
        // The second application joins the existing effect, and so three successful calls leave
        // two effects in the list.
        Assert.Same(first, scene.AddEffect(slow, null, stack, 1, null));
        Assert.NotSame(first, scene.AddEffect(Builder<StunEffect>("Stun"), null, stack, 1, null));
        Assert.Equal(2, stack.effects.Count);
    }

    [Fact]
    public void ImmuneAndDeadStacksGetNoEffects()
    {
        var (stack, dead) = (Stack(0, 0), Stack(1, 0));
        var (stun, slow) = (Builder<StunEffect>("Stun"), Builder<SpeedEffect>("Slow"));
        stack.AddEffectToList(new Immunity(stun));
        dead.Die(null, null, null, null, ActionDamageFlags.None);
        Assert.Null(scene.AddEffect(stun, null, stack, 1, null));
        // The same stack accepts another builder, so the immunity is not a general refusal.
        Assert.NotNull(scene.AddEffect(slow, null, stack, 1, null));
        Assert.Null(scene.AddEffect(slow, null, dead, 1, null));
    }

    [Fact]
    public void ADispelRemovesCastEffectsAndDeathRemovesAll()
    {
        var stack = Stack(0, 0);
        scene.AddEffect(Builder<SpeedEffect>("Slow"), null, stack, 1, null);
        stack.AddEffectToList(new Immunity(Builder<StunEffect>("Stun")));
        // The result tells whether anything was removed: the first call takes the spell, the
        // second finds only the passive effect and returns false.
        Assert.True(scene.RemoveCastedEffects(stack));
        Assert.False(scene.RemoveCastedEffects(stack));
        Assert.Single(stack.effects);
        // A passive effect survives the dispel but can be removed when it is named directly.
        Assert.True(scene.RemoveEffect(stack.effects[0]));
        Assert.Empty(stack.effects);
    }

    [Fact]
    public void ResurrectionRestoresPassiveEffectsButNotSpells()
    {
        var stack = Stack(0, 0, set: creature => creature.gameObject.AddComponent<NonCriticalFeature>());
        // Turns the feature component into an effect, which makes two together with the spell
        // added next.
        scene.InitializeCreature(stack);
        scene.AddEffect(Builder<SpeedEffect>("Slow"), null, stack, 1, null);
        Assert.Equal(2, stack.effects.Count);
        stack.Die(null, null, null, null, ActionDamageFlags.None);
        Assert.Empty(stack.effects);
        stack.Resurrect(1);
        // Death emptied the list, so the single effect found here was created anew from the
        // feature.
        Assert.IsAssignableFrom<CreatureFeatureEffect>(Assert.Single(stack.effects));
    }

    [Fact]
    public void ASummonedStackJoinsTheBattle()
    {
        var side = Side(PlayerSide.Player);
        var template = CreatureMetadata.Find("Skeleton")!.creature;
        scene.initiativeLine.Add(Stack(0, 0, side));
        // A requested count of 0 still yields one creature, with full hit points.
        var summoned = scene.InstantiateCreature(template, side, Tile(1, 0), 0, null, false, false)!;
        Assert.Equal((1, summoned), (summoned.count, Tile(1, 0).creature));
        Assert.Equal(summoned.GetEffectiveAttributes().maxHitPoints, summoned.hitPoints);
        Assert.Contains(summoned, scene.initiativeLine);
        Assert.Contains(summoned, side.aliveArmy);
        // The first summoned stack occupies the tile, so this call returns null and reports an
        // error, which TakeErrors hands over.
        Assert.Null(scene.InstantiateCreature(template, side, Tile(1, 0), 1, null, false, false));
        Assert.Contains("Invalid target tile", TakeErrors());
        // The sixth argument is true here, which keeps the new stack out of the initiative line.
        Assert.DoesNotContain(
            scene.InstantiateCreature(template, side, Tile(2, 0), 5, null, true, false)!, scene.initiativeLine);
    }
}
