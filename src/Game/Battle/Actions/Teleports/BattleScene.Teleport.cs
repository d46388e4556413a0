namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Moves a stack to another tile, whose objects then act on it. False when the tile isn't free.</summary>
    public bool Teleport(CreatureStack? stack, FieldTile? tile, AnimationSequence? animationSequence)
    {
        if (stack == null || tile == null || !tile.IsFreeForCreature(stack.creature))
            return false;
        var place = tile.transform.position;
        stack.SetPosition(place.X, place.Y);
        tile.AttachStack(stack);
        if (animationSequence is not null)
            AnimateTileActions(stack, animationSequence);
        return true;
    }
}
