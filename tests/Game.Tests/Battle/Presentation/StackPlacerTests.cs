/*
 * Checks animations that wrap another one and decide where it appears, which way it faces, which
 * stacks it gets and whether it plays. The wrapped DelayAnimation serves as a probe: once the
 * wrapper has its target, the tests read the position, scale, owner and target that the probe has
 * received.
 */
namespace Hexbanner.Tests;

public class StackPlacerTests : PresentationTest
{
    private readonly DelayAnimation wrapped;

    /// <summary>
    /// xUnit creates the class anew for each case, so a scale or target set on the probe doesn't
    /// reach the next one.
    /// </summary>
    public StackPlacerTests() => wrapped = Make<DelayAnimation>(it => it.time = 0.1f);

    /// <summary>
    /// Top adds the visual height of 90 if a stack stands on the tile. Bottom ignores the height,
    /// and on an empty tile there is none to add.
    /// </summary>
    [Theory]
    [InlineData(CreatureStackAnimationLocation.Top, false, 90, -3)]
    [InlineData(CreatureStackAnimationLocation.Bottom, false, 0, -3)]
    [InlineData(CreatureStackAnimationLocation.Top, true, 0, -3)]
    public void AnEffectIsPlacedAtTheHeightAndDepthOfItsTarget(
        CreatureStackAnimationLocation location, bool isEmpty, float up, float nearer)
    {
        if (!isEmpty)
            Seen(2, 1).creature.visualHeight = 90;
        var placer = Make<CreatureStackAnimation>(it =>
        {
            it.animation = wrapped;
            it.location = location;
            it.zOffset = -3;
        });
        placer.SetTarget(Tile(2, 1));
        // The depth follows from the Y of the tile, not from the raised Y of the effect, so that
        // an effect above a head stays in the row of its target.
        var tile = Tile(2, 1).transform.position;
        Assert.Equal(
            new Vector3(tile.X, tile.Y + up, field.GetZForY(tile.Y) + nearer), wrapped.transform.position);
    }

    [Fact]
    public void AnEffectFacesLikeItsTarget()
    {
        var (left, right) = (Seen(1, 1), Seen(3, 1));
        left.creature.Look(true);
        wrapped.transform.localScale = new Vector3(2, 1, 1);
        var placer = Make<CreatureStackAnimation>(it =>
            (it.animation, it.orientation) = (wrapped, CreatureStackAnimationOrientation.AsTarget));
        // The target on the right comes twice in a row: if each call merely flipped the sign, the
        // third value would be 2 instead of -2. The scale of 2 shows that the size is kept.
        var turns = new List<float>();
        foreach (var target in new[] { left, right, right, left })
        {
            placer.SetTarget(target.tile);
            turns.Add(wrapped.transform.localScale.X);
        }
        Assert.Equal([2, -2, -2, 2], turns);
    }

    [Theory]
    [InlineData(CreatureStackAnimationConfigureSource.Target, CreatureStackAnimationConfigureSource.Target, "3,1 3,1")]
    [InlineData(CreatureStackAnimationConfigureSource.Owner, CreatureStackAnimationConfigureSource.Owner, "1,1 1,1")]
    [InlineData(CreatureStackAnimationConfigureSource.None, CreatureStackAnimationConfigureSource.CurrentStack, "- 2,2")]
    [InlineData(CreatureStackAnimationConfigureSource.Extra1, CreatureStackAnimationConfigureSource.Extra2, "2,2 1,1")]
    public void AnEffectCanUseAnotherOwnerAndTarget(
        CreatureStackAnimationConfigureSource owner, CreatureStackAnimationConfigureSource target, string expected)
    {
        var (attacker, victim) = (Stack(1, 1), Stack(3, 1));
        scene.currentStack = Stack(2, 2);
        var placer = Make<CreatureStackConfigureAnimation>(it =>
        {
            it.animation = wrapped;
            it.ownerSource = owner;
            it.targetSource = target;
        });
        // The extras have to be set before Play, which resolves both sources at once: the result
        // is read without a frame in between. Extra1 is the stack at 2,2 and Extra2 the attacker
        // at 1,1, hence "2,2 1,1" in the last case.
        var sequence = AnimationSequence.Acquire();
        sequence.SetExtra(ActionExtraParameter.Extra1, scene.currentStack);
        sequence.SetExtra(ActionExtraParameter.Extra2, attacker);
        sequence.Play(placer, attacker, victim.tile);
        string Name(FieldTile? tile) => tile == null ? "-" : $"{tile.tileX},{tile.tileY}";
        Assert.Equal(expected, $"{Name(wrapped.owner != null ? wrapped.owner.tile : null)} {Name(wrapped.target)}");
        sequence.Release();
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    [InlineData(false, false, false)]
    [InlineData(false, true, true)]
    public void AConditionalEffectPlaysOnlyOnAffectedStacks(bool isThere, bool invert, bool plays)
    {
        var stack = Stack(2, 1);
        var effect = Make<AttackEffect>(it => it._className = "Haste");
        if (isThere)
            scene.AddEffect(effect, null, stack, 1, null);
        var animation = Make<EffectPresentConditionalAnimation>(it =>
        {
            it.animationReference = wrapped;
            it.effect = effect;
            it.invertCondition = invert;
        });
        // Play returns a number as text. The wrapped delay of 0.1 seconds lifts it above 3, while
        // a skipped one leaves it at 3 or below.
        Assert.Equal(plays, int.Parse(Play(animation, null, stack.tile)) > 3);
    }
}
