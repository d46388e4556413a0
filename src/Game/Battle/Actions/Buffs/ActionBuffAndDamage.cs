namespace Hexbanner;

/// <summary>Deals its damage and its effects at different moments of the animation.</summary>
public sealed class ActionBuffAndDamage : ActionBuff
{
    public bool effectFirst;
}
