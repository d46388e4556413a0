/*
 * Moves the owner first and deals damage only if the move succeeded, so a landing tile that is no
 * longer free means no hits. The wave is centred on the landing tile, and the starting tile plays
 * no part in FindHits.
 */
namespace Hexbanner;

/// <summary>Damages the enemies around the landing tile.</summary>
public sealed class ActionTeleportWave : ActionTeleportBase
{
    public ActionDamage damage;
    public int radius = 1;

    public override ActionDamage GetDamageDisplayInfo() => damage;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        Wave.StacksAround(target, radius).Where(stack => BattleScene.IsEnemy(owner, player, stack, null))
            .Select(stack => new ActionHit(stack, GetDamageInput(target)));

    public override void Apply(FieldTile? target)
    {
        if (Teleport(target))
            HitAll();
    }
}
