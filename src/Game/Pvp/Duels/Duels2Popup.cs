/*
 * Runs the duels screen from opening to the search for an opponent. OnConfigure wires the fixed
 * parts and starts Load, or goes straight to Accept if a status is known; Accept then calls
 * Configure for what depends on the reply. EachFrame follows the chest from there. A tap on the
 * battle button leads through ChooseSquad and the squad popup to Search, which opens the matching
 * popup.
 */
namespace Hexbanner;

/// <summary>
/// The duels screen: the player's league, his neighbours on the ladder, the last attacks on his army, the duel chest, and the
/// button that starts a duel.
/// </summary>
public sealed partial class Duels2Popup : Popup
{
    public QvSpriteButton closeButton;
    public TextButton pvpSettingsButton;
    public DuelButton battleButton;
    public FigureView hero;
    public Landscape ground;
    public QvButton leagueArea, ratingArea, chestArea;

    private static Player player => Player.current;

    private ChestDuels _chest;
    /// <summary>
    /// What EachFrame saw last; a difference from the chest's count makes it redraw the panel.
    /// </summary>
    private bool _chestAvailable;
    private int _playerRating;

    /// <summary>The popup stays hidden until then.</summary>
    private bool _isLoaded;

    /// <summary>
    /// Set while a save after opening the chest is running, so that OnDestroyed can stop it.
    /// </summary>
    private Routine? _saveChestDuel;
    private float goldFactor = 1;

    /// <summary>The last search. No other one starts while it is open.</summary>
    private PvpMatchingPopup? _matchingPopup;

    /// <summary>For examples: a reply that is shown without asking a server.</summary>
    internal JObject? knownStatus;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _chest = player.chestDuels;
        closeButton.Tap = CloseHandler;
        chestButton.Tap = _ => OnChestTap();
        Explain(leagueArea, static () => new Hint(Localization.GetMessage("Duels2Popup.Leagues"), Localization.GetMessage("Duels2Popup.LeaguesText")));
        Explain(ratingArea, static () => new Hint(Localization.GetMessage("TopBars.Rating"), Localization.GetMessage("TopBars.RatingText")));
        // The hint is made by a function that reads _chestAvailable when it is called, so the
        // added line fits the chest's state at that time.
        Explain(chestArea, () => new Hint(Localization.GetMessage("Duels2Popup.Chest"), Localization.GetMessageFormat(
            "Duels2Popup.ChestText", player.cache.vars.medalsToUnlock, player.cache.vars.medalsOfVictory, PvpBattleScriptBase.MedalsOfVictory))
            .With(_chestAvailable ? null : Localization.GetMessage("Duels2Popup.ChestLater")));
        // Set before the first frame, so that EachFrame doesn't take the starting state for a
        // change.
        _chestAvailable = _chest.count > 0;
        RefreshChest();
        if (knownStatus is null)
            StartCoroutine(Load());
        else
            Accept(knownStatus);
    }

    private void Configure(DuelsConfiguration config)
    {
        hero.ShowOwnHero();
        ground.Show(BattleArenas.FindBackdrop(Tables.Leagues[Tables.GetPlayerLeague(player.cache.rating)].Arena));
        RefreshPvpSettings();
        pvpSettingsButton.Tap = _ => OpenPvpSettings();
        // DuelButton asks this before it offers to pay, so no diamonds are spent while a search is
        // open.
        battleButton.mayStart = () => _matchingPopup == null;
        battleButton.start = ChooseSquad;
        ShowDefenses(config);
        ShowLeague(config);
        ShowLadder(config);
    }

    protected override void EachFrame()
    {
        // Frames may come before OnConfigure has set the chest.
        if (_chest is not { } chest)
            return;
        if (_chestAvailable != chest.count > 0)
        {
            _chestAvailable = chest.count > 0;
            RefreshChest();
        }
        // The countdown needs a new value each frame; the rest of the panel is redrawn when a
        // chest arrives or is gone.
        if (!_chestAvailable)
            chestTimer.Set(chest.secondsToChest);
    }

    private void RefreshPvpSettings()
    {
        var mode = player.duelSettings.matchMode;
        // OnlineOften gives the key Duels2Popup.Pvponlineoften. TextKeys has to build its keys in
        // the same way. The star marks the developer mode.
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
        popup.chosen = player.duelSettings.matchMode;
        popup.onPick = picked =>
        {
            player.duelSettings.matchMode = picked;
            RefreshPvpSettings();
        };
    }

    private void ChooseSquad()
    {
        var popup = Spawn(Prototype<DuelStartPopup>());
        // The settings button is hidden when the reply has no showOnline, and the trim option goes
        // with it.
        popup.hideTrim = !pvpSettingsButton.gameObject.activeSelf;
        popup.needFullArmy = player.cache.vars.needFullArmy;
        popup.onStart = Search;
    }

    private void Search()
    {
        _matchingPopup = PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, player.duelSettings.pvpTrimLeadership));
        // The duel is not used up here: the matching popup gets TakeDuel to call, which also saves
        // the player.
        _matchingPopup.onConsumeDuel = DuelButton.TakeDuel;
    }

    protected override void OnDestroyed()
    {
        StopCoroutine(_saveChestDuel);
        base.OnDestroyed();
    }
}
