using System.Collections;

namespace Hexbanner;

// Processes what has happened since the map was last open: battle results, new levels, and the creature for level 2.
public partial class WorldMap
{
    private const int LevelOfNewCreature = 2;

    /// <summary>Marks the result of a battle that hasn't ended yet.</summary>
    public const string LeftKey = "left";

    private bool refreshState;
    private Routine? refreshing;

    /// <summary>
    /// Stores the result of a battle for the event that started it, which processes it when the map is shown. A result with the
    /// same "id" replaces the previous one. Can be called without a map.
    /// </summary>
    public static void NotifyEvent(string node, string nodeEvent, JValue data)
    {
        if (string.IsNullOrEmpty(node))
            Log.Error("Finish battle: node is empty");
        if (string.IsNullOrEmpty(nodeEvent))
            Log.Error("Finish battle: node event is empty");
        var notifications = player.worldMapData.EnsureObject("nodes").EnsureObject(node)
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

    /// <summary>Whether the game was closed during a battle. True only once for each battle.</summary>
    public static bool TakeLeftBattle()
    {
        var isLeft = false;
        foreach (var node in player.worldMapData.Object("nodes")?.Values ?? [])
            foreach (var record in node.Object("events")?.Values ?? [])
                foreach (var notification in record.Array("notifications") ?? [])
                    isLeft |= notification.Object()?.Remove(LeftKey) == true;
        if (isLeft)
            player.Save(false);
        return isLeft;
    }

    /// <summary>Processes new battle results and level-ups.</summary>
    public void RefreshState()
    {
        refreshState = true;
        if (refreshing is null or { isDone: true })
            refreshing = StartCoroutine(ProcessNews());
    }

    private IEnumerator ProcessNews()
    {
        while (refreshState)
        {
            refreshState = false;
            yield return PopupBase.WaitUntilAllClosed();
            // Before the new level, whose button may lead to the city: the words after a battle would come much later.
            yield return ProcessResults();
            if (loading)
                yield break;
            yield return PopupBase.WaitUntilAllClosed();
            while (player.ShouldLevelUp() > 0)
            {
                if (player.cache.paymentTotal > 0)
                    yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
                yield return Utilities.WaitForPopup(CommonUI.current.MakeLevelUpPopup());
                yield return PopupBase.WaitUntilAllClosed();
            }
            // Not only after a level-up: the game may have been closed between the two.
            yield return AddCreatureForLevel2();
            yield return PopupBase.WaitUntilAllClosed();
        }
    }

    private IEnumerator ProcessResults()
    {
        var records = player.worldMapData.Object("nodes");
        var hasResults = false;
        foreach (var node in nodes)
            foreach (var nodeEvent in node.events.Values)
            {
                var record = records.Object(node.name).Object("events").Object(nodeEvent.name);
                if (record.Array("notifications") is not { } notifications)
                    continue;
                while (notifications.Count > 0)
                {
                    hasResults = true;
                    yield return WaitEvenIfFailed(Run(nodeEvent.ProcessNotification(notifications[0]!)));
                    notifications.RemoveAt(0);
                }
                record!.Remove("notifications");
            }
        if (hasResults)
        {
            player.Save(false);
            Refresh();
        }
        yield return Run(OnAfterNotifyEvents());
    }

    /// <summary>Gives the player a new creature once he has reached level 2. Without it he loses the next battle of the story.</summary>
    private static IEnumerator? AddCreatureForLevel2()
    {
        if (player.level < LevelOfNewCreature || player.variables.Bool("tutorial2"))
            return null;
        player.variables["tutorial2"] = true;
        if (player.currentFaction is not { } people)
            return null;
        var candidates = CreatureMetadata.FindFilterSortUnlocked(
            creature => creature.faction == people.faction && creature.minLevel <= player.level
                && player.GetAvaliableUnit(creature.className) is null,
            (a, b) => (a.minLevel, a.factionOrder).CompareTo((b.minLevel, b.factionOrder)));
        if (candidates.Count == 0)
            return null;
        var joining = candidates[0];
        var leadership = player.GetAttributeValue(PlayerAttribute.LeadershipBase, player.mainEquipPreset);
        var amount = joining.leadership == 0 ? 1 : Math.Max(1, leadership / joining.leadership);
        player.AddUnits(joining, amount);
        player.AddUnitToSquad(joining);
        player.Save(false);
        return Utilities.WaitForPopup(RewardPopup.Create(
            joining, Localization.GetMessageFormat("WorldMap.JoinNewSquad", joining.title, amount), null));
    }
}
