namespace Hexbanner;

/// <summary>Strikes the enemies over whom the owner flies.</summary>
public sealed class ActionTeleportDragonBlack : ActionTeleport
{
    public ActionDamage damage;
    public AnimationBase? applyAnimation;

    private FieldTile? last_tile;

    public override void StartAction(FieldTile? target)
    {
        last_tile = null;
        base.StartAction(target);
    }

    public override void Apply(FieldTile? target)
    {
        if (startActionAnimation is null)
            PassAllAtOnce(target!);
        else
            Pass(FindTileBelow());
        base.Apply(target);
    }

    /// <summary>The animation moves the picture, and each of its moments strikes whoever is below.</summary>
    private FieldTile? FindTileBelow()
    {
        var place = owner!.transform.position;
        return owner.tile.field.GetTileAtPosition(place.X, place.Y);
    }

    /// <summary>Without an animation the way is the straight line.</summary>
    private void PassAllAtOnce(FieldTile target)
    {
        var start = owner!.tile;
        for (var i = 1; i < Lines.CountSteps(start, target); i++)
            Pass(start.field.GetTileAtIndex(start.index + i * Utilities.Directions[Lines.GetDirection(start, target)]));
    }

    private void Pass(FieldTile? tile)
    {
        if (tile == last_tile || StackOn(tile) is not { } stack || !BattleScene.IsEnemy(owner!, stack))
            return;
        Hit(stack, damage, Fix64.One);
        animationSequence?.Play(AnimationBase.GetAnimation(applyAnimation), stack, tile);
        last_tile = tile;
    }
}
