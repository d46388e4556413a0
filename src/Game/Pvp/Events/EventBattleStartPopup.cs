namespace Hexbanner;

/// <summary>
/// The last step before a search for opponents in the main event: the player chooses a squad that fulfils the event's rules.
/// </summary>
public abstract partial class EventBattleStartPopup : Popup
{
    /// <summary>The rule that the squad breaks.</summary>
    public enum ArmyErrorType { None = -1, Stars, Units, Factions, UnavailableFactions }

    public SquadPage squad;
    public QvSpriteButton _buttonClose;
    public QvButtonBase _buttonStartBattle;

    /// <summary>The broken rule, or that the squad is allowed.</summary>
    public QvTextMesh _labelRestriction;

    /// <summary>Only in events in which each faction can fight once.</summary>
    public QvTextMesh? _labelUsedFactions, _labelUsedFactionsList;

    /// <summary>Factions that have already fought for the player since the last reset.</summary>
    public List<CreatureFaction> usedFactions = [];

    /// <summary>How many factions can fight, one after the other.</summary>
    public int totalFactions;

    protected static Player player => Player.current;

    /// <summary>The faction of the shown squad, as found by the last check. Unknown for mixed squads.</summary>
    protected CreatureFaction _currentFaction { get; set; }

    /// <summary>The faction whose hero leads the squad. Null for the player's current hero.</summary>
    protected virtual CreatureFaction? leader => _currentFaction;

    public abstract ArmyErrorType CheckRestrictions();

    /// <summary>Shown when the squad breaks no rule.</summary>
    protected virtual string permission => Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2");

    protected abstract string Describe(ArmyErrorType error);

    /// <summary>Opens the search. This popup closes right after, so callbacks of the search must not use it.</summary>
    protected abstract PvpMatchingPopup Search();

    protected override void OnConfigure()
    {
        _buttonClose.Tap = _ => OnCloseTap();
        _buttonStartBattle.Tap = _ =>
        {
            player.isWeakArmy = false;
            squad.CheckAndStart(DoStart, needFullArmy: false, ignoreWeak: false, () =>
                CheckRestrictions() is not ArmyErrorType.None and var error ? Describe(error) : null);
        };
        if (_labelUsedFactions != null && _labelUsedFactionsList != null)
            ShowFreeFactions(_labelUsedFactions, _labelUsedFactionsList);
        squad.ignoresMorale = true;
        squad.onChanged = UpdateRestrictionText;
        squad.PreparePresetPage(player.currentPreset);
    }

    private void ShowFreeFactions(QvTextMesh count, QvTextMesh list)
    {
        count.text = Localization.GetMessageFormat(
            "DuelsTeamFightStartPopup.NotUsed", Math.Max(0, totalFactions - usedFactions.Count), totalFactions);
        list.text = string.Join(", ", Tables.Factions.Skip(1)
            .Where(faction => !usedFactions.Contains(faction.Id)).Select(faction => faction.GetTitleNominative()));
    }

    private void UpdateRestrictionText()
    {
        var error = CheckRestrictions();
        var isMet = error == ArmyErrorType.None;
        _labelRestriction.text = isMet ? permission : Describe(error);
        _labelRestriction.color = isMet ? CommonUI.current.positiveColor : CommonUI.current.negativeColor;
    }

    protected static string TitleOf(CreatureFaction faction) => Tables.GetFaction(faction).GetTitleNominative();

    protected static bool CheckHero(CreatureFaction faction) => player.GetFaction(faction) is { isBought: true };

    /// <summary>Checks that the squad consists of one unused faction with a hero, and sets <see cref="_currentFaction"/>.</summary>
    protected ArmyErrorType CheckFactions(int stacks, int needed)
    {
        var creatures = squad.units.Take(stacks).Select(unit => unit.creature).OfType<CreatureMetadata>().ToList();
        _currentFaction = CreatureFaction.Unknown;
        if (creatures.Count != needed || creatures.Count == 0 || creatures.Exists(creature => creature.faction != creatures[0].faction))
            return ArmyErrorType.Units;
        _currentFaction = creatures[0].faction;
        return usedFactions.Contains(_currentFaction) ? ArmyErrorType.Factions
            : CheckHero(_currentFaction) ? ArmyErrorType.None
            : ArmyErrorType.UnavailableFactions;
    }

    private void OnCloseTap()
    {
        if (squad.EmptyPreset)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else
            Close();
    }

    private void DoStart()
    {
        if (leader is { } faction)
        {
            player.FreezeFaction();
            player.ChangeFaction(faction);
        }
        Search();
        player.Save(false);
        Close();
    }

    /// <summary>Sets the cooldowns, in seconds: one for a cancelled search, which that of the battle replaces when it begins.</summary>
    protected static void SetCooldowns(PvpMatchingPopup search, float battleSeconds, float cancelSeconds)
    {
        player.teamFightCancelTimer = cancelSeconds;
        search.onConsumeDuel = _ => StartCooldown(battleSeconds);
        search.onErrorOccured = error =>
        {
            AlertPopup.Create(Localization.GetMessage(PvpMatchingPopup.GetFailureKey(error)));
            StartCooldown(player.teamFightBattleTimer);
        };
    }

    private static bool StartCooldown(float battleSeconds)
    {
        player.teamFightBattleTimer = battleSeconds;
        player.teamFightCancelTimer = 0;
        player.Save(false);
        return true;
    }
}
