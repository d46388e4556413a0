namespace Hexbanner;

/// <summary>The healer pays with its own blood.</summary>
public sealed class ActionHealMinion : ActionHeal
{
    /// <summary>Hit points that each healing creature pays.</summary>
    public int damage;
}
