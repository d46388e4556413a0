namespace Hexbanner.Workbench;

/// <summary>Simulates a bad network for live battles. The same seed gives the same errors.</summary>
internal sealed class UnreliableNetwork(int seed)
{
    private const float Slow = 0.3f;
    private const float Lost = 0.05f;
    private const float Doubled = 0.05f;
    private const float Broken = 0.0005f;

    private readonly BattleRandom random = new(seed);

    /// <summary>Whether the messages of this step are delayed.</summary>
    public bool IsSlow() => random.value < Slow;

    public bool MustBreak() => random.value < Broken;

    /// <summary>
    /// How often a message is delivered. Only numbered commands can be lost, because the protocol repeats them.
    /// </summary>
    public int CountCopies(string text)
    {
        var isNumbered = text.Contains("\"c\":\"a", StringComparison.Ordinal)
            || text.Contains("\"delivered\"", StringComparison.Ordinal);
        var drawn = random.value;
        return isNumbered && drawn < Lost ? 0 : drawn > 1 - Doubled ? 2 : 1;
    }
}
