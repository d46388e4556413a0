namespace Hexbanner;

/// <summary>Deals more damage when it hits the same stack again.</summary>
public sealed class ActionRangedSniper : ActionRanged
{
    public float damageBonus;

    private Creature? creatureLastTarget;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack)
            return;
        var isSame = creatureLastTarget == stack.creature;
        if (damage.maxValue > 0)
            creatureLastTarget = stack.creature;
        Shoot(target, isSame ? Fix64.One + Utilities.ToFix64(damageBonus) : Fix64.One);
    }
}
