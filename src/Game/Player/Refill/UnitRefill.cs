using System.Collections.ObjectModel;

namespace Hexbanner;

/// <summary>
/// Six offers of creatures in the market, which are replaced every night. The server draws them; offline the client does.
/// </summary>
public sealed partial class UnitRefill
{
    public const int FirstPrice = 50;
    public const int ZeroPrice = 30;

    /// <summary>The least number of slots that must have changed after a refresh.</summary>
    public const int MinCountDifferentUnit = 3;

    private const int MaxRolls = 30;

    /// <summary>
    /// From here on the market sells them. The first offers wait for it, or they would be only the two kinds of a new game.
    /// </summary>
    public const int MinLevel = 6;

    public static readonly TimeSpan MinTimeToUpdate = TimeSpan.FromHours(2);

    /// <summary>The time of the daily refresh, in UTC.</summary>
    public static readonly TimeSpan RefreshTime = TimeSpan.FromMinutes(5);

    /// <summary>Raised when there are new offers.</summary>
    public readonly Event<UnitRefill> onRefresh = new();

    /// <summary>The price of the next refresh in diamonds. On one day, each price is the sum of the two before.</summary>
    public int costForUpdate = FirstPrice;

    public int _previousCost = ZeroPrice;
    public bool _isLocking;
    public float _timeLeft;
    public int _freeAttempts;
    public DateTime _updateOnUtc = GetNextRefresh();

    public readonly Slot[] _slots =
    [
        new BasicSlot(), new CommonSlot(), new RareSlot(3, "rare"), new RareSlot(6, "rare1"),
        new EliteSlotOnly(3, "elite"), new EliteSlotOnly(8, "elite1"),
    ];

    public UnitRefill() => slots = Array.AsReadOnly<UnitRefillSlot>(_slots);

    public ReadOnlyCollection<UnitRefillSlot> slots { get; }

    public int freeAttempts => _freeAttempts;

    public int secondsToRefresh
    {
        get
        {
            if (_timeLeft <= 0)
                _timeLeft = GetSecondsLeft();
            return Math.Max(0, (int)MathF.Round(_timeLeft));
        }
    }

    private static DateTime GetNextRefresh() => Clock.utcNow.Date.AddDays(1) + RefreshTime;

    private float GetSecondsLeft()
    {
        // The clock may have been ahead when the date was set.
        if (_updateOnUtc > GetNextRefresh())
            _updateOnUtc = GetNextRefresh();
        return (float)(_updateOnUtc - Clock.utcNow).TotalSeconds;
    }

    /// <param name="refreshTime">True after the game was suspended: the date is checked again.</param>
    public void Step(float dt, bool refreshTime)
    {
        _timeLeft -= dt;
        if (!Remote.isAuthenticated || Player.current.level < MinLevel || (_timeLeft > 0 && !refreshTime))
            return;
        _timeLeft = GetSecondsLeft();
        if (_timeLeft > 0)
            return;
        StartNewDay();
        ResolveFreeAttempts();
        StartRefresh(false, 0);
    }

    private void StartNewDay() => (costForUpdate, _previousCost, _updateOnUtc) = (FirstPrice, ZeroPrice, GetNextRefresh());

    /// <summary>Free refreshes, which come with a blessing.</summary>
    public void ResolveFreeAttempts() => _freeAttempts = GetBlessedAttempts();

    private static int GetBlessedAttempts() => (int)Player.current.blessing.GetBonusValue(BlessBonusType.Refill, -1, false);

    /// <summary>Gives the free refreshes of a blessing once, and stores that in a variable of the player.</summary>
    public void CheckRefill(string var, int val)
    {
        var player = Player.current;
        if (player.variables.Bool(var) || val >= GetBlessedAttempts())
            return;
        ResolveFreeAttempts();
        player.variables[var] = true;
        player.Save(false);
    }

    public void InitializeBy(IReadOnlyList<string?> units)
    {
        for (var i = 0; i < Math.Min(units.Count, _slots.Length); i++)
            _slots[i].Init(units[i]);
    }

    public void SetExtraDate(DateTime date)
    {
        _updateOnUtc = date + RefreshTime;
        _timeLeft = GetSecondsLeft();
    }

    public string?[] GetCurrentSlots() => Array.ConvertAll(_slots, slot => slot.creature?.className);

    /// <summary>The offers as an entry for the action log.</summary>
    public JObject GetSlots()
    {
        var offers = new JArray();
        for (var i = 0; i < _slots.Length; i++)
            if (_slots[i].creature is { } unit)
                offers.Add(new JObject { ["num"] = i + 1, ["id"] = unit.className });
        return new JObject { ["slots"] = offers, ["diamonds"] = -_previousCost };
    }

    public void WriteJson(JObject data)
    {
        data["updateOn"] = _updateOnUtc;
        var offers = new JObject();
        foreach (var slot in _slots)
        {
            var offer = new JObject();
            slot.WriteJson(offer);
            offers[slot.id] = offer;
        }
        data["slots"] = offers;
        data["freeAttempts"] = _freeAttempts;
        data["costUpdate"] = costForUpdate;
        data["previousCost"] = _previousCost;
    }

    public void ReadJson(JObject? data)
    {
        _updateOnUtc = data.DateTimeUtc("updateOn", GetNextRefresh());
        _timeLeft = 0;
        foreach (var slot in _slots)
            slot.ReadJson(data.Object("slots").Object(slot.id));
        costForUpdate = data.Int("costUpdate", FirstPrice);
        _previousCost = data.Int("previousCost", ZeroPrice);
        _freeAttempts = data.Int("freeAttempts");
    }
}
