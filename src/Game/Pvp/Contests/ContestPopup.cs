namespace Hexbanner;

/// <summary>
/// What arena and hunt share: both last some days, have chests for points, and let only some squads fight. The game server
/// keeps the points.
/// </summary>
public abstract partial class ContestPopup : Popup
{
    /// <summary>For longer explanations, in letters.</summary>
    protected const int WideWrap = 45;

    public QvSpriteButton closeButton, helpButton;
    public ContestStage stage;
    public SquadPage squad;
    public DuelButton duel;

    /// <summary>Who may fight, whether the squad on show does, and what a battle brings.</summary>
    public QvTextMesh rules, verdict, gains;

    /// <summary>The search outlives this popup by a moment.</summary>
    private PvpMatchingPopup? _matchingPopup;

    protected bool _isLoaded { get; set; }

    protected static Player player => Player.current;
    protected static PlayerCacheVars vars => Player.current.cache.vars;

    /// <summary>Whether the squad on show may fight.</summary>
    protected abstract bool ValidatePreset();

    /// <summary>Says why the squad can't fight.</summary>
    protected abstract string DescribeFault();

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        closeButton.Tap = _ => Leave();
        duel.mayStart = MayStart;
        squad.onChanged = ShowVerdict;
    }

    protected virtual bool MayStart() => _matchingPopup == null;

    private void ShowVerdict()
    {
        var isFit = ValidatePreset();
        verdict.text = isFit ? Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2") : DescribeFault();
        verdict.color = isFit ? CommonUI.current.positiveColor : CommonUI.current.negativeColor;
    }

    private void Leave()
    {
        if (squad.isEmpty)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else if (isReady)
            Close();
    }

    protected static string DescribeGold(float factor) => Localization.GetMessageFormat(
        "OnlineArenaPopup.GoldForOnlinrKills", (int)MathF.Round(factor / vars.onlinePvpCoeff * 100));

    /// <summary>Looks for an opponent, and ends this popup.</summary>
    protected void Search(int eventId, bool isArena)
    {
        _matchingPopup = PvpMatchingPopup.Create(
            new DuelsMatching(DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: true, eventId));
        _matchingPopup.onConsumeDuel = DuelButton.TakeDuel;
        player.onlineArenaBattle = isArena;
        player.onlineHuntBattle = !isArena;
        Close();
    }
}
