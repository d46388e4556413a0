namespace Hexbanner;

/// <summary>Hits every enemy around a tile, but not on the tile itself.</summary>
public class ActionWave : LegacyCreatureAction
{
    public ActionDamage damage;
    public int radius = 1;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        Wave.StacksAround(target, radius).Where(IsHit).Select(stack => new ActionHit(stack, GetDamageInput(target)));

    /// <summary>A wave without victims would be wasted. The last one of a dying stone comes anyway.</summary>
    public override ActionFilterTargetReason FilterTarget(FieldTile target) =>
        owner is { isDead: false } && !FindHits(target, target).Any()
            ? ActionFilterTargetReason.Unknown
            : ActionFilterTargetReason.None;

    public override void Apply(FieldTile? target)
    {
        if (damage.maxValue > 0)
            foreach (var tile in Wave.Around(requiredTargetTile, radius))
                ApplyPerTarget(tile);
    }

    protected virtual void ApplyPerTarget(FieldTile tile)
    {
        if (StackOn(tile) is { } stack && IsHit(stack))
            Hit(stack, damage, Fix64.One);
    }

    /// <summary>Stacks summoned by an enemy are hit like the enemy itself, even when they have changed sides.</summary>
    private bool IsHit(CreatureStack stack) => IsHostile(stack) || (stack.patron != null && IsHostile(stack.patron));

    protected bool IsHostile(CreatureStack stack) => BattleScene.IsEnemy(owner, player, stack, null);
}
