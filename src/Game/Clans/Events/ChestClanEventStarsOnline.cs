namespace Hexbanner;

// Events that count the stars of daily tasks, and give extra stars for PvP battles.

public sealed class ChestClanEventStarsOnlineWin : ChestClanEventScored
{
    private int starsForOnlineWin, maxAmountOnlineWin, raidbossStars;

    /// <summary>The PvP battles that the player has won during the event.</summary>
    public int valueOnlineWin { get; init; }

    public override ChestClanType chestType => ChestClanType.StarsOnlineWin;

    protected override bool ReadRules(JObject data)
    {
        starsForOnlineWin = data.Int("starsForOnlineWin");
        maxAmountOnlineWin = data.Int("maxAmountOnlineWin");
        raidbossStars = data.Int("raidbossStars");
        return true;
    }

    protected override IEnumerable<(string, string)> GetHelpLines() =>
    [
        ("star", Localization.GetMessage("ClansPopupClan.CollectStars")),
        ("banner_win", Localization.GetMessageFormat("ChestClanEventStarsOnlineWin.Reward",
            starsForOnlineWin, Math.Min(maxAmountOnlineWin, valueOnlineWin), maxAmountOnlineWin)),
        ("boss1", Localization.GetMessageFormat("ChestClanEventStarsOnlineWin.Desc3", raidbossStars)),
    ];
}

public sealed class ChestClanEventStarsOnlineKills : ChestClanEventScored
{
    private int maxAmountOnlineKills, raidbossStars;

    /// <summary>The enemy stacks that the player has killed in PvP battles during the event.</summary>
    public int valueOnlineKills { get; init; }

    public override ChestClanType chestType => ChestClanType.StarsOnlineKills;

    protected override bool ReadRules(JObject data)
    {
        maxAmountOnlineKills = data.Int("maxAmountOnlineKills");
        raidbossStars = data.Int("raidbossStars");
        return true;
    }

    protected override IEnumerable<(string, string)> GetHelpLines()
    {
        var vars = Player.current.cache.vars;
        // In this mode, each killed stack gives two stars.
        var (key, stars) = vars.duelStarsMode > 0 ? ("Desc3", 2) : ("Desc1", 1);
        return
        [
            ("star", Localization.GetMessage("ClansPopupClan.CollectStars")),
            ("medal_kills", Localization.GetMessageFormat("ChestClanEventStarsOnlineKills." + key,
                stars * Math.Min(maxAmountOnlineKills, valueOnlineKills), stars * maxAmountOnlineKills)),
            ("chest_random_average", Localization.GetMessageFormat("ChestClanEventStarsOnlineKills.Desc", vars.medalsToUnlock)),
            ("boss1", Localization.GetMessageFormat("ChestClanEventStarsOnlineKills.Desc2", raidbossStars)),
        ];
    }
}
