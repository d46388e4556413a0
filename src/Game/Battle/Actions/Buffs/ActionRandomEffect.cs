namespace Hexbanner;

/// <summary>Puts one of several effects on a stack.</summary>
public class ActionRandomEffect : TargetedCreatureAction
{
    /// <summary>Their chances of success are their weights; the one that is drawn never fails.</summary>
    public ActionEffect[]? items;

    private int _currentItem;

    public override void StartAction(FieldTile? target)
    {
        _currentItem = items?.DrawByWeight() ?? -1;
        base.StartAction(target);
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is { } stack && _currentItem >= 0)
            Affect(stack, items![_currentItem]);
    }

    /// <summary>Does to the stack what was drawn.</summary>
    protected virtual void Affect(CreatureStack stack, ActionEffect item) =>
        item.ApplyUnconditionally(player, stack, casterCount, animationSequence);
}
