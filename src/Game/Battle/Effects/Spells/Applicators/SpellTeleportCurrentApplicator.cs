namespace Hexbanner;

/// <summary>Carries the stack whose turn it is to the target.</summary>
public sealed class SpellTeleportCurrentApplicator : SpellApplicatorBase
{
    public override void Apply(FieldTile? tile)
    {
        var stack = BattleScene.current.currentStack;
        if (stack == null || tile == null || !tile.IsFreeForCreature(stack.creature))
            return;
        var place = tile.transform.position;
        stack.SetPosition(place.X, place.Y);
        tile.AttachStack(stack);
        BattleScene.current.AnimateTileActions(stack, spell.animationSequence!);
    }
}
