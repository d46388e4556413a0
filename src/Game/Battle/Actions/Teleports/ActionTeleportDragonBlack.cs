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
        var offset = target.index - owner!.tile.index;
        var steps = Math.Max(Math.Abs(offset.x), Math.Abs(offset.y));
        var step = new IntVector2(Math.Sign(offset.x), Math.Sign(offset.y));
        for (var i = 1; i < steps; i++)
            Pass(target.field.GetTileAtIndex(target.index - (steps - i) * step));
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
