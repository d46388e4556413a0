// The start of the game and the map's record of battles, until they land themselves: delete this file then.
namespace Hexbanner;

public static class LoaderScreen
{
    public static void TryLogin() { }
    public static void InitializeGame() { }
}

public static class WorldMap
{
    public static readonly List<(string Node, string Event, JObject Result)> notifications = [];

    public static Node? FindNode(string name) => null;
    public static void RefreshState() { }

    public static void NotifyEvent(string node, string nodeEvent, JObject result)
    {
        notifications.RemoveAll(old => old.Result.Int("id") == result.Int("id"));
        notifications.Add((node, nodeEvent, result));
    }
}

public sealed class Node
{
    public bool isEnabled;
    public readonly Dictionary<string, NodeEvent> events = [];
}

public sealed class NodeEvent { public JObject? config; }
