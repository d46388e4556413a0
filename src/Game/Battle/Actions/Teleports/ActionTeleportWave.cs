namespace Hexbanner;

/// <summary>Hurts the enemies around the place where the owner lands.</summary>
public sealed class ActionTeleportWave : ActionTeleportBase
{
    public ActionDamage damage;
    public int radius = 1;

    public override void Apply(FieldTile? target)
    {
        if (!Teleport(target) || damage.maxValue <= 0)
            return;
        foreach (var tile in Wave.Around(targetTile!, radius))
            if (StackOn(tile) is { } stack && BattleScene.IsEnemy(owner, player, stack, null))
                Hit(stack, damage, Fix64.One);
    }
}
