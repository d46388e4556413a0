namespace Hexbanner;

/// <summary>Identifies a state of the player's save document.</summary>
/// <param name="number">How many saves the game has had, on all devices. 0 in documents of earlier versions.</param>
/// <param name="logCounter">It never decreases, and the server refuses documents with a lower one than its own.</param>
/// <param name="installation">The installation that wrote it; null in documents of earlier versions.</param>
public readonly record struct SaveStamp(int number, int logCounter, DateTime timeUtc, string? installation)
{
    private const string Number = "saveNumber", Installation = "savedBy";

    /// <summary>Reads values of a wrong type as missing ones, because the document can be that of a server.</summary>
    public static SaveStamp Of(JValue? document)
    {
        var save = document as JObject;
        var variables = save.Value("variables") as JObject;
        return new(
            (variables.Value(Number) as JNumber).Int(), (save.Value("logCounter") as JNumber).Int(), save.DateTimeUtc("timestampUtc"),
            variables.String(Installation));
    }

    /// <summary>Marks the player as he is about to be saved.</summary>
    public static void Renew(Player player)
    {
        player.variables[Number] = player.variables.Int(Number) + 1;
        player.variables[Installation] = GameConfig.installationId;
    }

    /// <summary>
    /// Both counters only grow. An earlier version on another device doesn't count its saves, but what happens in them. The time only
    /// decides between two saves of such versions, because clocks can be changed.
    /// </summary>
    public bool IsLaterThan(SaveStamp other) =>
        number > other.number || logCounter > other.logCounter
        || (number == other.number && logCounter == other.logCounter && timeUtc > other.timeUtc);

    /// <summary>In the form of a document, for <see cref="Of"/>.</summary>
    public JObject ToJson() => new()
    {
        ["variables"] = new JObject { [Number] = number, [Installation] = installation },
        ["logCounter"] = logCounter,
        ["timestampUtc"] = timeUtc,
    };
}
