namespace Hexbanner;

/// <summary>
/// What the server must receive once: each save takes it along until one has arrived. A cookie tells the save that arrived
/// whether another has taken more since.
/// </summary>
public sealed partial class Player
{
    /// <summary>All stars of this game. The server counts by how much it has grown since the last save.</summary>
    public int starsEarned;

    /// <summary>Stars of the battle pass on their way.</summary>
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

    /// <summary>What the server is told beside the save: what others fight against, and what the player has earned.</summary>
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
