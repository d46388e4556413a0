namespace Hexbanner;

/// <summary>
/// The random numbers of one battle. Nobody else's draws change them, so that two devices with one seed
/// draw the same.
/// </summary>
public sealed class BattleRandom(int seed) : IRandom
{
    public string? logTag;
    public BattleLog? log;

    /// <summary>Reports draws that are made while a side decides.</summary>
    public bool notDecide;

    public int seed { get; } = seed;

    public float value => throw new NotImplementedException();
    public float Range(float min, float max) => throw new NotImplementedException();
    public int Range(int min, int max) => throw new NotImplementedException();
}
