namespace Hexbanner;

/// <summary>
/// Deals its damage and its effects at different moments of the animation: the damage at the first, the effects at
/// all others.
/// </summary>
public sealed class ActionBuffAndDamage : ActionBuff
{
    /// <summary>Every moment brings both.</summary>
    public bool effectFirst;

    /// <summary>The moments of this use that have passed.</summary>
    private int _order;

    protected override int applyCount => 2;

    public override void StartAction(FieldTile? target)
    {
        _order = 0;
        base.StartAction(target);
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        var bringsBoth = !allowMultipleApply || effectFirst;
        if (bringsBoth || _order == 0)
            Hit(stack, damage, Fix64.One);
        if (bringsBoth || _order > 0)
            AddEffects(stack);
        _order++;
    }
}
