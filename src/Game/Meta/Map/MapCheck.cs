/*
 * Checks the campaign map by building its nodes from the layout and comparing what they name with
 * the sprites, script routines, scenes, campaign data, creatures and skins that exist. Each
 * problem becomes one line of text. The event fields are read by name through reflection, because
 * the event classes declare different ones. Two further checks share Spread, a search from the
 * start nodes: one follows the nodes that events enable, the other follows the roads. The text
 * keys are gathered separately, from the raw JSON.
 */
using System.Reflection;
using System.Text.Json;

namespace Hexbanner;

/// <summary>Finds names in the campaign map's layout that don't exist, and nodes that can't be reached.</summary>
internal static class MapCheck
{
    /// <summary>The fields of events that contain names of map script routines.</summary>
    private static readonly string[] routines = ["onFire", "onComplete", "OnComplete", "onConfigure", "onAction", "onSelect", "help"];

    [Check("map")]
    private static IEnumerable<string> Run()
    {
        var layout = MapLayout.Load("map");
        var nodes = WorldMapSceneBuilder.Prepare<AdventureWorldMap>(layout).nodesContainer.GetComponentsInChildren<Node>(true);
        // Icons are checked on the layout, the rest on the built nodes, where events are
        // components. An empty icon or doneIcon passes, because HasSprite accepts "".
        return
        [
            .. from node in layout.nodes
               from icon in new[] { node.icon, node.doneIcon }
               where !HasSprite("MapIcons", icon)
               select $"{node.name}: there is no icon {icon}.",
            .. nodes.SelectMany(node => EventsOf(node).SelectMany(CheckEvent).Select(error => $"{node.name}: {error}")),
            .. FindUnreachable(nodes),
            .. FindUnconnected(nodes),
        ];
    }

    private static List<NodeEvent> EventsOf(Node node) => node.gameObject.GetComponentsInChildren<NodeEvent>(true);

    private static IEnumerable<string> CheckEvent(NodeEvent checkedEvent)
    {
        // An event class without one of these fields yields "" for it and is skipped, so one list
        // serves all classes. Field names are case-sensitive, which is why both spellings of
        // onComplete are listed.
        foreach (var name in routines.Select(field => TextOf(checkedEvent, field)).Where(name => name != ""))
            if (Messages.Find(typeof(AdventureWorldMapScript), name) is null)
                yield return $"the story has no {name}.";
        if (TextOf(checkedEvent, "arena") is var arena and not "" && !Scenes.Has(arena))
            yield return $"there is no arena {arena}.";
        var (campaign, campaigns) = (TextOf(checkedEvent, "campaignId"), CampaignData.current!);
        // A battle or dungeon is looked up within the event's own campaign, so an id that exists
        // only in another campaign is reported too.
        if (TextOf(checkedEvent, "battleId") is var battle and not "" && campaigns.FindBattle(campaign, battle) is null)
            yield return $"the campaign {campaign} has no battle {battle}.";
        if (TextOf(checkedEvent, "dungeonId") is var dungeon and not "" && campaigns.FindDungeon(campaign, dungeon) is null)
            yield return $"the campaign {campaign} has no dungeon {dungeon}.";
        if (checkedEvent.figure != "" && CreatureMetadata.Find(checkedEvent.figure) is null)
            yield return $"there is no creature {checkedEvent.figure}.";
        if (checkedEvent.leader is var leader and not "" && Skin.Find(Skin.BattleKey, leader) is null)
            yield return $"there is no figure of {leader}.";
    }

    /// <summary>
    /// Simulates the progress through the map. All branches of a fork count as reachable, because the others open later.
    /// </summary>
    private static IEnumerable<string> FindUnreachable(List<Node> nodes)
    {
        // Every event of a reached node counts as done, whatever its order or type, and all nodes
        // in its enableNodes are followed.
        var open = Spread(nodes, node => EventsOf(node).SelectMany(Opened));
        // A node also passes if its activatorNode was reached, since Node.isEnabled then turns it
        // on without any event naming it.
        return nodes.Where(node => !open.Contains(node) && !open.Contains(node.activatorNode!)).Select(node => $"{node.name} never opens.");
    }

    private static IEnumerable<string> FindUnconnected(List<Node> nodes)
    {
        // Each road is entered in both directions, so a road from A to B lets the search go from B
        // to A as well. The lookup gives an empty sequence for a node without roads, where a
        // dictionary would throw.
        var roads = nodes.SelectMany(node => node.gameObject.GetComponentsInChildren<Road>(true))
            .SelectMany(road => new[] { (From: road.from!, To: road.to!), (From: road.to!, To: road.from!) }).ToLookup(way => way.From, way => way.To);
        var reached = Spread(nodes, node => roads[node]);
        return nodes.Where(node => !reached.Contains(node)).Select(node => $"No road leads to {node.name}.");
    }

    /// <summary>All nodes that can be reached from the start node.</summary>
    private static HashSet<Node> Spread(List<Node> nodes, Func<Node, IEnumerable<Node?>> next)
    {
        // All start nodes are seeds and count as found from the outset. If the layout has none,
        // the result is empty and every node without another excuse is reported.
        var waiting = new Queue<Node>(nodes.Where(node => node.isStartNode));
        var found = waiting.ToHashSet();
        // Add returns false for a node that is already known, so each node is queued only once and
        // the search ends even when roads or events form a circle. Empty entries are skipped.
        while (waiting.TryDequeue(out var node))
            foreach (var other in next(node))
                if (other != null && found.Add(other))
                    waiting.Enqueue(other);
        return found;
    }

    private static IEnumerable<Node?> Opened(NodeEvent done) => Field(done, "enableNodes") as Node?[] ?? [];

    internal static string TextOf(NodeEvent read, string field) => Field(read, field) as string ?? "";

    /// <summary>
    /// Finds public instance fields only, not properties. A missing field gives null, which TextOf
    /// turns into "" and Opened into an empty array.
    /// </summary>
    private static object? Field(NodeEvent read, string field) =>
        read.GetType().GetField(field, BindingFlags.Instance | BindingFlags.Public)?.GetValue(read);

    /// <summary>Without the studio's sprites there is nothing to check.</summary>
    private static bool HasSprite(string bundle, string sprite) =>
        sprite == "" || QvSpriteBundle.Load(bundle) is not { } sprites || sprites.FindAnimation(sprite, out _);

    /// <summary>The text keys in the layout.</summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() => KeysIn(JsonDocument.Parse(Resources.Load<byte[]>("map/map.json")).RootElement);

    /// <summary>
    /// Walks the whole tree and takes the value of each member called "textKey" at any depth:
    /// {"a":[{"textKey":"x"}]} gives "x". Such a value must be a string, as GetString throws for
    /// numbers, objects and arrays.
    /// </summary>
    private static IEnumerable<string> KeysIn(JsonElement read) => read.ValueKind switch
    {
        JsonValueKind.Array => read.EnumerateArray().SelectMany(KeysIn),
        JsonValueKind.Object => read.EnumerateObject().SelectMany(
            member => member.Name == "textKey" ? [member.Value.GetString()!] : KeysIn(member.Value)),
        _ => [],
    };
}
