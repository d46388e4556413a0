namespace Hexbanner;

/// <summary>
/// The base of the arena and hunt popups. Both contests last some days, give chests for points, and have rules for squads. The
/// server keeps the points.
/// </summary>
public abstract partial class ContestPopup : Popup
{
    public QvSpriteButton closeButton, helpButton;
    public ContestStage stage;
    public SquadPage squad;
    public DuelButton startButton;

    /// <summary>The rules for squads, whether the shown one keeps them, and the gains of a battle.</summary>
    public QvTextMesh rules, verdict, gains;

    /// <summary>The search that this popup has started, while both are closing and opening.</summary>
    private PvpMatchingPopup? _matchingPopup;

    protected bool _isLoaded { get; set; }

    protected static Player player => Player.current;
    protected static PlayerCacheVars vars => Player.current.cache.vars;

    /// <summary>Whether the shown squad keeps the rules.</summary>
    protected abstract bool ValidatePreset();

    /// <summary>The text for a squad that breaks the rules.</summary>
    protected abstract string DescribeError();

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        closeButton.Tap = _ => OnCloseTap();
        startButton.mayStart = MayStart;
        squad.onChanged = ChangeText;
        Explain(Kit.HintArea(gains.transform, 0, 0, 300, 46), static () => new Hint(
            Localization.GetMessage("OnlineArenaPopup.GoldTitle"), Localization.GetMessage("OnlineArenaPopup.GoldText")));
    }

    protected virtual bool MayStart() => _matchingPopup == null;

    private void ChangeText()
    {
        var isFit = ValidatePreset();
        verdict.text = isFit ? Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2") : DescribeError();
        verdict.color = isFit ? CommonUI.current.positiveColor : CommonUI.current.negativeColor;
    }

    private void OnCloseTap()
    {
        if (squad.EmptyPreset)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else if (isReady)
            Close();
    }

    protected static string DescribeGold(float factor) => Localization.GetMessageFormat(
        "OnlineArenaPopup.GoldForOnlinrKills", (int)MathF.Round(factor / vars.onlinePvpCoeff * 100));

    /// <summary>Starts the search for an opponent and closes this popup.</summary>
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
