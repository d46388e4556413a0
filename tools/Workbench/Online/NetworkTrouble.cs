namespace Hexbanner.Workbench;

/// <summary>What a bad network does to live battles; the same seed gives the same trouble.</summary>
internal sealed class NetworkTrouble(int seed)
{
    private const float Slow = 0.3f;
    private const float Lost = 0.05f;
    private const float Doubled = 0.05f;
    private const float Broken = 0.0005f;

    private readonly BattleRandom random = new(seed);

    /// <summary>Nothing arrives in this step.</summary>
    public bool IsSlow() => random.value < Slow;

    public bool MustBreak() => random.value < Broken;

    /// <summary>How often a message arrives. Only numbered commands can get lost without the whole connection.</summary>
    public int CountCopies(string text)
    {
        var isNumbered = text.Contains("\"c\":\"a", StringComparison.Ordinal)
            || text.Contains("\"delivered\"", StringComparison.Ordinal);
        var drawn = random.value;
        return isNumbered && drawn < Lost ? 0 : drawn > 1 - Doubled ? 2 : 1;
    }
}
