/*
 * Checks the rules of the map itself: what it takes from the save and keeps there, when nodes and
 * events become enabled, and how the camera and the roads are placed. Tests prepare the player or
 * the save, build a map with Enter, change a node and call Refresh so that the map takes the
 * change in. Battle results come through NotifyEvent, which also works before the map is built and
 * leaves them in the save until then.
 */
namespace Hexbanner.Tests;

public class WorldMapTests : MapTest
{
    private static JObject Json(string text) => (JObject)JValue.FromJson(text)!;

    [Fact]
    public void UnknownNodesAndEventsStayInTheSave()
    {
        // The map has no nodes "gone" and "old" and no event "Later". The hero falls back to the
        // first node, b takes its state from the save, and the record keeps the unknown parts,
        // even the waiting notification.
        var saved = """
            {"heroNode":"gone","nodes":{"old":{"enabled":true},"b":{"enabled":true,"events":{"Later":{"notifications":[{"win":true}]}}}}}
            """;
        player.worldMapData = Json(saved);
        Enter("abc", open: false);
        Assert.Equal(("a", true, false), (heroNode, this["b"].isEnabled, this["c"].isEnabled));
        Assert.Equal(Json(saved).ToJson(), record.ToJson());
    }

    [Fact]
    public void ANodeStaysEnabledOnceItsActivatorAllowedIt()
    {
        Enter("abc", open: false, finish: made =>
            made.nodesContainer.transform.Find("c")!.gameObject.GetComponent<Node>()!.activatorNode =
                made.nodesContainer.transform.Find("b")!.gameObject.GetComponent<Node>());
        Assert.False(this["c"].isEnabled);
        this["b"].isEnabled = true;
        Assert.True(this["c"].isEnabled);
        this["b"].isEnabled = false;
        Assert.True(this["c"].isEnabled);
    }

    [Fact]
    public void NotificationsAreProcessedInOrderAndTheLastResultOfABattleCounts()
    {
        // Battle 7 reports twice, so its round 1 is dropped and round 3 counts in the later place.
        // What remains is 2, then 3, each finished before the next starts.
        foreach (var (id, round) in ((int, int)[])[(7, 1), (8, 2), (7, 3)])
            WorldMap.NotifyEvent("b", "Event", new JObject { ["id"] = id, ["round"] = round });
        Enter("abc", finish: made => AddEvent(made, "b"));
        Assert.Equal(["Event 2", "done", "Event 3", "done"], calls);
        Assert.False(record.Object("nodes").Object("b").Object("events").Object("Event")!.ContainsKey("notifications"));
    }

    [Fact]
    public void TheCreatureForLevel2ComesEvenIfTheGameWasClosedRightAfterTheLevelUp()
    {
        Enter("abc");
        Assert.Null(player.GetAvaliableUnit("Footman"));
        // Enter sets this flag to keep the popup away, so it has to go before the level rises.
        player.variables.Remove("tutorial2");
        player.level = 2;
        map.RefreshState();
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<RewardPopup>() != null, 300));
        Assert.NotNull(player.GetAvaliableUnit("Footman"));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TheCityTellsOnceOfABattleThatTheGameDidNotFinish(bool isFinished, bool isTold)
    {
        Enter("ab");
        WorldMap.NotifyEvent("b", "Event", new JObject { ["id"] = 5, [WorldMap.LeftKey] = true });
        if (isFinished)
            WorldMap.NotifyEvent("b", "Event", new JObject { ["id"] = 5, ["win"] = true });
        // The calls run from left to right: the first takes the report, the second finds nothing.
        // A result with the same id 5 cancels the report beforehand.
        Assert.Equal((isTold, false), (WorldMap.TakeLeftBattle(), WorldMap.TakeLeftBattle()));
    }

    /// <summary>The hero stands at the ship to an island. Its window only opens again after a battle of the island, not after a raid.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnIslandOpensAgainOnlyAfterABattleOfTheMap(bool isBattleOfMap)
    {
        EngineObject.DestroyImmediate(Enter("ab").gameObject);
        // Set between the two maps, so that the second one finds it. There b starts disabled, and
        // the ship's event is what can enable it.
        player.needCheckNode = isBattleOfMap;
        Enter("ab", open: false, finish: made => new GameObject("Ship", made.nodesContainer.transform.Find("a")).AddComponent<CustomEvent>(
            it => (it.stayEnabled, it.enableNodes) = (true, [made.nodesContainer.transform.Find("b")!.gameObject.GetComponent<Node>()])));
        RunSeconds(1);
        Assert.Equal(isBattleOfMap, this["b"].isEnabled);
    }

    [Fact]
    public void ACompletedEventIsReplacedByTheNextOfItsNode()
    {
        Enter("ab", finish: made =>
        {
            AddEvent(made, "b", name: "First");
            AddEvent(made, "b", name: "Second");
        });
        this["b"].FindEvent("First")!.isEnabled = false;
        map.Refresh();
        Assert.Equal("Second", this["b"].currentEvent!.name);
        this["b"].isEnabled = false;
        map.Refresh();
        Assert.Null(this["b"].currentEvent);
    }

    /// <summary>
    /// The factor is 0.8 before c, grows evenly from 1 at c to 2 at g, and stays there. Node e is
    /// two of the four steps along, so it gets 1.5.
    /// </summary>
    [Theory]
    [InlineData("b", 0.8f)]
    [InlineData("c", 1f)]
    [InlineData("e", 1.5f)]
    [InlineData("g", 2f)]
    [InlineData("h", 2f)]
    public void EnemiesGrowStrongerBetweenTwoNodes(string node, float expected)
    {
        player.cache.vars.raw = Json("""
            {"restrictions":{"nodeDifficultyStart":"c","nodeDifficultyFinish":"g","nodeDifficultyBeforeFactor":0.8,
             "nodeDifficultyStartFactor":1,"nodeDifficultyFinishFactor":2}}
            """);
        Enter("abcdefgh");
        Assert.Equal(expected, map.GetNodeDifficulty(this[node]));
    }

    [Fact]
    public void TheCameraMovesToANewlyEnabledNode()
    {
        const float HalfWidth = 683;
        Enter("abcdefghijkl", open: false);
        map.view.Focus(5000, 0);
        // Only a is enabled, at x = 300, so the view may reach to 1000. That would put the centre
        // at 317, but the left edge of the map holds it at 683.
        Assert.Equal(HalfWidth, CameraX(), 1f);
        this["d"].isEnabled = true;
        map.Refresh();
        RunSeconds(6);
        // The node is at x = 1200, and the camera may show 700 units beyond it.
        Assert.Equal(1200, CameraX(), 1f);
        map.view.Focus(5000, 0);
        Assert.Equal(1900 - HalfWidth, CameraX(), 1f);

        float CameraX() => map.view.worldCamera.transform.position.X;
    }

    /// <summary>In a wide window he can stand at the edge, because the map ends there.</summary>
    [Fact]
    public void TheHeroStaysVisibleInANarrowerWindow()
    {
        Enter("abcdefghijkl");
        Resize(3);
        map.view.Focus(0, 0);
        Resize(1);
        // The tolerance is half the width of the view, so this only asks that the hero is inside
        // it.
        Assert.Equal(map.hero.position.X, map.view.worldCamera.transform.position.X, map.view.width / 2);
        map.view.Focus(3000, 0);
        // The hero is already out of sight here, so the resize mustn't pull the camera back to
        // him.
        Resize(1.1f);
        Assert.Equal(3000, map.view.worldCamera.transform.position.X, 1f);

        void Resize(float aspect)
        {
            map.view.worldCamera.aspect = aspect;
            Run(2);
        }
    }

    [Fact]
    public void RoadDotsAreEvenlySpaced()
    {
        Enter("ab");
        var road = map.roads[0];
        this["b"].transform.localPosition = this["a"].transform.localPosition + new Vector3(100, 0, 0);
        road.BakePath();
        // The road is 100 long, and at least 8 stay free at both ends. In the 84 between, five
        // gaps of 16 take 80, and the rest is shared, so the dots run from 10 to 90. Margins of 51
        // leave no room for a dot.
        Assert.Equal([10, 26, 42, 58, 74, 90], road.PlaceDots(16, 8).Select(dot => MathF.Round(dot.X)));
        Assert.Empty(road.PlaceDots(16, 51));
        road.isBezier = true;
        road.a = new(0, 80);
        road.b = new(0, 80);
        road.BakePath();
        Assert.Equal(new Vector2(100, 0), road.bakedPath[^1]);
        Assert.All(road.bakedPath.Zip(road.bakedPath.Skip(1)), pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second), 0, 10));
        // Both handles stand 80 above the ends, and such a curve rises to three quarters of that.
        Assert.Equal(60, road.bakedPath.Max(point => point.Y), 1f);
    }
}
