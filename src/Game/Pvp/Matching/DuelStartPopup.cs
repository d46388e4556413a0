namespace Hexbanner;

/// <summary>The last step before a search for opponents: the player chooses his squad.</summary>
public partial class DuelStartPopup : Popup
{
    protected const int N_FIRST_UNITS = 3;
    protected const int STARS_LIMIT = 9;

    public SquadPage squad;
    public QvSpriteButton closeButton;
    public TextButton startButton;

    /// <summary>The star limit, in a colour that shows whether the squad keeps it.</summary>
    public QvTextMesh restrictedText;

    public QvButtonBase trimLeadership;
    public QvSprite trimTick;
    public QvOpacityController trimOpacity;

    /// <summary>Called after a successful check of the squad, while the popup closes.</summary>
    public Action? onStart;

    /// <summary>Hides the check box for the leadership trim, in modes that decide about it themselves.</summary>
    public bool hideTrim;

    public bool needFullArmy;

    /// <summary>Uses the player's squad for raids instead of that for duels.</summary>
    public bool isRaidbossBattle;

    public bool isCustom2x2Battle;
    public bool ignoreMinLead;

    protected static Player player => Player.current;

    protected override void OnConfigure()
    {
        closeButton.Tap = _ => OnCloseTap();
        startButton.Tap = _ => squad.CheckAndStart(
            Begin, needFullArmy, ignoreMinLead || isCustom2x2Battle || isRaidbossBattle,
            () => CheckArmyStars() ? null : Localization.GetMessage("DuelStartPopup.NineStars"));
        trimOpacity.opacity = hideTrim ? 0 : 1;
        trimLeadership.IsEnabled = !hideTrim;
        trimLeadership.Tap = _ =>
        {
            player.duelSettings.pvpTrimLeadership = !player.duelSettings.pvpTrimLeadership;
            ShowTrim();
        };
        ShowTrim();
        if (isCustom2x2Battle || isRaidbossBattle)
            squad.checkedStackCount = N_FIRST_UNITS;
        squad.onChanged = ChangeText;
        squad.PreparePresetPage(isRaidbossBattle ? player.bossPreset : player.duelPreset);
    }

    private void ShowTrim() => trimTick.opacity = player.duelSettings.pvpTrimLeadership ? 1 : 0;

    protected virtual void ChangeText()
    {
        if (isCustom2x2Battle)
            ShowStarLimit();
    }

    protected void ShowStarLimit(bool isNight = false)
    {
        var (isMet, colors) = (CheckArmyStars(), CommonUI.current);
        restrictedText.text = Localization.GetMessage("RaidbossBattleStartPopup.RefillText4")
            + (isMet ? "\n" + Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2") : "");
        restrictedText.color = (isMet, isNight) switch
        {
            (true, false) => colors.positiveColor,
            (false, false) => colors.negativeColor,
            (true, true) => colors.positiveLightColor,
            (false, true) => colors.negativeLightColor,
        };
    }

    protected virtual bool CheckArmyStars() => !isCustom2x2Battle || IsWithinStarLimit();

    protected bool IsWithinStarLimit() =>
        squad.units.Take(N_FIRST_UNITS).Sum(unit => unit.creature != null ? unit.creature.level : 0) is >= 1 and <= STARS_LIMIT;

    private void OnCloseTap()
    {
        if (squad.EmptyPreset)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else if (isReady && isVisible)
            Close();
    }

    private void Begin()
    {
        if (isRaidbossBattle)
            player.bossPreset = squad.page;
        else
            player.duelPreset = squad.page;
        Close();
        onStart?.Invoke();
    }
}
