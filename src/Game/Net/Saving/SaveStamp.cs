namespace Hexbanner;

/// <summary>Identifies a state of the player's save document.</summary>
/// <param name="logCounter">It never decreases, and the server refuses documents with a lower one than its own.</param>
public readonly record struct SaveStamp(DateTime timeUtc, int logCounter)
{
    public static SaveStamp Of(JValue? document) => new(document.DateTimeUtc("timestampUtc"), document.Int("logCounter"));

    /// <summary>
    /// Whether the server's copy is older than this one, which it once had. Then its database was replaced by a backup.
    /// </summary>
    public bool IsLaterThan(SaveStamp copy) =>
        copy.logCounter < logCounter || (copy.logCounter == logCounter && copy.timeUtc < timeUtc);

    public JObject ToJson() => new() { ["timestampUtc"] = timeUtc, ["logCounter"] = logCounter };
}
