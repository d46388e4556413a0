using System.Collections;

namespace Hexbanner;

/// <summary>
/// The HUD of a battle. It contains no rules: the scene updates it, and reads its buttons while a player decides.
/// </summary>
public sealed partial class BattleSceneUI : Component
{
    /// <summary>
    /// Longer than the pause within a double click on "Wait", and shorter than the time between clicks of somebody who lets several
    /// stacks wait.
    /// </summary>
    private const float WaitClickSeconds = 0.25f;

    // Anchored to the edges of the screen.
    public QvAnchor topLeftButtons;
    public QvAnchor topRightButtons;
    public QvAnchor middleRightButtons;

    // The actions of the acting stack. Hidden until the first turn, because before that they belong to nobody.
    public QvOpacityController turnButtons;
    public ActionButton[] specialButton = [];
    public Transform doubleFrameTransform;
    public QvButtonBase waitButton;
    public QvButtonBase defenseButton;
    public SpellsButton rageButton;

    public HelpButton helpButton;
    public HelpButton eyeButton;
    public HelpButton speedButton;
    public HelpButton aiBattleButton;
    public QvButtonBase exitButton;
    public QvButtonBase settingsButton;

    /// <summary>Visible in help mode; the index identifies what is explained.</summary>
    public QvButtonBase[] helpIconButtons = [];

    public Transform clip1;
    public Transform clip2;
    public Transform clip3;
    public QvSprite clipHide;
    public QvSprite leftBorder;

    public QvTextMesh survivalCounterText;
    public GameObject autobattlePanel;
    public QvTextMesh autobattleCounter;
    public QvTextMesh autobattleLabel;

    private BattleScene _battleScene;
    private bool _configured;
    private Routine? _externalRoutine;
    private Routine? _appearance;
    private QvButtonBase? _clickedButton;
    private double _clickTime;

    public bool isHelpRunning => _externalRoutine is not null;

    /// <summary>The player wanted to leave while others acted, or the AI for him. He is asked in his next turn.</summary>
    public bool isExitRequested { get; private set; }

    /// <summary>
    /// False for the second click of a double click, which would also decide for the next stack, or stop the AI again.
    /// </summary>
    internal bool TakeClick(QvButtonBase button)
    {
        var seconds = button == waitButton ? WaitClickSeconds : QvInputManager.DoubleClickSeconds;
        if (button == _clickedButton && Time.unscaled - _clickTime < seconds)
            return false;
        (_clickedButton, _clickTime) = (button, Time.unscaled);
        return true;
    }

    public void Configure(BattleScene scene)
    {
        _battleScene = scene;
        _configured = true;
        FollowScreen();
        if (_enemyLocation is { } location)
            ConfigureDuelUI(location);
        _enemyLocation = null;
        helpButton.Tap = ProcessHelpTap;
        settingsButton.Tap = _ => scene.OnButtonSettingsTap();
        eyeButton.Tap = _ => Toggle(eyeButton, BattleScene.EyeModeActiveKey);
        speedButton.Tap = _ => Toggle(speedButton, BattleScene.SpeedModeActiveKey);
        exitButton.Tap = _ => isExitRequested = !(scene.processingPlayerInput && isOwnTurn);
        ConfigureAutobattle();
        ExplainButtons();
    }

    /// <summary>Fades the lower row in on the first turn.</summary>
    public void ShowTurnButtons() => _appearance ??= StartCoroutine(FadeTurnButtonsIn());

    private IEnumerator FadeTurnButtonsIn()
    {
        const float Seconds = 0.25f;
        while (turnButtons.opacity < 1)
        {
            turnButtons.opacity = Math.Min(1, turnButtons.opacity + Time.delta / Seconds);
            yield return null;
        }
    }

    public bool TakeExitRequest()
    {
        var wasRequested = isExitRequested;
        isExitRequested = false;
        return wasRequested;
    }

    /// <summary>Works at any time, because the speed matters most in the other sides' turns.</summary>
    private static void Toggle(HelpButton button, string preference)
    {
        button.isSelected = !button.isSelected;
        Preferences.SetInt(preference, button.isSelected ? 1 : 0);
    }

    private void ConfigureAutobattle()
    {
        var (player, free) = (Player.current, Player.current.autobattleFree);
        free.onUpdateAttempts.AddListener(OnAttempt);
        if (player.level < BattleScene.MinLevelForAiBattle || free.MaxAttempts == 0
            || player.blessing.GetBonusAvailable(BlessBonusType.Autobattle, -1))
            autobattlePanel.SetActive(false);
        else
            OnAttempt();
    }

    private void OnAttempt() => autobattleCounter.text = Player.current.autobattleFree.Attempts.ToString();

    private void ProcessHelpTap(QvButtonBase button)
    {
        if (isHelpRunning)
            StopHelpLogic();
        else
            _externalRoutine = StartCoroutine(HelpState.Enable(_battleScene));
    }

    public void StopHelpLogic()
    {
        StopCoroutine(_externalRoutine);
        HelpState.Disable(_battleScene);
    }

    /// <summary>Called when help mode has ended.</summary>
    public void ResetExtra() => _externalRoutine = null;

    protected override void WhenDestroyed() => Player.current.autobattleFree.onUpdateAttempts.RemoveListener(OnAttempt);
}
