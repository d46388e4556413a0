/*
 * Checks what is drawn on and above creatures: lasting effects with their fades and poses, short
 * flourishes, attribute indicators and numbers. A factory starts a visual on a stack, and the same
 * factory must be given that visual to stop it. The visual is a child of the creature, so it moves
 * and mirrors with it, and it may also change the creature's clip until it is stopped. The tests
 * step time and look at opacity, clip, position or whether the object is still alive.
 */
namespace Hexbanner.Tests;

public class EffectVisualTests : PresentationTest
{
    [Theory]
    [InlineData("frozen", false, 0)]
    [InlineData("stun", true, 80)]
    public void AnEffectVisualStaysOnTheCreatureUntilItHasFadedOut(string effect, bool onTop, float height)
    {
        var stack = Seen(1, 1);
        stack.creature.visualHeight = 80;
        var factory = Make<EffectVisualFactory>(it =>
            (it.prototype, it.onTop) = (SimpleEffectVisualObject.AroundBody(effect), onTop));
        var visual = (FadingEffectVisualObject)factory.StartVisualization(stack);
        // A visual on top sits at the creature's visual height of 80, any other at its feet, at 0.
        Assert.Equal((stack.creature.transform, height), (visual.transform.parent, visual.transform.localPosition.Y));
        RunSeconds(0.5f);
        Assert.Equal(1, visual.opacityController.opacity);
        factory.StopVisualization(visual, stack);
        RunSeconds(0.1f);
        // Stopping only begins the fade: after 0.1 seconds the visual is half transparent, and
        // after 0.6 it is destroyed.
        Assert.InRange(visual.opacityController.opacity, 0.1f, 0.9f);
        RunSeconds(0.5f);
        Assert.False(EngineObject.IsAlive(visual));
        // A second stop with a visual that is already destroyed must not throw.
        factory.StopVisualization(visual, stack);
    }

    [Fact]
    public void TheIconsOfASleepingCreatureAreNeverMirrored()
    {
        var stack = Seen(1, 1);
        var creature = (CreatureClip)stack.creature;
        creature.SetIdle();
        // Remembered so that the end of the effect can be shown to bring back this very clip.
        var awake = creature.clipController.clip!.asset;
        var factory = Make<EffectVisualFactory>(it => it.prototype = SimpleEffectVisualObject.AroundHead("asleep", 0, "e_unit_idle2"));
        var visual = (EffectVisualObject)factory.StartVisualization(stack);
        creature.Look(true);
        RunSeconds(0.5f);
        Assert.Equal(creature.FindClip("e_unit_idle2"), creature.clipController.clip.asset);
        // The creature is mirrored by now, so the sprite has to cancel its parent's negative scale
        // for the world scale to be positive.
        Assert.True(visual.GetComponentsInChildren<QvSprite>()[0].transform.lossyScale.X > 0);
        factory.StopVisualization(visual, stack);
        RunSeconds(0.5f);
        Assert.Equal(awake, creature.clipController.clip.asset);
    }

    [Theory]
    [InlineData(0, "e_unit_dazed")]
    [InlineData(1, "e_unit_idle2")]
    public void AnEffectsPosePlaysUntilItsEndBeforeAnotherOne(int ending, string left)
    {
        var stack = Seen(1, 1);
        var creature = (CreatureClip)stack.creature;
        creature.SetIdle();
        // Both effects run at once, but the pose of the first one is played and the second one
        // waits.
        var shown = Array.ConvertAll(["e_unit_idle2", "e_unit_dazed"], pose =>
        {
            var factory = Make<EffectVisualFactory>(it => it.prototype = SimpleEffectVisualObject.AroundHead("stun", 0, pose));
            return (factory, visual: factory.StartVisualization(stack));
        });
        RunSeconds(0.5f);
        Assert.Equal(creature.FindClip("e_unit_idle2"), creature.clipController.clip!.asset);
        // Ending effect 0 hands over to the waiting pose, e_unit_dazed. Ending effect 1 removes
        // the waiting pose, and e_unit_idle2 goes on.
        shown[ending].factory.StopVisualization(shown[ending].visual, stack);
        RunSeconds(0.5f);
        Assert.Equal(creature.FindClip(left), creature.clipController.clip.asset);
    }

    [Fact]
    public void AFlourishDestroysItself()
    {
        var sprite = OneShotEffect.Show("dust", default);
        // The dust is still there after 0.3 seconds and gone after 0.7, without anyone stopping
        // it.
        RunSeconds(0.3f);
        Assert.True(EngineObject.IsAlive(sprite));
        RunSeconds(0.4f);
        Assert.False(EngineObject.IsAlive(sprite));
    }

    /// <summary>The next indicator starts when there is room for it, or when the current one was destroyed.</summary>
    [Theory]
    [InlineData(false, 1, 62, 66)]
    [InlineData(false, 2, 30, 34)]
    [InlineData(true, 1, 56, 60)]
    public void AChangedAttributeIsShownAboveItsStack(bool isQuick, float speed, int from, int to)
    {
        var stack = Stack(1, 1);
        void Set(EffectFieldTileIndicatorAnimation it)
        {
            it.effectIndicator = Templates.Load<EffectFieldTileIndicator>("Indicators/Effect")!;
            it.down = true;
            it.type = EffectFieldTileIndicatorType.Speed;
            it.speed = speed;
        }
        var animation = isQuick
            ? Make<EffectFieldTileIndicatorAnimationFinish>(Set)
            : Make<EffectFieldTileIndicatorAnimation>(Set);
        // Doubling the speed halves the wait, from about 64 frames to about 32. The quick kind
        // ends a little earlier, after about 58.
        Assert.InRange(int.Parse(Play(animation, null, stack.tile)), from, to);
    }

    [Theory]
    [InlineData(true, true, 90)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 0)]
    public void NumbersAreShownAboveBodies(bool isSeen, bool useDeadCreatureHeight, float up)
    {
        var stack = Stack(1, 1);
        stack.creature.visualHeight = 90;
        stack.Die(null, null, null, null, ActionDamageFlags.None);
        // Set after the death, so that the case alone decides whether the body can be seen.
        stack.creature.isVisible = isSeen;
        var number = Make<FieldTileIndicator>();
        var animation = Make<FieldTileIndicatorAnimation>(it =>
            (it.indicator, it.useDeadCreatureHeight) = (number, useDeadCreatureHeight));
        animation.SetTarget(stack.tile);
        animation.Play();
        // The number is raised by the full height of 90 only if the body is visible and the option
        // is on. Otherwise it starts at the tile.
        Assert.Equal(up, number.transform.position.Y - stack.tile.transform.position.Y);
    }
}
