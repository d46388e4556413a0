using System.Collections;

namespace Hexbanner;

/// <summary>An object that does something when a stack reaches it.</summary>
public abstract partial class Activatable : Placeable
{
    /// <summary>Key of the texts in the help popup; without it the object has no help button.</summary>
    public string helpId = "";

    // The image in the help popup: a sprite, or else the animation clip of a creature.
    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";
    public string creatureSwf = "";
    public string assetName = "";
    public InfoPopup? popupPrototype;
    public Vector2 imageOffset;

    public QvButtonBase? helpButton;

    /// <summary>The object was laid by the enemy and is invisible to the player.</summary>
    public bool isSecret { get; set; }

    public override bool isPassable => false;

    public override bool stopMovement(CreatureStack stack) => stack.creature.moveType == MoveType.Walk;

    /// <summary>A stack that triggers the object can't act any more in this turn.</summary>
    public virtual bool endsTurn => false;

    /// <summary>The tile is highlighted as a target.</summary>
    public virtual bool markAsTarget => true;

    /// <summary>What the object does to the stack: an immediate effect (returns null), or a coroutine.</summary>
    public virtual IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator) => null;

    protected override void WhenCreated() => imageOffset = new Vector2(0, -13);

    /// <summary>
    /// Plays an animation on the stack. The object acts at the animation's event, or at its end when there is none.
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
