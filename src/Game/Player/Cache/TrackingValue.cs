namespace Hexbanner;

/// <summary>A value of one attribution source. The more specific source has the higher priority.</summary>
public readonly record struct TrackingValue
{
    public readonly string? value;
    public readonly int priority;

    public TrackingValue(string? value, int priority)
    {
        if (string.IsNullOrWhiteSpace(value))
            return;
        this.value = value.Trim();
        this.priority = priority;
    }

    /// <summary>
    /// Any value has a higher priority than an empty one, and a real name a higher one than placeholders for "unknown".
    /// </summary>
    public int GetPriority() => priority + value?.ToLowerInvariant() switch
    {
        null => 0,
        "(not set)" => 100,
        "organic" => 200,
        _ => 300,
    };

    public override string? ToString() => value;

    public static TrackingValue FromJson(JValue? json) => json switch
    {
        JString text => new(text.ToString(), 1),
        JObject record => new(record.String("v"), record.Int("p")),
        _ => default,
    };

    public JValue? ToJson() => value is null || priority <= 1 ? value : new JObject { ["v"] = value, ["p"] = priority };
}
