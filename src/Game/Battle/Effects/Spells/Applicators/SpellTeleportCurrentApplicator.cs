namespace Hexbanner;

/// <summary>Teleports the acting stack to the target.</summary>
public sealed class SpellTeleportCurrentApplicator : SpellApplicatorBase
{
    public override void Apply(FieldTile? tile) =>
        BattleScene.current.Teleport(BattleScene.current.currentStack, tile, spell.animationSequence);
}
