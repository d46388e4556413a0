namespace Hexbanner;

// The difficulty of battles. It increases between two nodes that the server configures.
public partial class WorldMap
{
    private readonly record struct Ramp(int start, int finish, PlayerWorldMapDifficulty rules)
    {
        public float At(int distance)
        {
            if (distance < start)
                return rules.beforeFactor;
            if (distance >= finish)
                return rules.finishFactor;
            return rules.startFactor + (rules.finishFactor - rules.startFactor) * (distance - start) / (finish - start);
        }
    }

    private Ramp? ramp;
    private bool isRampRead;

    /// <summary>The factor by which the armies at a node are scaled.</summary>
    public float GetNodeDifficulty(Node? node)
    {
        if (node == null || node.distance is not { } distance)
            return 1;
        if (!isRampRead)
            ramp = ReadRamp(player.MapDifficulty());
        isRampRead = true;
        return ramp?.At(distance) ?? 1;
    }

    private Ramp? ReadRamp(PlayerWorldMapDifficulty rules) =>
        FindNode(rules.startNode)?.distance is { } start && FindNode(rules.finishNode)?.distance is { } finish && start <= finish
            ? new Ramp(start, finish, rules)
            : null;
}
