namespace Hexbanner;

public enum CreatureStackAnimationOrientation { None, AsOwner, AsTarget }

/// <summary>
/// Places an animation, such as a splash or a glow, at a stack or tile: at its height and depth, and optionally facing like the
/// stack. Subclasses define which stack and tile.
/// </summary>
public abstract class StackPlacer : AnimationBase
{
    /// <summary>An object of the scene, or a template that is instantiated for each use.</summary>
    public AnimationBase animation;

    public CreatureStackAnimationLocation location;
    public CreatureStackAnimationOrientation orientation;

    /// <summary>The animation keeps its own z coordinate, and <see cref="zOffset"/> is ignored.</summary>
    public bool preserveZ;
    public float zOffset;

    private AnimationBase? _loadedAnimation;

    /// <summary>The scale defined by the template, from which every mirroring starts.</summary>
    private Vector3? _loadedAnimationScale;

    public AnimationBase loadedAnimation =>
        _loadedAnimation != null ? _loadedAnimation : _loadedAnimation = GetAnimation(animation)!;

    /// <summary>Many effects destroy themselves at their end.</summary>
    private bool isGone => _loadedAnimation is not null && _loadedAnimation == null;

    public override bool isFinished => isGone || loadedAnimation.isFinished;
    public override string? currentEvent => isGone ? null : loadedAnimation.currentEvent;

    public override void SetAnimationSequence(AnimationSequence sequence) =>
        loadedAnimation.SetAnimationSequence(sequence);

    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        if (!isGone)
            loadedAnimation.ReleaseAnimationSequence(sequence);
    }

    public override void Play() => loadedAnimation.Play();

    public override void Stop()
    {
        if (!isGone)
            loadedAnimation.Stop();
    }

    protected void PassOwner(CreatureStack? stack)
    {
        loadedAnimation.SetOwner(stack);
        if (orientation == CreatureStackAnimationOrientation.AsOwner && stack != null)
            Mirror(stack.creature.isLookingLeft);
    }

    protected void PassTarget(FieldTile? tile)
    {
        loadedAnimation.SetTarget(tile);
        if (tile == null)
            return;
        var standing = tile.creature != null ? tile.creature.creature : null;
        Place(tile, standing);
        if (orientation == CreatureStackAnimationOrientation.AsTarget && standing != null)
            FaceAsTarget(standing);
    }

    /// <summary>Effects are drawn facing left, so this is the direction of a target that faces left.</summary>
    protected virtual void FaceAsTarget(Creature creature) => Mirror(!creature.isLookingLeft);

    private void Place(FieldTile tile, Creature? standing)
    {
        var place = (standing != null ? standing.transform : tile.transform).position;
        var depth = standing != null ? place.Z : tile.field.GetZForY(place.Y);
        if (location == CreatureStackAnimationLocation.Top && standing != null)
            place.Y += standing.visualHeight;
        place.Z = preserveZ ? loadedAnimation.transform.position.Z : depth + zOffset;
        loadedAnimation.transform.position = place;
    }

    protected void Mirror(bool isMirrored)
    {
        var own = _loadedAnimationScale ??= loadedAnimation.transform.localScale;
        loadedAnimation.transform.localScale = isMirrored ? own with { X = -own.X } : own;
    }
}

/// <summary>Plays an animation on the target with the action's owner.</summary>
public sealed class CreatureStackAnimation : StackPlacer
{
    /// <summary>Set when the parent of the animation may be mirrored itself.</summary>
    public bool scaleWithTarget;

    public override void SetOwner(CreatureStack? owner)
    {
        base.SetOwner(owner);
        PassOwner(owner);
    }

    public override void SetTarget(FieldTile? target)
    {
        base.SetTarget(target);
        PassTarget(target);
    }

    protected override void FaceAsTarget(Creature creature)
    {
        if (!scaleWithTarget)
        {
            base.FaceAsTarget(creature);
            return;
        }
        Mirror(false);
        var isMirrored = loadedAnimation.transform.lossyScale.X < 0;
        Mirror(isMirrored != creature.isLookingLeft);
    }
}

/// <summary>Plays an animation on the acting stack.</summary>
public sealed class CurrentCreatureStackAnimation : StackPlacer
{
    public override void SetOwner(CreatureStack? owner) => PassOwner(BattleScene.current.currentStack);

    public override void SetTarget(FieldTile? target)
    {
        if (BattleScene.current.currentStack is { } current && current != null)
            PassTarget(current.tile);
    }
}
