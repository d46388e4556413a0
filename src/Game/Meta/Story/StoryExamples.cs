/*
 * Opens campaign scenes directly by giving a sample player a map state in which the hero stands on
 * one enabled node, then loading the map. ShowVictory reports a won battle before the map loads.
 * Show instead leaves behind a component that survives the load and taps the node once the map
 * accepts input.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Dialogues of the campaign at their place on the map.</summary>
internal sealed class StoryExamples : Component
{
    private string node = "";

    [Example("story-start")]
    private static void ShowStart() => Show("1_0");

    [Example("story-forest")]
    private static void ShowForest() => Show("1_2_s1");

    [Example("story-prison")]
    private static void ShowPrison() => Show("1_4_s1");

    [Example("story-fishing")]
    private static void ShowFishing() => Show("1_5_s1");

    [Example("story-treasure")]
    private static void ShowTreasure() => ShowVictory("1_3_s1", "Treasure");

    [Example("story-sword")]
    private static void ShowSword() => ShowVictory("1_11_1", "Treasure");

    [Example("story-boss")]
    private static void ShowBoss() => ShowVictory("1_12", "Battle");

    [Example("story-wizard")]
    private static void ShowWizard() => Show("4_11");

    private static void ShowVictory(string node, string nodeEvent)
    {
        // Must come first, since Prepare replaces the whole worldMapData and would drop the battle
        // number set below.
        Prepare(node);
        // Win the last battle of the series.
        Player.current.worldMapData.EnsureObject("nodes").EnsureObject(node).EnsureObject("events").EnsureObject(nodeEvent)!
            ["numberBattle"] = 9;
        WorldMap.NotifyEvent(node, nodeEvent, new JObject { ["win"] = true });
        Scenes.Load("adventure");
    }

    private static void Show(string node)
    {
        Prepare(node);
        Scenes.Load("adventure");
        // Without DontDestroyOnLoad the object would go away with the old scene, before it could
        // tap the node.
        DontDestroyOnLoad(new GameObject("example").AddComponent<StoryExamples>(it => it.node = node).gameObject);
    }

    private static void Prepare(string node)
    {
        SampleGame.Open(Player.current);
        Player.current.worldMapData = new JObject { ["heroNode"] = node };
        Player.current.worldMapData.EnsureObject("nodes").EnsureObject(node)!["enabled"] = true;
    }

    protected override void WhenStarted() => StartCoroutine(TapNode());

    /// <summary>Clicks the node, for events that don't start automatically.</summary>
    private IEnumerator TapNode()
    {
        // The pattern also fails on null, so this waits both for the map to exist and for its
        // controls.
        while (WorldMap.current is not { mapControlsEnabled: true })
            yield return null;
        WorldMap.current.TapNode(WorldMap.current.FindNode(node)!, false);
        // Having outlived one scene load, the object would otherwise stay through later ones too.
        Destroy(gameObject);
    }
}
