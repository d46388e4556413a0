/*
 * Plays a visit to a battle node from the map and back, with the real scenes and popups run
 * headlessly. GatherEverybody equips the player, Visit writes a map record, loads the map and
 * returns the node's current event, and Begin or the auto-battle popups carry on from there. The
 * state lives in player.worldMapData, so the record must be written before the map is loaded and
 * is read once IsMapReady holds again. Waits go through Until, which fails the test when its limit
 * runs out.
 */
namespace Hexbanner.Tests;

/// <summary>Enters each kind of repeatable battle from the campaign map and returns.</summary>
public class DungeonVisitTests : SessionTest
{
    [Theory]
    [InlineData("1_3_s1", "numberBattle")]
    [InlineData("1_8_2_dungeon", "cleared")]
    [InlineData("1_9_1_dungeon", "cleared")]
    [InlineData("2_6_1_dungeon", "cleared")]
    [InlineData("3_8_1_dungeon", "cleared")]
    [InlineData("4_5_1_dungeon", null)]
    [InlineData("4_10_1_dungeon", "cleared")]
    [InlineData("5_2_1_dungeon", "cleared")]
    public void EachKindOfDungeonRecordsItsVictory(string place, string? counted)
    {
        // The squads must exist before the visit, because the battle takes its army from the
        // current preset.
        GatherEverybody();
        var visited = Visit(place, new JObject());
        var (kind, record) = (visited.GetType(), player.worldMapData.Object("nodes").Object(place));
        Begin(Shown<BattleStartPopup>(), visited);
        var scene = BattleScene.current;
        Assert.NotEmpty(scene.userPlayer!.aliveArmy);
        // The winning coroutine is started directly, so the result is recorded without any rounds
        // being fought to the end.
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>().okButton.DoTap();
        Until(IsMapReady);
        record = record.Object("events").Object(visited.name);
        // The battle's result reaches the event as a notification, which has to be gone once the
        // map has handled it.
        Assert.False(record!.ContainsKey("notifications"));
        Assert.True(counted is null || record.Bool(counted), $"{kind.Name} doesn't know of the victory.");
        // Works in both directions: a ChallengeTreasureEvent must have an unlockTime that has
        // passed, and another kind must not.
        Assert.Equal(kind == typeof(ChallengeTreasureEvent), record.DateTimeUtc("unlockTime") < Clock.utcNow);
    }

    [Fact]
    public void AutoBattleIsAvailableInADungeonThatWasWonBefore()
    {
        GatherEverybody();
        player.AddDiamonds(100, "test", "");
        var visited = Visit("1_8_2_dungeon", new JObject { ["cleared"] = true });
        var (diamonds, gold) = (player.diamonds, player.gold);
        Shown<BattleStartPopup>().autoButton!.DoTap();
        Shown<AutoBattlePopup>()._button.DoTap();
        Shown<AutoBattleRewardPopup>()._button.DoTap();
        Until(IsMapReady);
        HeadlessHost.RunSeconds(1);
        Assert.True(player.diamonds < diamonds && player.gold > gold);
        // The state given to Visit had no countWin, so 1 means that the automatic victory was
        // counted exactly once.
        Assert.Equal((1, true, false), (
            visited.config.Int("countWin"), ((DungeonEvent)visited).isUnlocked, visited.config!.ContainsKey("notifications")));
    }

    /// <summary>Moves the hero to a node with an unlocked event.</summary>
    private static NodeEvent Visit(string place, JObject state)
    {
        // Replaces the whole map record, so nothing from earlier progress affects the visit. The
        // hero already stands on the node.
        player.worldMapData = new JObject { ["heroNode"] = place };
        var node = player.worldMapData.EnsureObject("nodes").EnsureObject(place)!;
        node["enabled"] = true;
        node.EnsureObject("events")!["Dungeon"] = state;
        Scenes.Load("adventure");
        Until(IsMapReady);
        var visited = WorldMap.current!.FindNode(place)!.currentEvent!;
        // The node's popup can already be open after loading, since the hero stands there. A tap
        // is only needed if none is.
        if (PopupBase.popupsCount == 0)
            WorldMap.current.TapNode(visited.node, false);
        return visited;
    }

    /// <summary>Waits until the map accepts input, or the next battle of a series is offered.</summary>
    private static bool IsMapReady() => WorldMap.current is { isMoving: false } map
        && (map.mapControlsEnabled || EngineObject.FindObjectOfType<BattleStartPopup>() != null);

    /// <summary>Gives the player a hero and a squad for each faction, with every profession.</summary>
    private static void GatherEverybody()
    {
        player.level = 30;
        player.variables[SpellTutorial.Variable] = player.variables[SpecialTutorial.Variable] = true;
        foreach (var kind in CreatureMetadata.EnsurePalette().Where(kind => kind.CheckAvailableForPlayer()))
        {
            player.AddUnits(kind, 300);
            player.seenUnits.Add(kind.className);
        }
        var preset = 0;
        // Fills one preset per faction with up to five creatures of level 3 or lower, counting
        // presets from 0. Preset 0, the first faction's squad, is then selected.
        foreach (var faction in Enum.GetValues<CreatureFaction>().Where(faction => faction != CreatureFaction.Unknown))
        {
            player.AddFaction(faction, true);
            player.SetSquad(
                [.. CreatureMetadata.EnsurePalette().Where(kind => kind.faction == faction && kind.level <= 3).Take(5)], preset++);
        }
        player.currentPreset = 0;
    }

    private static void Begin(BattleStartPopup popup, NodeEvent visited)
    {
        popup.startButton.DoTap();
        HeadlessHost.RunSeconds(1);
        // A squad without the required profession is completed, and shown before the battle starts.
        if (visited is DungeonLimitedEvent)
        {
            // The first tap only leads to the question. After the answer the popup must still be
            // open without a battle, and the second tap starts it.
            Prompts.Answer(true);
            HeadlessHost.RunSeconds(1);
            Assert.True(BattleScene.current == null && popup.isAppeared);
            popup.startButton.DoTap();
        }
        Until(() => BattleScene.current is { currentRound: > 0 });
    }

    private static T Shown<T>() where T : Popup
    {
        Until(() => EngineObject.FindObjectOfType<T>() is { isAppeared: true });
        return EngineObject.FindObjectOfType<T>()!;
    }

    private static void Until(Func<bool> condition) => Assert.True(HeadlessHost.RunUntil(condition, 6000));
}
