namespace Hexbanner;

public partial class WorldMap
{
    /// <summary>
    /// Keeps the result of a battle for the event that started it; the map hands it over when it is shown the next
    /// time. A result with the same "id" replaces the earlier one. Needs no map.
    /// </summary>
    public static void NotifyEvent(string node, string nodeEvent, JValue data)
    {
        if (string.IsNullOrEmpty(node))
            Log.Error("Finish battle: node is empty");
        if (string.IsNullOrEmpty(nodeEvent))
            Log.Error("Finish battle: node event is empty");
        var notifications = Player.current.worldMapData.EnsureObject("nodes").EnsureObject(node)
            .EnsureObject("events").EnsureObject(nodeEvent).EnsureArray("notifications")!;
        var id = data.Int("id");
        for (var i = 0; i < notifications.Count; i++)
            if (notifications[i].IntOrNull("id") == id)
            {
                notifications.RemoveAt(i);
                break;
            }
        notifications.Add(data);
    }
}
