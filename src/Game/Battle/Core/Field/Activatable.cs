using System.Collections;

namespace Hexbanner;

/// <summary>An object that does something when a stack reaches it.</summary>
public abstract partial class Activatable : Placeable
{
    /// <summary>Names the texts of the help popup; without it the object has no help button.</summary>
    public string helpId = "";

    // The picture in the help popup: a sprite, or else the clip of a creature.
    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";
    public string creatureSwf = "";
    public string assetName = "";
    public InfoPopup? popupPrototype;
    public Vector2 imageOffset;

    public QvButtonBase? helpButton;

    /// <summary>The other camp has laid it unseen.</summary>
    public bool isSecret { get; set; }

    public override bool isPassable => false;

    public override bool stopMovement(CreatureStack stack) => stack.creature.moveType == MoveType.Walk;

    /// <summary>The player is shown the tile as a target.</summary>
    public virtual bool markAsTarget => true;

    /// <summary>What the object does to the stack: done at once (null), or a routine.</summary>
    public virtual IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator) => null;

    protected override void WhenCreated() => imageOffset = new Vector2(0, -13);

    /// <summary>
    /// Plays an animation on the stack and has the object act at its event, or at the end when there is none.
    /// </summary>
    protected static IEnumerator ActWithAnimation(
        AnimationBase? template, string actEvent, AnimationSequence animationSequence, CreatureStack? activator,
        Action act)
    {
        var hasActed = false;
        var animation = AnimationBase.GetAnimation(template);
        animationSequence.Play(animation, activator, activator != null ? activator.tile : null);
        while (animation != null && !animation.isFinished)
        {
            if (!hasActed && actEvent != "" && animation.currentEvent == actEvent)
            {
                hasActed = true;
                act();
            }
            yield return null;
        }
        if (!hasActed)
            act();
    }
}
