using System.Collections;

namespace Hexbanner.Tests;

/// <summary>Tests events on the nodes of a small map, whose script calls routines of the test.</summary>
public abstract class NodeEventTest : MapTest
{
    /// <summary>Events call its methods by name.</summary>
    protected sealed class TestStory : WorldMapScript
    {
        public List<string> calls = [];
        public Func<NodeEvent, IEnumerator?>? tell;

        public IEnumerator? Tell(NodeEvent told)
        {
            calls.Add(told.name);
            return tell?.Invoke(told);
        }

        public void Prepare(NodeEvent told) => tell?.Invoke(told);
    }

    protected TestStory story { get; private set; } = null!;

    /// <summary>Enters a map with an event on node "b", between "a", where the hero stands, and "c", which is disabled.</summary>
    protected T Enter<T>(Action<T>? set = null, Func<NodeEvent, IEnumerator?>? tell = null) where T : NodeEvent, new()
    {
        T? added = null;
        Enter("abc", finish: made =>
        {
            made.script = story = made.gameObject.AddComponent<TestStory>(it => (it.calls, it.tell) = (calls, tell));
            added = new GameObject("Event", NodeOf(made, "b").transform).AddComponent<T>(it => set?.Invoke(it));
            NodeOf(made, "c").startEnabled = false;
        });
        return added!;
    }

    protected static Node NodeOf(TestMap made, string name) => made.nodesContainer.transform.Find(name)!.gameObject.GetComponent<Node>()!;

    protected JObject eventRecord => record.Object("nodes").Object("b").Object("events").Object("Event") ?? new();

    /// <summary>Adds a notification for the event, as a battle does.</summary>
    protected static void Report(bool win, string more = "{}")
    {
        var result = (JObject)JValue.FromJson(more)!;
        result["win"] = win;
        if (!result.ContainsKey("finishedOn"))
            result["finishedOn"] = Clock.utcNow;
        WorldMap.NotifyEvent("b", "Event", result);
    }

    /// <summary>Processes the notifications and waits until the map is idle.</summary>
    protected void HandOver()
    {
        map.RefreshState();
        Run(10);
        Arrive();
    }

    protected static T Popup<T>() where T : Hexbanner.Popup
    {
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<T>() is { isReady: true }, 300));
        RunSeconds(0.5f);
        return EngineObject.FindObjectOfType<T>()!;
    }
}
