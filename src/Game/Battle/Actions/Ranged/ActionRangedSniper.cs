namespace Hexbanner;

/// <summary>Deals more damage when it hits the same stack again.</summary>
public sealed class ActionRangedSniper : ActionRanged
{
    public float damageBonus;

    private Creature? creatureLastTarget;

    /// <summary>Neither the distance nor adjacent enemies reduce the damage.</summary>
    protected override Fix64 GetDamageFactor(FieldTile? target) =>
        StackOn(target) is { } stack && stack.creature == creatureLastTarget
            ? Fix64.One + Utilities.ToFix64(damageBonus)
            : Fix64.One;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack)
            return;
        var factor = GetDamageFactor(target);
        if (damage.maxValue > 0)
            creatureLastTarget = stack.creature;
        Shoot(target, factor);
    }
}
