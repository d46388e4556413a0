namespace Hexbanner;

/// <summary>Before a battle in which the player leads another hero's army. The hero stands in place of the squad.</summary>
public sealed partial class ChallengeHeroBattleStartPopup : BattleStartPopup
{
    public ChallengeHeroData challengeHeroData { get; set; } = null!;
    public ClipController iconHero;

    /// <summary>The hero's sign, at both sides of him.</summary>
    public QvSprite effectsSpriteLeft, effectsSpriteRight;

    protected override void ConfigureKind()
    {
        Kit.PlayClip(iconHero, Skin.Find(Skin.BattleKey, challengeHeroData.skinId)?.idleAnimation is { } idle
            ? new(idle.name, idle, ClipLoopMode.Loop)
            : null);
        effectsSpriteLeft.Play(challengeHeroData.effects);
        effectsSpriteRight.Play(challengeHeroData.effects);
    }

    protected override void ConfigurePlayerPanel() { }

    protected override void ConfigureRefillText() { }

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("ChallengeHeroBattleStartPopup.GoldPercent", challengeHeroData.coeffGold);
}
