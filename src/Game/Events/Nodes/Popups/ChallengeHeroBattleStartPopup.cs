namespace Hexbanner;

/// <summary>The start popup of a hero challenge. It shows the hero instead of the player's squad.</summary>
public sealed partial class ChallengeHeroBattleStartPopup : BattleStartPopup
{
    public ChallengeHeroData challengeHeroData { get; set; } = null!;
    public ClipController iconHero;

    /// <summary>The hero's symbol, on both sides of him.</summary>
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
