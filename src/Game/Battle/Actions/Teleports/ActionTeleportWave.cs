namespace Hexbanner;

/// <summary>Damages the enemies around the landing tile.</summary>
public sealed class ActionTeleportWave : ActionTeleportBase
{
    public ActionDamage damage;
    public int radius = 1;

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) =>
        Wave.StacksAround(target, radius).Where(stack => BattleScene.IsEnemy(owner, player, stack, null));

    public override void Apply(FieldTile? target)
    {
        if (!Teleport(target) || damage.maxValue <= 0)
            return;
        foreach (var stack in FindVictims(requiredTargetTile, requiredTargetTile))
            Hit(stack, damage, Fix64.One);
    }
}
