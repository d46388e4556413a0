/*
 * Redirects the owner and target that a wrapped animation receives. Each of the three setters
 * passes on only what its own argument or the battle scene can supply, so a source is served by
 * the setter that knows it, and the others skip it. PassOwner and PassTarget then hand the values
 * to the loaded animation, and also turn or place it.
 */
namespace Hexbanner;

/// <summary>The stack used as owner or target of an animation.</summary>
public enum CreatureStackAnimationConfigureSource { None, Owner, Target, CurrentStack, Extra1, Extra2 }

/// <summary>Plays an animation with another owner and target than those of the action.</summary>
public sealed class CreatureStackConfigureAnimation : StackPlacer
{
    public CreatureStackAnimationConfigureSource ownerSource = CreatureStackAnimationConfigureSource.Owner;
    public CreatureStackAnimationConfigureSource targetSource = CreatureStackAnimationConfigureSource.Target;

    public override void SetOwner(CreatureStack? owner)
    {
        if (ownerSource == CreatureStackAnimationConfigureSource.None)
            PassOwner(null);
        else if (ownerSource == CreatureStackAnimationConfigureSource.CurrentStack)
            PassOwner(BattleScene.current.currentStack);
        else if (ownerSource == CreatureStackAnimationConfigureSource.Owner)
            PassOwner(owner);
        // The owner is known only here, so a target taken from it is passed now; SetTarget has no
        // branch for this source.
        if (targetSource == CreatureStackAnimationConfigureSource.Owner)
            PassTarget(Utilities.AsFieldTile(owner));
    }

    public override void SetTarget(FieldTile? target)
    {
        if (targetSource == CreatureStackAnimationConfigureSource.None)
            PassTarget(null);
        else if (targetSource == CreatureStackAnimationConfigureSource.CurrentStack)
            PassTarget(Utilities.AsFieldTile(BattleScene.current.currentStack));
        else if (targetSource == CreatureStackAnimationConfigureSource.Target)
            PassTarget(target);
        // The reverse case: the owner is the stack of the target tile, so it is passed once the
        // target arrives, not in SetOwner.
        if (ownerSource == CreatureStackAnimationConfigureSource.Target)
            PassOwner(Utilities.AsCreatureStack(target));
    }

    public override void SetAnimationSequence(AnimationSequence sequence)
    {
        // Extras come from the sequence. For other sources ExtraOf gives null, the pattern fails,
        // and what the setters passed stays in place.
        if (ExtraOf(ownerSource) is { } owner)
            PassOwner(Utilities.AsCreatureStack(sequence.GetExtra(owner)));
        if (ExtraOf(targetSource) is { } target)
            PassTarget(Utilities.AsFieldTile(sequence.GetExtra(target)));
        // Comes last, so that the loaded animation already has its extra owner and target when it
        // receives the sequence.
        base.SetAnimationSequence(sequence);
    }

    private static ActionExtraParameter? ExtraOf(CreatureStackAnimationConfigureSource source) => source switch
    {
        CreatureStackAnimationConfigureSource.Extra1 => ActionExtraParameter.Extra1,
        CreatureStackAnimationConfigureSource.Extra2 => ActionExtraParameter.Extra2,
        _ => null,
    };
}
