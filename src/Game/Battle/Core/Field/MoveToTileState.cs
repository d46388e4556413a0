using System.Collections;

namespace Hexbanner;

/// <summary>Walks the acting stack to the tile of its decision.</summary>
public sealed class MoveToTileState : BattleStateBase
{
    public static readonly MoveToTileState instance = new();

    /// <summary>Each tile that the stack enters takes one of its points.</summary>
    public bool useActionPoints = true;

    public override IEnumerator Logic(bool newCreature) => throw new NotImplementedException();
}
