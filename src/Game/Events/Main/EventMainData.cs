/*
 * Turns the server's reply on the main event into fields, judges whether it can be shown, and
 * tells when the stage's chest is ready. The constructor doesn't validate: a missing value often
 * becomes -1 and is kept as it is. Validate then returns the tag of the first problem or null, and
 * leaves the conditions of a single task to ValidateTask. hasReward and isChestFirst compare the
 * parsed progress, so they are meaningful for a reply that has passed Validate.
 */
namespace Hexbanner;

/// <summary>The reply to "getMainEvent": the event, its current stage, the player's progress, and the super prize.</summary>
public sealed class EventMainData
{
    private const int PointsOnlineFactionCount = 5;

    public readonly EventType type;
    public readonly float secondsLeft;
    public readonly bool isDisabled;

    public readonly string caption;
    public readonly int imageId;
    public readonly int minLevel;

    public readonly EventMainPopup.EventMainTask task;
    public readonly EventMainPopup.StageReference reference;
    public readonly int currentStage, totalStages;
    /// <summary>
    /// The stage is done when amount reaches needAmount, so 10 of 10 suffices. myAmount is -1 when
    /// absent, and Validate doesn't look at it.
    /// </summary>
    public readonly int amount, needAmount, myAmount;

    /// <summary>All stages are done; in some events the player can go on fighting for more gold.</summary>
    public readonly bool isRewarded, freeSparring;

    public readonly float freeGoldFactor, minLeadFactor;
    public readonly bool raceHeroNeeded;

    /// <summary>Class names of the creatures that the stage wants defeated.</summary>
    public readonly List<string> creatures;

    public readonly CreatureFaction faction;
    public readonly int factionCount, minUnitsCount;

    /// <summary>The factions that have fought since the last reset. Null when a team fight's reply lacks them.</summary>
    public readonly List<CreatureFaction>? usedFactions;

    /// <summary>Seconds until the used factions can fight again.</summary>
    public readonly float nextReset;

    public readonly int eventId;
    public readonly EventMainPopup.ClanteamStatus clanteamStatus;
    public readonly int clanteamLimit, clanteamTeams;
    public readonly string clanteamLeader;
    public readonly int patrolAssembleExtraDiamonds, patrolAssembleExtraDiamondsStep;
    public readonly int patrolBattleTimer, patrolBattleCancel;

    public readonly RewardType rewardType;
    public readonly int rewardAmount;
    public readonly string creatureName;

    /// <summary>The chance of the super prize in percent. Opening a stage's chest can update it.</summary>
    public float rewardChance;

    public EventMainData(JObject data)
    {
        var basis = data.Object("base");
        // The cast accepts any number, even one without an enum member; Validate sorts those out
        // with Enum.IsDefined.
        type = (EventType)basis.Int("type", -1);
        secondsLeft = basis.Float("secondsLeft");
        isDisabled = basis.Bool("disabled");

        var about = data.Object("event");
        caption = Tables.GetEventCaption(about.Int("caption"));
        imageId = about.Int("image", -1);
        minLevel = about.Int("minLevel", -1);

        var stage = data.Object("stage");
        task = (EventMainPopup.EventMainTask)stage.Int("task", -1);
        reference = (EventMainPopup.StageReference)stage.Int("currentStageReference", -1);
        // A team fight reports its progress in factions, so the two stage fields are filled from
        // "factions" and "totalFactions" instead.
        var countsFactions = task == EventMainPopup.EventMainTask.TeamFight;
        currentStage = stage.Int(countsFactions ? "factions" : "currentStage", -1);
        totalStages = stage.Int(countsFactions ? "totalFactions" : "totalStages", -1);
        amount = stage.Int("amount", -1);
        needAmount = stage.Int("num", -1);
        myAmount = stage.Int("myAmount", -1);
        isRewarded = stage.Bool("isRewarded");
        freeSparring = stage.Bool("freeSparring");
        freeGoldFactor = stage.Float("freeGoldFactor", 1);
        minLeadFactor = stage.Float("minLeadFactor", 0.7f);
        raceHeroNeeded = stage.Bool("raceHeroNeeded");
        // A missing array gives an empty list and an entry that isn't text gives "", so
        // ValidateTask can tell the two apart for a Kill task.
        creatures = [.. (stage.Array("creature") ?? []).Select(name => name.String() ?? "")];
        faction = (CreatureFaction)stage.Int("faction", -1);
        // A duel for points ignores the reply's count and takes 5, which is why ValidateTask
        // checks factionCount for WinPvp but not for this task.
        factionCount = task == EventMainPopup.EventMainTask.PointsOnlineDuel ? PointsOnlineFactionCount : stage.Int("factionCount", -1);
        minUnitsCount = stage.Int("minUnitsCount", 3);
        // An absent array stays null because an empty list is valid: no faction has fought yet. An
        // unreadable entry becomes -1, which ValidateTask rejects for a team fight.
        usedFactions = stage.Array("usedFactions")?.Select(used => (CreatureFaction)used.Int(-1)).ToList();
        nextReset = stage.Float("nextReset", -1);

        eventId = stage.Int("eventId", -1);
        clanteamStatus = (EventMainPopup.ClanteamStatus)stage.Int("clanteamStatus", -1);
        clanteamLimit = stage.Int("clanteamLimit", -1);
        clanteamTeams = stage.Int("clanteamTeams", -1);
        clanteamLeader = stage.String("clanteamLeader") ?? "";
        patrolAssembleExtraDiamonds = stage.Int("patrolAssembleExtraDiamonds", -1);
        patrolAssembleExtraDiamondsStep = stage.Int("patrolAssembleExtraDiamondsStep", -1);
        patrolBattleTimer = stage.Int("patrolBattleTimer", -1);
        patrolBattleCancel = stage.Int("patrolBattleCancel", -1);

        var reward = data.Object("reward");
        rewardType = (RewardType)reward.Int("type", -1);
        rewardAmount = reward.Int("amount");
        creatureName = reward.String("creature") ?? "";
        // Diamonds have a chance of their own in the reply; the other reward types read the
        // creature's.
        rewardChance = reward.Float(rewardType == RewardType.Diamonds ? "diamondChance" : "creatureChance");
    }

    /// <summary>Whether the player can open the chest of the stage.</summary>
    public bool hasReward => !isRewarded && amount >= needAmount;

    /// <summary>
    /// Whether the server counts nothing until the chest is open. Battles of teams go on, and points of the duellists' tournament count
    /// for its next stage.
    /// </summary>
    public bool isChestFirst => hasReward && task switch
    {
        EventMainPopup.EventMainTask.TeamFight or EventMainPopup.EventMainTask.Patrol => false,
        EventMainPopup.EventMainTask.PointsOnlineDuel => currentStage == totalStages,
        _ => true,
    };

    /// <summary>The tag of the first validation error, for the log. Null when the reply can be shown.</summary>
    public string? Validate()
    {
        // Unknown is itself a member, with the value -1, so IsDefined alone would let a missing
        // type through.
        if (!Enum.IsDefined(type) || type == EventType.Unknown)
            return "onResolveBaseData";
        // Stands before the general test, which would also catch this, to give team fights a tag
        // of their own.
        if (task == EventMainPopup.EventMainTask.TeamFight && Math.Min(currentStage, totalStages) < 0)
            return "onResolveStageData_parse_teamFight_error";
        // The nested Math.Min yields the smallest of four numbers, so one missing value is enough:
        // stages 2 and 5 with amounts 10 and -1 give -1. A task number without an enum member
        // passes here and is caught by ValidateTask.
        if (task == EventMainPopup.EventMainTask.Unknown || reference == EventMainPopup.StageReference.Unknown
            || Math.Min(Math.Min(currentStage, totalStages), Math.Min(needAmount, amount)) < 0)
            return "onResolveStageData_parse_error";
        if (ValidateTask() is { } error)
            return error;
        if (!Enum.IsDefined(rewardType) || rewardType == RewardType.Unknown)
            return "onResolveRewardData_unknown_reward_error";
        // The name matters for a creature prize alone; for others it may stay empty, as the
        // constructor leaves it when absent.
        if (rewardType == RewardType.Creature && CreatureMetadata.Find(creatureName) is null)
            return "onConfigureReward_empty_creature_error";
        return minLevel < 0 ? "onConfigureEvent_error" : null;
    }

    /// <summary>
    /// An arm whose condition fails passes the task on to the arms below, so their order decides
    /// the tag: a Kill list with a blank name is reported for that, not for an unknown class. The
    /// last arm accepts tasks that met no error and rejects numbers outside the enum.
    /// </summary>
    private string? ValidateTask() => task switch
    {
        EventMainPopup.EventMainTask.Kill when creatures.Count == 0 => "onResolveStageData_parse_creature_error",
        EventMainPopup.EventMainTask.Kill when creatures.Contains("") => "onResolveStageData_parse_creature_item_error",
        EventMainPopup.EventMainTask.Kill when creatures.Exists(name => CreatureMetadata.Find(name) is null) => "onConfigureTaskKill_error",
        EventMainPopup.EventMainTask.WinPvp when factionCount < 0 || faction < 0 => "onResolveStageData_parse_pvpTask_error",
        EventMainPopup.EventMainTask.PointsOnlineDuel when faction < 0 => "onResolveStageData_parse_pvpTask_error",
        EventMainPopup.EventMainTask.TeamFight when usedFactions is null => "onResolveStageData_parse_usedFactions_error",
        EventMainPopup.EventMainTask.TeamFight when usedFactions.Exists(used => used < 0) =>
            "onResolveStageData_parse_usedFactions_item_error",
        EventMainPopup.EventMainTask.Patrol when clanteamStatus == EventMainPopup.ClanteamStatus.Unknown || clanteamLimit < 1
            || clanteamTeams < 0 || eventId < 0 => "onResolveStageData_bad_patrol",
        _ => Enum.IsDefined(task) ? null : "onResolveStageData_wrong_task_error",
    };
}
