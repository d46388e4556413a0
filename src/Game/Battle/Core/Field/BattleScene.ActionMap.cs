namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Where the acting stack can go and what it can activate; the size of the field's grid.</summary>
    public BattleTile[,] map;

    /// <summary>Steps of the acting stack, without what it can do there.</summary>
    public BattleTile[,] mapOther;

    public int mapWidth;
    public int mapHeight;

    /// <summary>Makes both maps anew for the acting stack and the points that it has left.</summary>
    public void RecalculateActionMap() => throw new NotImplementedException();

    public void CalculateActionMap(int pointsLeft) => throw new NotImplementedException();

    public void CalculateActionMapOther(int pointsLeft) => throw new NotImplementedException();

    /// <summary>
    /// Walks back from a tile to the farthest one where the acting stack can stop with these points.
    /// Returns its distance, or -1.
    /// </summary>
    public int TrimPath(CreatureStack stack, ref int x, ref int y, int pointsLeft) =>
        throw new NotImplementedException();
}
