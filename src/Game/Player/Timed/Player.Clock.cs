namespace Hexbanner;

public sealed partial class Player
{
    internal const int MinutesPerRune = 15;
    private const float SecondsPerRune = 60 * MinutesPerRune;

    /// <summary>
    /// Advances all timers of the player. <paramref name="refreshTime"/> is set if the game was suspended meanwhile.
    /// </summary>
    public void Step(float dt, bool refreshTime)
    {
        for (var i = 0; i < _itemsTicking.Count;)
            if (_itemsTicking[i].Step(dt))
                i++;
            else
                _itemsTicking.RemoveAt(i);
        StepTimers(dt);
        unitRefill.Step(dt, refreshTime);
        RecoverRunes(dt);
        foreach (var chest in _chests)
            chest.Step(dt);
        blessing.Step(dt);
        autobattleFree.Step(dt);
        foreach (var plugin in _plugins)
            plugin.Step(dt);
        duelSettings.Step(dt);
        if (_parcelCheckTime is not null)
            _parcelCheckTimePassed += dt;
    }

    /// <summary>
    /// The clock was ahead and has been set back while the game is running. Otherwise the next save would hide that from <see cref="ReadJson"/>,
    /// and nodes of the map would stay closed until the clock has caught up.
    /// </summary>
    public void MoveTimesBack(TimeSpan error)
    {
        StoredTimes.MoveBack(worldMapData, Clock.utcNow, error);
        StoredTimes.MoveBack(variables, Clock.utcNow, error);
        offers.MoveTimesBack(error);
        if (lastTimeSaveUtc > Clock.utcNow)
            lastTimeSaveUtc -= error;
        // Otherwise the player wouldn't notice newer invitations to battles of his clan.
        if (timeWatchingBoss.ToUniversalTime() > Clock.utcNow)
            timeWatchingBoss = (timeWatchingBoss.ToUniversalTime() - error).ToLocalTime();
    }

    private void StepTimers(float dt)
    {
        if (CountDown(ref _itemsEnchantCooldown, dt))
            _itemsEnchantCooldownTimestamp = 0;
        if (CountDown(ref _timeLastCampaignWin, dt))
            _campaignWinStreak = NoFury;
        if (CountDown(ref _timeLastVolcanoWin, dt))
            _volcanoWinStreak = NoFury;
        if (CountDown(ref _timeLastSandWin, dt))
            _sandWinStreak = NoFury;
        CountDown(ref teamFightBattleTimer, dt);
        CountDown(ref teamFightCancelTimer, dt);
        CountDown(ref reserveEmailTimer, dt);
        CountDown(ref huntFactionTimer, dt);
        CountDown(ref huntAttemptTimer, dt);
    }

    /// <summary>Reduces a timer; true if it has just reached 0.</summary>
    private static bool CountDown(ref float timer, float dt)
    {
        if (timer <= 0)
            return false;
        timer = Math.Max(0, timer - dt);
        return timer == 0;
    }

    /// <summary>Regenerates runes. The timer also runs while the runes are full.</summary>
    private void RecoverRunes(float dt)
    {
        if (level < MinLevelOfSpells)
            return;
        _runeRecoveryTime += dt;
        if (_runeRecoveryTime < SecondsPerRune)
            return;
        var recovered = (int)(_runeRecoveryTime / SecondsPerRune);
        _runeRecoveryTime -= recovered * SecondsPerRune;
        AddRunes(Math.Min(recovered, this.GetMaxRunes() - runes));
    }
}
