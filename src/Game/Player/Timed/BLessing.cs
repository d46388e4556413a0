namespace Hexbanner;

/// <summary>
/// The blessing: a subscription-like bonus for a limited time. While it is active, the player has the bonuses that the server
/// lists, which increase with his blessing points.
/// </summary>
public sealed class BLessing
{
    private const int OwnPoints = -1;

    /// <summary>Raised when the blessing begins or ends.</summary>
    public readonly Event onChangeState = new();

    /// <summary>The remaining time in seconds. A float would be too inexact to subtract the duration of a frame from several days.</summary>
    public double _time;

    public float time => (float)_time;
    public bool hasBlessing => _time > 0;

    /// <summary>With -1, the player's own points are used, which only count while the blessing is active.</summary>
    public bool GetBonusAvailable(BlessBonusType bonusType, int points) =>
        (points != OwnPoints || hasBlessing) && Find(bonusType) is { } bonus
            && Tables.GetBlessLevel(points) >= bonus.levelAvailable;

    public int GetBonusLevelAvailable(BlessBonusType bonusType) => Find(bonusType)?.levelAvailable ?? -1;

    private static BlessBonus? Find(BlessBonusType type) => BlessBonus.GetBonuses()?.Find(bonus => bonus.type == type);

    /// <summary>The value of a bonus; with <paramref name="self"/> only while the blessing is active.</summary>
    public float GetBonusValue(BlessBonusType bonusType, int points, bool self)
    {
        if (!hasBlessing && (self || bonusType == BlessBonusType.Refill))
            return 0;
        return BlessBonus.GetBonuses()?.Find(bonus => bonus.type == bonusType && bonus.grades is not null) is { grades: { } grades }
            ? grades[Math.Min(Tables.GetBlessLevel(points), grades.Length - 1)]
            : 0;
    }

    public float UpdateXp(float xpCount) => ApplyBonus(xpCount, BlessBonusType.Exp);

    public float UpdateGold(float goldCount) => ApplyBonus(goldCount, BlessBonusType.Gold);

    private float ApplyBonus(float count, BlessBonusType type) => count + count * GetBonusValue(type, OwnPoints, true);

    public float UpdateItemResources(float count) =>
        GetBonusAvailable(BlessBonusType.Resources, OwnPoints) ? count * 1.5f : count;

    /// <summary>Whether the remaining time plus so many seconds would stay within the limit.</summary>
    public bool CanAddTime(float time) => time > 0 && _time + time <= Player.current.cache.vars.maxTimeBlessing;

    public void AddTime(float time)
    {
        _time += time;
        if (_time <= time)
            ReportState();
    }

    private void ReportState()
    {
        Player.current.unitRefill.ResolveFreeAttempts();
        onChangeState.Fire();
    }

    /// <summary>Whether the blessing is available as a subscription.</summary>
    public bool CanUseSubs()
    {
        var vars = Player.current.cache.vars;
        return vars.subsIosAvailable || vars.subsAndroidAvailable || vars.subsSteamAvailable;
    }

    public void Step(float dt)
    {
        if (!hasBlessing)
            return;
        _time -= dt;
        if (_time > 0)
            return;
        _time = 0;
        ReportState();
        var player = Player.current;
        player.mainEquipPreset = player.currentEquipPreset = 0;
        player.RefreshState();
        player.LogAction("blessing.end", new JObject
        {
            ["date"] = Clock.utcNow.ToLocalTime(),
            ["timezone"] = Clock.localNow.Offset.ToString(),
        });
    }

    public void WriteJson(JObject data)
    {
        if (hasBlessing)
            data["time"] = _time;
    }

    public void ReadJson(JObject? data) => _time = data.Double("time");
}
