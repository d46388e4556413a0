/*
 * Takes a campaign battle from scene set-up to its logged end. Set-up adds tutorials and loot and
 * passes the difficulty, fury and skin to the enemy's AI. ConfigureBattleResult then fills the
 * static BattleResult, which the log written in BattleEnd reads, so it has to run first. Battles
 * without a map node skip the start, win and lose events of the analytics.
 */
namespace Hexbanner;

// The course of the battle: scene set-up, start, result and end.
public sealed partial class CampaignBattleConfiguration
{
    /// <summary>
    /// The base class has a private constant of the same value for the same rule. Change both
    /// together, or gold and experience will follow different levels.
    /// </summary>
    private const int MinLevelToLose = 7;

    public override void AwakeBattleScene(BattleScene scene)
    {
        // The base logs the units used and adds the morale script.
        base.AwakeBattleScene(scene);
        SpellTutorial.AddIfDue(scene);
        SpecialTutorial.AddIfDue(scene);
        ItemResourcesBattleScript.AddTo(scene, _loot);
        scene.isAdditionalContent = _isAdditionalContent;
        if (!string.IsNullOrEmpty(nodeName))
            PlatformExtrasManager.LogStartBattle(_campaign, _battle);
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        // Only an AI on the enemy's side is tuned. Any other side, or null, goes back as the base
        // made it.
        if (side is not BattleCpuPlayer { side: PlayerSide.Enemy } ai)
            return side;
        if (_difficultyFactor != 1)
            ai.adjustDifficulty = _difficultyFactor;
        ai.adjustFury = _furyFactor;
        ai.skinId = leader;
        return side;
    }

    public override void BattleStart(BattleScene scene)
    {
        var player = Player.current;
        // GetPreset returns this stored number, so switching squads later doesn't change which
        // squad counts as the one that fought.
        player.campaignPreset = player.currentPreset;
        var log = Describe();
        log["army"] = GetPlayerArmyLog();
        player.LogAction("battle.campaign.start", log);
    }

    public override void ConfigureBattleResult(BattleScene scene)
    {
        ConfigureBattleResultBase(scene, 1, 1);
        var player = Player.current;
        if (!BattleResult.win && player.level < MinLevelToLose)
        {
            BattleResult.goldPlus = 0;
            BattleResult.goldMinus = 0;
        }
        // Stands before the check of the node, so a victory without a map node updates the fury
        // too.
        if (BattleResult.win && storyFuryPercent > 0)
            player.UpdateCampaignFury(storyFuryPercent, storyFuryTimer, _contentType);
        if (string.IsNullOrEmpty(nodeName))
            return;
        if (BattleResult.win)
            PlatformExtrasManager.LogWinBattle(_campaign, _battle);
        else
            PlatformExtrasManager.LogLoseBattle(_campaign, _battle);
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        var log = Describe();
        FillBattleEndLog(scene, log);
        Player.current.LogAction("battle.campaign.end", log);
        NoteResult(win);
    }

    public override string FillAutoBattleLog(JObject log)
    {
        (log["campaign"], log["battle"], log["army"]) = (_campaign, _battle, GetPlayerArmyLog());
        return "battle.campaign.auto";
    }

    /// <summary>
    /// Makes a new object on each call, so callers can add their own keys to it.
    /// </summary>
    private JObject Describe() => new() { ["campaign"] = _campaign, ["battle"] = _battle };
}
