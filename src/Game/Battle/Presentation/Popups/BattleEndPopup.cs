using System.Collections;

namespace Hexbanner;

/// <summary>
/// The result of a battle: the losses of both sides and the rewards, counted up step by step. A tap skips the animation.
/// </summary>
public sealed partial class BattleEndPopup : Popup
{
    /// <summary>The popup closes automatically after this number of seconds.</summary>
    private const float TimeToClose = 60;

    /// <summary>The colour of the glow behind the hero.</summary>
    private const int VictoryRarity = 4;

    /// <summary>On its side above the window.</summary>
    public FigureView hero;

    /// <summary>Two creatures of the army beside the victorious hero.</summary>
    public FigureView[] companions = [];

    public Celebration celebration;

    public QvButtonBase okButton;

    /// <summary>Covers the whole screen.</summary>
    public QvButton globalTap;

    public QvTextMesh titleText;

    /// <summary>What the defeat costs on the map.</summary>
    public QvTextMesh defeatNote;

    public string victorySound = "";
    public string defeatSound = "";

    /// <summary>Called to leave the battle.</summary>
    public Action? OK;

    public bool noHealing;
    public bool isPvpBattle;

    /// <summary>The AI has played for the player.</summary>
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
        ShowHero(BattleResult.win, hero, celebration, titleText);
        if (BattleResult.win)
            ShowCompanions();
        defeatNote.text = BattleResult.win ? "" : (scene == null ? null : scene.configuration?.defeatNote) ?? "";
        defeatNote.gameObject.SetActive(defeatNote.text != "");
        ConfigureGold();
        ConfigureExperience();
        ConfigureLoot();
        ConfigureDuel();
        if (isAIBattle && Preferences.GetInt(SettingsGameplayPopup.VibroAutobattleKey) != 0)
            Screen.CallPlayer();
        StartCoroutine(CloseAfterDelay());
    }

    /// <summary>The player's hero cheers in warm light after a victory, and is dazed in cold light after a defeat.</summary>
    internal static void ShowHero(bool isWon, FigureView hero, Celebration celebration, QvTextMesh title)
    {
        hero.ShowOwnHero();
        if (isWon)
        {
            celebration.Begin(VictoryRarity);
            hero.Cheer();
            return;
        }
        celebration.BeginDefeat();
        hero.Grieve();
        title.GetComponent<RibbonTitle>()!.ribbon.Play("ribbon_cold");
    }

    /// <summary>The strongest surviving creatures.</summary>
    private void ShowCompanions()
    {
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

    private IEnumerator CloseAfterDelay()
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
        okButton.Tap = null;
        OK = null;
        base.OnClose();
    }

    protected override void OnDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_victorySound);
        base.OnDestroyed();
    }
}
