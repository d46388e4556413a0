namespace Hexbanner;

/// <summary>
/// Data that the server must receive exactly once. It is sent with every save until the server has received one. The cookie of
/// that save tells whether more data was added since.
/// </summary>
public sealed partial class Player
{
    /// <summary>The total number of stars earned. The server counts the difference from the last save.</summary>
    public int starsEarned;

    /// <summary>Stars for the battle pass that the server hasn't confirmed yet.</summary>
    private int _starsDumped;

    public string LogDump(out int cookie)
    {
        cookie = ++_logDumpedCounter;
        _logDumped.Append(_log);
        _log.Clear();
        return _logDumped.ToString();
    }

    public void LogDumpClear(int cookie)
    {
        if (cookie == _logDumpedCounter)
            _logDumped.Clear();
    }

    public void LogRecover(string? log)
    {
        _logDumpedCounter++;
        _logDumped.Clear().Append(log);
        _log.Clear();
    }

    public bool IsImportantDump()
    {
        _grabbedImportant |= isImportant;
        isImportant = false;
        return _grabbedImportant;
    }

    public void IsImportantDumpClear() => _grabbedImportant = false;

    public void IsImportantDumpRecover(bool isImportant) => _grabbedImportant = isImportant;

    public void StarsDumpClear(int arrived) => _starsDumped = Math.Max(0, _starsDumped - arrived);

    public void StarsDumpRecover(int stars) => _starsDumped = stars;

    /// <summary>
    /// Data that is sent beside the save: the army that defends the player, the stars earned and his leadership.
    /// </summary>
    public JObject WriteExtraJson()
    {
        var extra = new JObject();
        if (level >= 30 && !DuelsConfiguration.IsEmptyPreset(DefensePreset)
            && DuelsConfiguration.MakePlayerArmyJson(GetPresetEquip(DefensePreset), DefensePreset, false, false) is { } army)
            extra["defenseArmy"] = army;
        _starsDumped += tasks.GetPendingStars();
        if (_starsDumped > 0)
            extra["stars"] = _starsDumped;
        extra["leadership"] = ((PlayerAttribute[])
        [
            PlayerAttribute.LeadershipBase, PlayerAttribute.LeadershipArchers, PlayerAttribute.LeadershipWarriors,
            PlayerAttribute.LeadershipDefenders, PlayerAttribute.LeadershipMages,
        ]).Select(attribute => (JValue)GetAttributeValue(attribute, mainEquipPreset)).ToJArray();
        return extra;
    }
}
