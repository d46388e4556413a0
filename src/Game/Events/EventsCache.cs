namespace Hexbanner;

/// <summary>An event that the server runs, in local time.</summary>
/// <param name="wanted">The creatures that the player has to defeat in its current stage.</param>
public readonly record struct EventsInfoCache(
    int id, DateTime activeFrom, DateTime activeTo, int groupId, string type, List<string> wanted);

/// <summary>The events that the server last declared available.</summary>
public sealed class EventsCache
{
    public readonly List<EventsInfoCache> events = [];

    /// <summary>The creatures that the player has to defeat for an event that hasn't ended.</summary>
    public IEnumerable<string> wanted =>
        events.Where(info => info.activeTo.ToUniversalTime() > Clock.utcNow).SelectMany(info => info.wanted);

    /// <summary>A record without a list changes nothing.</summary>
    public void ReadJson(JObject? obj, bool update)
    {
        if (obj.Value("available") is not JArray available)
            return;
        events.Clear();
        available.Fill(events, Read);
    }

    public void WriteJson(JObject obj) => obj["available"] = new JArray().AddRange(events, Write);

    public JObject ToJson()
    {
        var obj = new JObject();
        WriteJson(obj);
        return obj;
    }

    public void Reset() => events.Clear();

    private static bool Read(JValue? node, out EventsInfoCache info)
    {
        info = new EventsInfoCache(
            node.Int("id"), node.DateTime("from"), node.DateTime("to", DateTime.MaxValue), node.Int("groupId"), node.String("type") ?? "",
            [.. (node.Array("wanted") ?? []).Select(name => name.String() ?? "")]);
        return info is { id: > 0, groupId: >= 0, type: not "" };
    }

    private static bool Write(EventsInfoCache info, out JValue? node)
    {
        node = new JObject
        {
            ["id"] = info.id,
            ["from"] = info.activeFrom,
            ["to"] = info.activeTo,
            ["groupId"] = info.groupId,
            ["type"] = info.type,
            ["wanted"] = info.wanted.Select(name => (JValue)name).ToJArray(),
        };
        return true;
    }
}
