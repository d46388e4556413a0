namespace Hexbanner;

/// <summary>Puts one random effect of several on a stack.</summary>
public class ActionRandomEffect : TargetedCreatureAction
{
    /// <summary>The chances of success are the weights of the random choice; the chosen effect never fails.</summary>
    public ActionEffect[]? items;

    private int _currentItem;

    public override void StartAction(FieldTile? target)
    {
        _currentItem = items?.PickByWeight() ?? -1;
        base.StartAction(target);
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is { } stack && _currentItem >= 0)
            Affect(stack, items![_currentItem]);
    }

    /// <summary>Applies the chosen effect to the stack.</summary>
    protected virtual void Affect(CreatureStack stack, ActionEffect item) =>
        item.ApplyUnconditionally(player, stack, casterCount, animationSequence);
}
