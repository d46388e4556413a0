namespace Hexbanner;

/// <summary>
/// Deals damage and adds effects at different events of the animation: damage at the first event, effects at all later ones.
/// </summary>
public sealed class ActionBuffAndDamage : ActionBuff
{
    /// <summary>Every animation event brings both damage and effects.</summary>
    public bool effectFirst;

    /// <summary>The number of animation events of this use that have passed.</summary>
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
