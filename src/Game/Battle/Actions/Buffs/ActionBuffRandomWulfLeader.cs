namespace Hexbanner;

/// <summary>Calls one of the pack, and a young one with it.</summary>
public sealed class ActionBuffRandomWulfLeader : ActionBuffRandom
{
    // Fixed numbers, for the text of the ability.
    public int minTargets => 1;
    public new int maxTargets => 2;
}
