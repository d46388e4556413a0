using System.Collections;

namespace Hexbanner.Tests;

/// <summary>Opens small maps for an authenticated player.</summary>
public abstract class MapTest : SessionTest
{
    /// <summary>Records its calls and runs the steps of the test.</summary>
    protected sealed class TestEvent : NodeEvent
    {
        public List<string> calls = [];
        public IEnumerator? steps;

        public override IEnumerator? Fire()
        {
            calls.Add(name);
            return steps;
        }

        public override IEnumerator ProcessNotification(JValue notification)
        {
            calls.Add($"{name} {notification.Int("round")}");
            yield return null;
            calls.Add("done");
        }
    }

    protected sealed class TestMap : WorldMap;

    /// <summary>The saved state of the nodes.</summary>
    protected List<string> calls { get; } = [];

    protected TestMap map { get; private set; } = null!;

    protected static JObject record => player.worldMapData;

    protected string heroNode => map.hero.node.name;

    /// <summary>
    /// Enters a map with a row of nodes, 300 units apart; the hero starts at the first one. Each letter of the second text is a
    /// node below the one at the same position in the row: with "abc" and "-x-", "x" is connected to "b".
    /// </summary>
    protected TestMap Enter(string row, string below = "", Action<TestMap>? finish = null, bool open = true)
    {
        // Otherwise the popup of the creature for level 2 would open.
        player.variables["tutorial2"] = true;
        var layout = new MapLayout
        {
            size = new(12_000, 768),
            nodeVisibleRadius = 700,
            heroSpeed = 600,
            nodes =
            [
                .. row.Select((name, i) => Node(name, 300 * (i + 1), -300)),
                .. below.Select((name, i) => Node(name, 300 * (i + 1), -500)).Where(node => node.name != "-"),
            ],
            roads =
            [
                .. row.Zip(row.Skip(1), Road),
                .. row.Zip(below).Where(pair => pair.Second != '-').Select(pair => Road(pair.First, pair.Second)),
            ],
        };
        layout.nodes[0].isStartNode = true;
        map = WorldMapSceneBuilder.Build<TestMap>(layout, made =>
        {
            made.topBars = EngineObject.Instantiate(Templates.Load<TopBars>("Ui/TopBars")!, made.transform);
            made.fakeButton = made.gameObject.AddComponent<QvButton>();
            finish?.Invoke(made);
        });
        Assert.True(HeadlessHost.RunUntil(() => map.mapControlsEnabled, 300));
        return map;

        MapNode Node(char name, float x, float y) => new() { name = name.ToString(), position = new(x, y), startEnabled = open };
        static MapRoad Road(char from, char to) => new() { from = from.ToString(), to = to.ToString() };
    }

    protected void AddEvent(TestMap made, string node, Action<TestEvent>? set = null, string name = "Event") =>
        new GameObject(name, made.nodesContainer.transform.Find(node)).AddComponent<TestEvent>(it =>
        {
            it.calls = calls;
            set?.Invoke(it);
        });

    protected Node this[string name] => map.FindNode(name)!;

    protected void Tap(string node, bool teleport = false) => map.TapNode(this[node], teleport);

    /// <summary>Waits until the hero stands still and the map accepts input.</summary>
    protected void Arrive() => Assert.True(HeadlessHost.RunUntil(() => !map.isMoving && map.mapControlsEnabled, 2000));
}
