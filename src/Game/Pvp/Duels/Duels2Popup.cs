namespace Hexbanner;

/// <summary>
/// The duels: the player's league and his neighbours on the ladder, who has attacked him, the chest for won duels, and the
/// way into the next one.
/// </summary>
public sealed partial class Duels2Popup : Popup
{
    public QvSpriteButton closeButton;
    public TextButton pvpSettingsButton;
    public QvButtonBase battleButton;
    public QvOpacityController battleLabel, cooldownGroup;
    public TimerGroup cooldownTimer;
    public CostGroup cooldownCost;
    public FigureView hero;
    public Landscape ground;

    private static Player player => Player.current;

    /// <summary>What the server has told; null until then.</summary>
    private DuelsConfiguration? _config;

    private ChestDuels _chest;
    private bool _chestAvailable, _duelAvailable;
    private int _playerRating;

    /// <summary>Until there is something to show, nobody sees the popup.</summary>
    private bool _isLoaded;

    private Routine? _saveChestDuel;
    private float goldFactor = 1;

    /// <summary>One search is enough.</summary>
    private PvpMatchingPopup? _matchingPopup;

    /// <summary>What the server has told already; it isn't asked then.</summary>
    internal JObject? knownStatus;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _chest = player.chestDuels;
        closeButton.Tap = CloseHandler;
        chestButton.Tap = _ => OnChestTap();
        (_chestAvailable, _duelAvailable) = (_chest.count > 0, _chest.isDuelAvailable);
        RefreshChest();
        RefreshDuel();
        if (knownStatus is null)
            StartCoroutine(Load());
        else
            Accept(knownStatus);
    }

    private void Configure(DuelsConfiguration config)
    {
        _config = config;
        hero.ShowOwnHero();
        ground.Show(BattleArenas.FindBackdrop(Tables.Leagues[Tables.GetPlayerLeague(player.cache.rating)].Arena));
        RefreshPvpSettings();
        pvpSettingsButton.Tap = _ => OpenPvpSettings();
        battleButton.Tap = _ => OnBattleNewTap();
        ShowDefenses(config);
        ShowLeague(config);
        ShowLadder(config);
    }

    protected override void EachFrame()
    {
        if (_chest is not { } chest)
            return;
        if (_chestAvailable != chest.count > 0)
        {
            _chestAvailable = chest.count > 0;
            RefreshChest();
        }
        if (!_chestAvailable)
            chestTimer.Set(chest.secondsToChest);
        if (_duelAvailable != chest.isDuelAvailable)
        {
            _duelAvailable = chest.isDuelAvailable;
            RefreshDuel();
        }
        else if (!_duelAvailable)
            ShowCooldown();
    }

    private void RefreshDuel()
    {
        (battleLabel.opacity, cooldownGroup.opacity) = _chest.isDuelAvailable ? (1, 0) : (0, 1);
        if (!_chest.isDuelAvailable)
            ShowCooldown();
    }

    private void ShowCooldown()
    {
        cooldownTimer.Set(_chest.secondsToDuel);
        cooldownCost.Set(new GameCost(GameCurrency.Diamonds, _chest.diamondsToDuel));
    }

    private void RefreshPvpSettings()
    {
        var mode = player.duelSettings.matchMode;
        pvpSettingsButton.text = Localization.GetMessage("Duels2Popup.Pvp" + mode.ToString().ToLowerInvariant())
            + (DevToolsScreen.devPvpModeEnabled ? "*" : "");
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        Enum.GetNames<DuelsMatchingMode>().Select(mode => "Duels2Popup.Pvp" + mode.ToLowerInvariant());

    private void OpenPvpSettings()
    {
        var popup = Spawn(Prototype<Duels2PopupPvpSettings>());
        popup.goldFactor = goldFactor;
        popup.onPick = picked =>
        {
            player.duelSettings.matchMode = picked;
            RefreshPvpSettings();
        };
    }

    private void OnBattleNewTap()
    {
        if (_config is null || _matchingPopup != null)
            return;
        if (_chest.isDuelAvailable)
            TryStartBattle();
        else
            PromptPopup.Ask(Localization.GetMessage("Duels2Popup.SpeedWaiting"), TryStartBattle);
    }

    private void TryStartBattle()
    {
        player.isWeakArmy = false;
        if (!_chest.PrepareDuel())
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        RefreshDuel();
        var popup = Spawn(Prototype<DuelStartPopup>());
        (popup.hideTrim, popup.needFullArmy) = (!pvpSettingsButton.gameObject.activeSelf, player.cache.vars.needFullArmy);
        popup.onStart = Search;
    }

    private void Search()
    {
        _matchingPopup = PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, player.duelSettings.pvpTrimLeadership));
        (player.onlineArenaBattle, player.onlineHuntBattle) = (false, false);
        _matchingPopup.onConsumeDuel = TakeDuel;
    }

    /// <summary>A duel begins: from now on the player rests until the next one.</summary>
    public static bool TakeDuel(float? cooldown)
    {
        if (!player.chestDuels.ConsumeDuel(cooldown))
            return false;
        SaveManager.Save(player, false);
        return true;
    }

    protected override void OnDestroyed()
    {
        StopCoroutine(_saveChestDuel);
        base.OnDestroyed();
    }
}
