/*
 * Turns the current stage into texts, a progress bar, tiles of wanted creatures and a button, and
 * handles the button's taps. ShowStage writes the general state first, then lets the patrol or
 * FindWay decide the button, and puts the text of a finished stage over the rest. The battle modes
 * don't go straight to their popup: their handlers first look at used factions and at the player's
 * rest timers. These handlers take the event from _data at the time of the tap.
 */
namespace Hexbanner;

// The stage: its task, the progress, and the button that leads to where the task is done.
public sealed partial class EventMainPopup
{
    /// <summary>
    /// Below this level a player without a clan gets an alert instead of the list of clans.
    /// </summary>
    private const int LevelOfClans = 7;

    private void ShowStage(EventMainData data)
    {
        // An event with a single stage has nothing to count, so the label stays empty.
        stageStatus.text = data.totalStages == 1 ? "" : Localization.GetMessageFormat(
            data.type == EventType.EventTeamFight ? "EventMainPopup.TeamfighHeroes" : "EventMainPopup.ContentContentFieldStageLabel2",
            data.currentStage, data.totalStages);
        stageDescription.text = data.isChestFirst
            ? Localization.GetMessage("EventMainPopup.ChestFirst")
            : QvText.Agree(DescribeTask(data));
        // An empty list is passed on purpose when nothing is wanted, because ShowWanted then still
        // removes the tiles of an earlier reply.
        ShowWanted(data.isRewarded || data.isChestFirst || data.task != EventMainTask.Kill ? [] : data.creatures);
        progressNode.opacity = data.isRewarded ? 0 : 1;
        // The amount can exceed what is needed: 1420 of 1350 is shown as 1350 of 1350.
        stageProgress.Set(Math.Min(data.amount, data.needAmount), data.needAmount);
        if (data.task == EventMainTask.Patrol)
            ShowPatrol(data);
        else
            ShowWay(data, FindWay(data));
        // This has to come last, since ShowPatrol also writes the description.
        if (data.isRewarded)
            stageDescription.text = data.freeSparring
                ? Join("EventMainPopup.Join", "EventMainPopup.Condition", Localization.GetMessageFormat("EventMainPopup.Points2", data.amount))
                : Localization.GetMessage("EventMainPopup.CompleteAll");
    }

    private void ShowWay(EventMainData data, (string key, Action? go) way)
    {
        _currentStageButton.text = Localization.GetMessage(way.key);
        _currentStageButton.Tap = _ => way.go?.Invoke();
        // A stage already rewarded keeps its button only for free sparring. While a chest waits to
        // be opened the button is off, whatever the task.
        _currentStageButton.IsEnabled = way.go is not null && !data.isDisabled && !data.isChestFirst && (!data.isRewarded || data.freeSparring);
    }

    private void ShowWanted(List<string> creatures)
    {
        // The window is refilled in place on a reload, so old tiles would otherwise pile up beside
        // the new ones.
        for (var i = 0; i < wanted.childCount; i++)
            Destroy(wanted.GetChild(i).gameObject);
        // Each name has to be one that CreatureMetadata knows.
        foreach (var creature in creatures.Select(name => CreatureMetadata.Find(name)!))
        {
            var tile = Kit.Tile(wanted, 84);
            tile.Show(creature);
            tile.Tap = () => CommonUI.current.MakeUnitInfoPopup(creature);
            Explain(tile.button, () => creature.hint);
        }
    }

    private static string Join(string key, string otherKey, string last) =>
        string.Join('\n', Localization.GetMessage(key), Localization.GetMessage(otherKey), last);

    /// <summary>
    /// The narrower WinPvp case must stand before the general one: an unknown faction with a count
    /// of 1 gets the plain text, with a count of 2 the text that names "any" and the number. A
    /// patrol gets an empty text here, as ShowPatrol writes its own.
    /// </summary>
    private static string DescribeTask(EventMainData data) => data.task switch
    {
        EventMainTask.Kill => $"{Localization.GetMessage("EventMainPopup.DestroySquad")} {DescribeCreatures(data.creatures)}",
        EventMainTask.Heal => Localization.GetMessage("EventMainPopup.Heal"),
        EventMainTask.WinPvp when data.faction == CreatureFaction.Unknown && data.factionCount < 2 =>
            Localization.GetMessage("EventMainPopup.TaskPvpAll"),
        EventMainTask.WinPvp => Localization.GetMessageFormat("EventMainPopup.TaskPvp", DescribeFaction(data.faction), data.factionCount),
        EventMainTask.PointsOnlineDuel => Localization.GetMessageFormat("EventMainPopup.TaskPointsOnlineDuel", DescribeFaction(data.faction)),
        EventMainTask.TeamFight => Join("EventMainPopup.Join", "EventMainPopup.Condition", Localization.GetMessage("EventMainPopup.Points")),
        _ => "",
    };

    private static string DescribeCreatures(List<string> creatures) => Utilities.JoinWords(
        creatures.ConvertAll(name => $"<color=#aa4400>{CreatureMetadata.Find(name)!.title}</color>"), "ComplexBundleOfferPopupSlot.OrText8");

    private static string DescribeFaction(CreatureFaction faction) => faction == CreatureFaction.Unknown
        ? Localization.GetMessage("EventMainPopup.TaskPvpAny")
        : Tables.GetFaction(faction).GetTitleNominative();

    /// <summary>The text key of the stage's button, and what a tap does.</summary>
    private (string key, Action? go) FindWay(EventMainData data) => data.reference switch
    {
        StageReference.Adventure => ("EventMainPopup.ToMap", () =>
        {
            Close();
            Loader.LoadLevel("adventure");
        }
        ),
        StageReference.Craft => ("EventMainPopup.ToCraft", Replace<CraftItemsPopup>),
        StageReference.Raidboss => ("EventMainPopup.ToBoss", OpenClan),
        StageReference.Duel => ("EventMainPopup.GoPvpTask", Replace<Duels2Popup>),
        StageReference.TeamDuel => ("EventMainPopup.GoPvpTask", OnTeamDuelTap),
        StageReference.PointsOnlineDuel => ("EventMainPopup.GoPvpTask", OnPointsOnlineDuelTap),
        _ => ("EventMainPopup.GoPvpTask", null),
    };

    private void Replace<T>() where T : Popup
    {
        Spawn(Prototype<T>());
        Close();
    }

    /// <summary>Raids start in the clan's chat. A player without a clan gets the list of clans instead.</summary>
    private void OpenClan()
    {
        // A candidate has a clan id but is not a member yet, so he is treated like a player
        // without a clan.
        if (player.cache.clans.id > 0 && player.cache.clans.role != ClanRole.Candidate)
            Replace<ClansPopupChat>();
        else if (player.level < LevelOfClans)
            AlertPopup.Create(Localization.GetMessageFormat("EventMainPopup.NeedLevelClan", LevelOfClans));
        else
            Replace<ClansPopupClans>();
    }

    private void OnTeamDuelTap()
    {
        var data = _data!;
        var usedFactions = data.usedFactions!;
        // Used-up factions are checked before the rest time, because waiting for the timers would
        // not help. With 3 stages and 3 used factions the player gets an alert, with the time to
        // the reset if one is known. The first condition keeps an empty list from matching a total
        // of 0.
        if (usedFactions.Count > 0 && usedFactions.Count == data.totalStages)
            AlertPopup.Create(data.nextReset > 0
                ? DescribeWait("EventMainPopup.NewBattlesAccess", data.nextReset)
                : Localization.GetMessage("RaidbossBattleStartPopup.CantStartBattle"));
        else if (!CheckRestTime())
        {
            var popup = Spawn(Prototype<DuelsTeamFightStartPopup>());
            popup.usedFactions = usedFactions;
            popup.totalFactions = data.totalStages;
            popup.freeGoldFactor = data.freeGoldFactor;
            popup.minLeadFactor = data.minLeadFactor;
            popup.minUnitsCount = data.minUnitsCount;
        }
    }

    private void OnPointsOnlineDuelTap()
    {
        // Only the battle timer blocks here. With 0 seconds on it and 30 on the cancel timer this
        // duel opens, while a team duel would still have to wait.
        if (player.teamFightBattleTimer > 0 && CheckRestTime())
            return;
        var popup = Spawn(Prototype<DuelsTaskOnlinePointsStartPopup>());
        popup.taskFaction = _data!.faction;
        popup.eventType = EventType.OnlinePoints;
        popup.raceHeroNeeded = _data.raceHeroNeeded;
    }

    /// <summary>Tells the player how long he has to wait for the event's next battle. False when he may fight now.</summary>
    internal static bool CheckRestTime()
    {
        if (restSeconds <= 0)
            return false;
        // When both timers run, the message names the battle timer alone, though restSeconds is
        // their sum.
        AlertPopup.Create(player.teamFightBattleTimer > 0
            ? DescribeWait("EventMainPopup.NextBattleAccess", player.teamFightBattleTimer)
            : DescribeWait("EventMainPopup.NextAttemptAccess", player.teamFightCancelTimer));
        return true;
    }

    /// <summary>
    /// Rounding up keeps a remaining 0.4 seconds from being told as 0.
    /// </summary>
    private static string DescribeWait(string key, float seconds) =>
        Localization.GetMessageFormat(key, Utilities.MakeTime((long)MathF.Ceiling(seconds)));
}
