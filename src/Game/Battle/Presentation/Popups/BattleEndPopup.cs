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

    /// <summary>Of the light behind the hero.</summary>
    private const int VictoryRarity = 4;

    /// <summary>Shown on its side above the window.</summary>
    public FigureView hero;

    /// <summary>Two of the army stand beside the hero who has won.</summary>
    public FigureView[] companions = [];

    public Celebration celebration;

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
        _globalTap = false;
    }

    protected override void OnConfigure()
    {
        titleText.text = Localization.GetMessage(BattleResult.win ? "BattleEnd.Victory" : "BattleEnd.Defeat");
        ShowHero();
        ConfigureGold();
        ConfigureExperience();
        ConfigureLoot();
        ConfigureDuel();
        StartCoroutine(CloseInTime());
    }

    private void ShowHero()
    {
        hero.ShowOwnHero();
        if (!BattleResult.win)
        {
            titleText.GetComponent<RibbonTitle>()!.ribbon.Play("ribbon_cold");
            celebration.BeginDefeat();
            hero.Grieve();
            return;
        }
        celebration.Begin(VictoryRarity);
        hero.Cheer();
        var survivors = (scene == null ? [] : scene.totalCreatures)
            .Where(stack => stack.startPlayer == scene!.userPlayer && !stack.isDead && !stack.isSummoned)
            .OrderByDescending(stack => stack.creature.metadata.leadership * stack.count)
            .Select(stack => stack.creature.metadata).DistinctBy(creature => creature.className);
        foreach (var (companion, creature) in companions.Zip(survivors))
        {
            companion.Show(creature);
            companion.Cheer();
        }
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
