namespace Hexbanner;

/// <summary>The popup before a battle on the map: both armies, the possible rewards and the start button.</summary>
public partial class BattleStartPopup : Popup
{
    /// <summary>Up to this level the player gets hints.</summary>
    private const int LevelOfBeginners = 2;

    /// <summary>Players above this level can invite clan members.</summary>
    private const int LevelWithoutHelp = 6;

    private const string SpellsLearned = "tutorial_spells";

    public QvButtonBase closeButton;
    public QvButtonBase startButton;
    public QvButtonBase? autoButton;
    public QvButtonBase? clanBattleButton;
    public QvTextMesh refillText;
    public QvTextMesh? rewardLabel;
    public QvButtonBase? rewardArea;
    public QvTextMesh? autoBattleCost;
    public AutoBattlePopup autoBattlePopupPrototype;
    public ArmySelectPopup armySelectPopupPrototype;

    // Set by the caller that opens the popup.
    public BattleConfiguration battleConfig { get; set; } = null!;
    public AdditionalContentType contentType { get; set; } = AdditionalContentType.Unknown;

    /// <summary>Called right before the battle starts.</summary>
    public Action? onBeforeStartBattle { get; set; }

    /// <summary>Called when the player declines the battle.</summary>
    public Action? onCancel { get; set; }

    /// <summary>Leads the player to a node where he can get more creatures.</summary>
    public Action<Node>? onReinforcement { get; set; }

    protected override void OnConfigure()
    {
        if (battleConfig is null)
        {
            Log.Warning("There is no battle to start");
            Close();
            return;
        }
        ConfigureRefillText();
        ConfigurePlayerPanel();
        ConfigureEnemyPanel();
        ConfigureRewardLabel();
        if (rewardArea != null)
            Explain(rewardArea, ExplainReward);
        ConfigureLoot();
        closeButton.Tap = _ => OnCloseTap();
        startButton.Tap = _ => Begin(OnStartButtonTap());
        if (autoButton != null)
        {
            autoButton.IsEnabled = battleConfig.isAutoBattleAllowed;
            autoButton.Tap = _ => OnAutoTap();
            Explain(autoButton, ExplainAuto);
        }
        if (clanBattleButton != null)
        {
            clanBattleButton.IsEnabled = isClanHelpKnown && battleConfig.isCoopBattle
                && Player.current.cache.vars.clanHelpAvailable;
            clanBattleButton.Tap = _ =>
            {
                // Earlier clicks were meant for the dialogue that was here before.
                if (isAppeared)
                    Begin(TryStartBattle());
            };
            Explain(clanBattleButton, ExplainClan);
        }
        ConfigureKind();
        Player.current.onUnitsPickedChanged.AddListener(OnUnitsPickedChanged);
    }

    /// <summary>Called when both armies are shown, so that subclasses can add their own elements.</summary>
    protected virtual void ConfigureKind() { }

    /// <summary>Adds the reason why the battle can't be settled at once.</summary>
    private Hint? ExplainAuto()
    {
        var hint = new Hint(Localization.GetMessage("BattleStartPopup.Auto"), Localization.GetMessage("BattleStartPopup.AutoHint"));
        return battleConfig.isAutoBattleAllowed ? hint : hint.With(Localization.GetMessage(
            battleConfig.allowsAutoBattleLater ? "BattleStartPopup.AutoNotYet" : "BattleStartPopup.AutoNotHere"));
    }

    /// <summary>Adds the reason why the clan can't be called.</summary>
    private Hint? ExplainClan()
    {
        var hint = new Hint(Localization.GetMessage("BattleStartPopup.Clan"), Localization.GetMessage("BattleStartPopup.ClanHint"));
        return !battleConfig.isCoopBattle ? hint.With(Localization.GetMessage("BattleStartPopup.ClanNotHere"))
            : !isClanHelpKnown ? hint.With(Localization.GetMessage("BattleStartPopup.ClanNotYet"))
            : !Player.current.cache.vars.clanHelpAvailable ? hint.With(Localization.GetMessage("BattleStartPopup.ClanClosed"))
            : hint.With(Localization.GetMessageFormat("BattleStartPopup.ClanThree", string.Join(", ", Enumerable.Range(0, 3)
                .Select(slot => battleConfig.GetPlayerSlot(slot, out var unit, out _) ? unit.creature?.title : null).OfType<string>())));
    }

    private static bool isClanHelpKnown =>
        Player.current.level > LevelWithoutHelp && Player.current.variables.Bool(SpellsLearned);

    protected virtual void ConfigureRefillText()
    {
        if (Player.current.level <= LevelOfBeginners)
            refillText.text = Localization.GetMessage("BattleStartPopup.EnterBattle");
        // Special battles have a hint of their own.
        else if (rewardLabel == null && Player.current.level < UnitRefill.MinLevel)
            refillText.text = Localization.GetMessage("BattleStartPopup.HintEarly");
    }

    protected virtual void ConfigureRewardLabel()
    {
        if (rewardLabel != null)
            rewardLabel.text = "";
    }

    private void OnCloseTap()
    {
        if (isArmyEmpty)
        {
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
            return;
        }
        onCancel?.Invoke();
        Close();
    }

    private void OnAutoTap()
    {
        var popup = Spawn(autoBattlePopupPrototype);
        popup.battleConfig = battleConfig;
        popup.onAutoBattle = _ => Close();
    }

    protected virtual void StartBattle()
    {
        onBeforeStartBattle?.Invoke();
        BattleConfiguration.StartBattle(battleConfig);
    }

    protected override void OnDestroyed()
    {
        onBeforeStartBattle = null;
        Player.current.onUnitsPickedChanged.RemoveListener(OnUnitsPickedChanged);
        base.OnDestroyed();
    }
}
