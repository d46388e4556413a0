namespace Hexbanner;

public sealed partial class Player
{
    private const float SecondsPerRune = 900;

    /// <summary>
    /// Lets time pass for everything that the player waits for. After a time away <paramref name="refreshTime"/>
    /// is set.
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

    /// <summary>True when the timer has just run out.</summary>
    private static bool CountDown(ref float timer, float dt)
    {
        if (timer <= 0)
            return false;
        timer = Math.Max(0, timer - dt);
        return timer == 0;
    }

    /// <summary>The time counts also while there is no room for another rune.</summary>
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
