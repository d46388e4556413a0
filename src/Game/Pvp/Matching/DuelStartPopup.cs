namespace Hexbanner;

/// <summary>The last step before others are looked for: the player chooses the squad that he brings.</summary>
public partial class DuelStartPopup : Popup
{
    protected const int N_FIRST_UNITS = 3;
    protected const int STARS_LIMIT = 9;

    public SquadPage squad;
    public QvSpriteButton closeButton;
    public TextButton startButton;

    /// <summary>What the battle asks of the squad, and whether it is fulfilled.</summary>
    public QvTextMesh restrictedText;

    public QvButtonBase trimLeadership;
    public QvSprite trimTick;
    public QvOpacityController trimOpacity;

    /// <summary>Called with the popup already closing.</summary>
    public Action? onStart;

    /// <summary>The battle isn't one in which the player may choose to be trimmed.</summary>
    public bool hideTrim;

    public bool needFullArmy;

    /// <summary>A raid has a squad of its own.</summary>
    public bool isRaidbossBattle;

    public bool isCustom2x2Battle;
    public bool ignoreMinLead;

    protected static Player player => Player.current;

    protected override void OnConfigure()
    {
        closeButton.Tap = _ => Leave();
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
            squad.judgedStacks = N_FIRST_UNITS;
        squad.onChanged = ChangeText;
        squad.Show(isRaidbossBattle ? player.bossPreset : player.duelPreset);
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
        restrictedText.text = isMet
            ? $"{Localization.GetMessage("RaidbossBattleStartPopup.ThreeFight")} {Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2")}"
            : Localization.GetMessage("RaidbossBattleStartPopup.RefillText4");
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

    private void Leave()
    {
        if (squad.isEmpty)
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
