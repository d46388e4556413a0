using System.Collections;

namespace Hexbanner;

/// <summary>
/// How the battle ended: the losses of both sides, and what it brought, counted up in front of the player. A tap
/// anywhere brings the counting to its end.
/// </summary>
public sealed partial class BattleEndPopup : Popup
{
    /// <summary>Seconds after which the popup closes by itself.</summary>
    private const float TimeToClose = 60;

    public QvSprite hero;

    /// <summary>Light behind the hero who has won.</summary>
    public QvSprite glory;

    public QvButtonBase okButton;

    /// <summary>Everywhere.</summary>
    public QvButton globalTap;

    public QvTextMesh titleText;
    public string victorySound = "";
    public string defeatSound = "";

    /// <summary>Leaves the battle.</summary>
    public Action? OK;

    public bool noHealing;
    public bool isPvpBattle;

    /// <summary>The computer played for the player.</summary>
    public bool isAIBattle;

    public int teamFightPoints;

    private QvSound? _victorySound;
    private bool _globalTap;

    private static BattleScene? scene => BattleScene.current;

    protected override void OnPreConfigure()
    {
        ShowLosses();
        _victorySound = QvSoundManager.current.RequestSound(BattleResult.win ? victorySound : defeatSound);
        if (Player.current.currentFaction?.GetSpriteBundle("BattleEndPopup") is { } bundle)
            hero.ChangeBundle(bundle, "hero");
        _globalTap = false;
    }

    protected override void OnConfigure()
    {
        titleText.text = Localization.GetMessage(BattleResult.win ? "BattleEnd.Victory" : "BattleEnd.Defeat");
        glory.opacity = BattleResult.win ? 1 : 0;
        ConfigureGold();
        ConfigureExperience();
        ConfigureLoot();
        ConfigureDuel();
        StartCoroutine(CloseInTime());
    }

    private IEnumerator CloseInTime()
    {
        yield return new WaitSeconds(TimeToClose);
        OnButtonOKTap(okButton);
    }

    private void OnButtonOKTap(QvButtonBase button)
    {
        OK?.Invoke();
        Close();
    }

    protected override void OnOpen()
    {
        okButton.Tap = OnButtonOKTap;
        globalTap.Tap = _ => _globalTap = true;
        QvSoundManager.current.StopMusic();
        QvSoundManager.current.PlaySound(_victorySound);
    }

    protected override void OnAppear() => StartCoroutine(AnimateRoutine());

    protected override void OnClose()
    {
        (okButton.Tap, OK) = (null, null);
        base.OnClose();
    }

    protected override void OnDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_victorySound);
        base.OnDestroyed();
    }
}
