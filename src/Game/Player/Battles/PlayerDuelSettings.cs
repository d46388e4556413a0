namespace Hexbanner;

public enum DuelsMatchingMode { OnlineOnly, OnlineOften, OnlineRarely }

/// <summary>
/// The player's settings for duels, and the number of those that he has finished lately: the higher it is, the smaller the reward
/// of the next one.
/// </summary>
public sealed class PlayerDuelSettings
{
    public const int MaxCountWin = 20;
    private const float XpLossPerWin = 0.05f;
    private const float GoldOfTheBlessed = 1.5f;

    /// <summary>The recent duels, won or lost.</summary>
    private int _countWin;

    /// <summary>Seconds since a duel was last removed from the count.</summary>
    private float _time;

    public DuelsMatchingMode matchMode { get; set; } = DuelsMatchingMode.OnlineOften;
    public bool pvpTrimLeadership { get; set; } = true;

    private static PlayerCacheVars rules => Player.current.cache.vars;

    private float goldFactor => Math.Max(0, rules.startCoeffGold - rules.deltaDecreaseCoeffGold * _countWin);
    private float xpFactor => Math.Max(0, 1 - XpLossPerWin * _countWin);

    public void ReadJson(JObject? data)
    {
        _countWin = Math.Clamp(data.Int("winCount"), 0, MaxCountWin);
        _time = data.Float("winTime");
        matchMode = (DuelsMatchingMode)data.Int("matchMode", (int)DuelsMatchingMode.OnlineOften);
        pvpTrimLeadership = data.Bool("pvpTrimLeadership", true);
    }

    public void WriteJson(JObject data)
    {
        data["winCount"] = _countWin;
        data["winTime"] = _time;
        data["matchMode"] = (int)matchMode;
        data["pvpTrimLeadership"] = pvpTrimLeadership;
    }

    public void Step(float dt)
    {
        _time += dt;
        var cooldown = rules.cooldownWin;
        // The server can switch this off.
        if (cooldown <= 0 || _time < cooldown)
            return;
        var forgotten = (int)(_time / cooldown);
        _countWin = Math.Max(0, _countWin - forgotten);
        _time -= cooldown * forgotten;
    }

    /// <summary>Counts a live duel. The enemy's losses while he was connected also affect the reward.</summary>
    public void ConfigurationBattleResult(BattleScene scene, float coeff)
    {
        var blessed = Player.current.blessing.hasBlessing ? GoldOfTheBlessed : 1;
        var extra = MathF.Round(
            goldFactor * blessed * rules.onlineLossCoeff * scene.onlineLossLead * rules.fullLeadershipToGold);
        BattleResult.goldMinus = (int)MathF.Round(goldFactor * BattleResult.goldMinus);
        BattleResult.goldPlus = (int)MathF.Round(goldFactor * BattleResult.goldPlus) + (int)MathF.Round(extra * coeff);
        CountWin();
    }

    /// <summary>Counts a duel against a recorded army.</summary>
    public void ConfigurationBattleResultOffline(BattleScene scene)
    {
        BattleResult.goldPlus = (int)MathF.Round(goldFactor * BattleResult.goldPlus);
        CountWin();
    }

    private void CountWin()
    {
        BattleResult.xp = (int)(xpFactor * (rules.duelXPFactor * BattleResult.xp));
        if (_countWin < MaxCountWin)
            _countWin++;
        else
        {
            BattleResult.goldPlus = 0;
            BattleResult.goldMinus = 0;
            BattleResult.xp = 0;
        }
    }
}
