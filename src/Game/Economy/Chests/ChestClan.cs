namespace Hexbanner;

/// <summary>The state of the chest that the player's clan can win at each clan event.</summary>
public sealed class ChestClan : Chest
{
    /// <summary>Players who join a clan less than this before the end of an event don't share its chest.</summary>
    public const int ClanMemberDelaySeconds = 3 * 24 * 3600;

    private static readonly TimeSpan BeginnerTime = TimeSpan.FromDays(7);

    private bool _isBeginner;
    public DateTime _timeJoinClan;

    /// <summary>The end of the current event.</summary>
    public DateTime _activeTo;

    public DateTime _timeEndChest;
    public DateTime _prevTimeEndChest;

    /// <summary>The id of the event that the state belongs to.</summary>
    public int currentId { get; private set; }

    /// <summary>The id of the event whose chest was collected last.</summary>
    public long collectedId { get; private set; }

    public bool isCollected { get; private set; }

    public override string id => "clan";

    /// <summary>Whether the player has recently joined a clan that isn't his first.</summary>
    public bool isBeginner => _isBeginner = _isBeginner && _activeTo - _timeJoinClan <= BeginnerTime;

    public override string GetAdjective() => Localization.GetMessage("ChestClan.Clan");

    public void JoinClan(int currentId, DateTime activeTo, DateTime timeJoinUtc, bool isFirstClan)
    {
        this.currentId = currentId;
        _activeTo = activeTo;
        _timeJoinClan = timeJoinUtc;
        isCollected = true;
        var isLate = (activeTo - timeJoinUtc).TotalSeconds <= ClanMemberDelaySeconds;
        _isBeginner = isLate && !isFirstClan;
        if (isLate)
            collectedId = currentId;
        Player.current.Save(false);
    }

    public void CreateClan()
    {
        _isBeginner = false;
        isCollected = true;
        currentId = -1;
    }

    /// <summary>
    /// Called when the clan events have been loaded. When a new event has begun, the chest of the last one can be collected if
    /// the clan has earned it.
    /// </summary>
    public void UpdateChest(ChestClanEventBase currentEvent, ChestClanEventBase previousEvent)
    {
        if (_timeEndChest != default)
        {
            if (_timeEndChest < currentEvent.activeTo)
                isCollected = !previousEvent.availableChest;
            _timeEndChest = default;
        }
        else if (currentId == currentEvent.id)
            return;
        else
            isCollected = !previousEvent.availableChest || previousEvent.id == collectedId;
        currentId = currentEvent.id;
        _activeTo = currentEvent.activeTo;
        Player.current.Save(false);
    }

    public void CollectChest(long id)
    {
        collectedId = id;
        isCollected = true;
        Player.current.onChestClanConsume.Fire(Player.current);
    }

    /// <param name="formerId">The event whose chest was collected before, if that is known.</param>
    public void CollectChestRollback(long id, long? formerId = null)
    {
        isCollected = id != collectedId;
        if (!isCollected)
            collectedId = formerId ?? collectedId;
    }

    public override void WriteJson(JObject data)
    {
        data["currentId"] = currentId;
        data["collectedId"] = collectedId;
        data["isBeginner"] = isBeginner;
        data["isCollected"] = isCollected;
        data["timeJoinClan"] = _timeJoinClan;
        if (_timeEndChest == default)
            return;
        data["timeEndChest"] = _timeEndChest;
        data["prevTimeEndChest"] = _prevTimeEndChest;
    }

    public override void ReadJson(JObject? data)
    {
        // Resets everything, since the object can still hold the state of the previous player.
        if (data is null)
        {
            currentId = 0;
            collectedId = 0;
            _isBeginner = false;
            isCollected = false;
            _timeJoinClan = _activeTo = _timeEndChest = _prevTimeEndChest = default;
            return;
        }
        currentId = data.Int("currentId", -1);
        collectedId = data.Long("collectedId", -1);
        _isBeginner = data.Bool("isBeginner");
        isCollected = data.Bool("isCollected", true);
        _timeJoinClan = data.DateTimeUtc("timeJoinClan");
        _timeEndChest = data.DateTimeUtc("timeEndChest");
        _prevTimeEndChest = data.DateTimeUtc("prevTimeEndChest");
    }
}
