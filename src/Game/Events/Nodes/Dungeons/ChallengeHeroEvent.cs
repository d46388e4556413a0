namespace Hexbanner;

/// <summary>A battle in which the player leads another hero and a generated army.</summary>
public sealed class ChallengeHeroEvent : ScriptedDungeonEvent
{
    /// <summary>The scale of the hero in the start popup.</summary>
    public float enemySkinScaleX = 1, enemySkinScaleY = 1;

    /// <summary>Called after each battle with true for a victory.</summary>
    public static readonly Event<bool> onReportBattleFinish = new();

    /// <summary>Created by the <see cref="ScriptedDungeonEvent.onConfigure"/> routine.</summary>
    public ChallengeHeroData? challengeHeroData { get; set; }

    protected override bool isConfigured => challengeHeroData is not null;

    protected override void OnBattleFinish(JValue notification) => onReportBattleFinish.Fire(notification.Bool("win"));

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        challengeHeroData is null ? null : new ChallengeHeroBattleConfiguration(enemies, challengeHeroData, this, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        var popup = Popup.Spawn(Popup.Prototype<ChallengeHeroBattleStartPopup>());
        popup.battleConfig = battle;
        popup.challengeHeroData = challengeHeroData!;
        popup.onCancel = LeaveNode;
        popup.playerPanel.localScale = new Vector3(enemySkinScaleX, enemySkinScaleY, 0);
        return popup;
    }

    public override string DescribeRule() => Localization.GetMessage("ChallengeHeroBattleStartPopup.Hint");

    public override string FillCooldownLog(JObject log)
    {
        log["node"] = node.name;
        return "battle.challengeHero.cooldown";
    }
}
