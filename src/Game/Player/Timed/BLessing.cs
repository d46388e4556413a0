namespace Hexbanner;

/// <summary>
/// A time of grace. While it lasts, the player has the bonuses that the server lists; more blessing points
/// make them greater.
/// </summary>
public sealed class BLessing
{
    private const int OwnPoints = -1;

    /// <summary>It began or ended.</summary>
    public readonly Event onChangeState = new();

    /// <summary>Seconds left.</summary>
    public float _time;

    public float time => _time;
    public bool hasBlessing => _time > 0;

    /// <summary>Points of -1 are the player's own, which only count while he is blessed.</summary>
    public bool GetBonusAvailable(BlessBonusType bonusType, int points) =>
        (points != OwnPoints || hasBlessing) && Find(bonusType) is { } bonus
            && Tables.GetBlessLevel(points) >= bonus.levelAvailable;

    public int GetBonusLevelAvailable(BlessBonusType bonusType) => Find(bonusType)?.levelAvailable ?? -1;

    private static BlessBonus? Find(BlessBonusType type) => BlessBonus.GetBonuses()?.Find(bonus => bonus.type == type);

    /// <summary>What a bonus is worth; with <paramref name="self"/> only while the player is blessed.</summary>
    public float GetBonusValue(BlessBonusType bonusType, int points, bool self)
    {
        if (!hasBlessing && (self || bonusType == BlessBonusType.Refill))
            return 0;
        return BlessBonus.GetBonuses()?.Find(bonus => bonus.type == bonusType && bonus.grades is not null) is { grades: { } grades }
            ? grades[Math.Min(Tables.GetBlessLevel(points), grades.Length - 1)]
            : 0;
    }

    public float UpdateXp(float xpCount) => Raise(xpCount, BlessBonusType.Exp);

    public float UpdateGold(float goldCount) => Raise(goldCount, BlessBonusType.Gold);

    private float Raise(float count, BlessBonusType type) => count + count * GetBonusValue(type, OwnPoints, true);

    public float UpdateItemResources(float count) =>
        GetBonusAvailable(BlessBonusType.Resources, OwnPoints) ? count * 1.5f : count;

    /// <summary>Whether a purchase of so many seconds would still fit.</summary>
    public bool CanAddTime(float time) => time > 0 && _time + time <= Player.current.cache.vars.maxTimeBlessing;

    public void AddTime(float time)
    {
        _time += time;
        if (_time <= time)
            ReportState();
    }

    private void ReportState()
    {
        onChangeState.Fire();
        Player.current.unitRefill.ResolveFreeAttempts();
    }

    /// <summary>Whether the blessing can be had by subscription.</summary>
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

    public void ReadJson(JObject? data) => _time = data.Float("time");
}
