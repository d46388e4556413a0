/*
 * Builds the start popups in code and gives each one an example. The Template methods hand the new
 * instance to AddSquad, which creates the shared widgets and stores them in the fields that
 * OnConfigure later wires up, so a field left empty here has to be one that OnConfigure tests for
 * null. The Show methods open a sample player, spawn the prototype and then set the event's values
 * on the spawned popup.
 */
namespace Hexbanner;

public abstract partial class EventBattleStartPopup
{
    /// <summary>Adds the parts that all start popups of the main event share.</summary>
    protected static WindowFrame AddSquad(EventBattleStartPopup it, Transform at, string titleKey, bool hasFactions = true)
    {
        var window = Kit.Window(at, titleKey, WindowStyle.Paper, SquadPage.Width + 46);
        it._buttonClose = window.close;
        // If this is skipped, both labels stay null and OnConfigure does not call
        // ShowFreeFactions.
        if (hasFactions)
        {
            var factions = Kit.Column(window.content, gap: 2);
            it._labelUsedFactions = Kit.Text(factions, "", TextLook.PaperTitle, 26);
            it._labelUsedFactionsList = Kit.Text(factions, "", TextLook.Paper, 22, wrapWidth: SquadPage.Width - 60);
        }
        it.squad = SquadPage.Add(window.content);
        it._labelRestriction = Kit.Text(window.content, "", TextLook.PaperBold, 23, wrapWidth: SquadPage.Width - 60);
        it._buttonStartBattle = Kit.Button(window.actions, "DuelStartPopup.Start", ButtonLook.Main, "icon_battle");
        return window;
    }
}

public sealed partial class DuelsTeamFightStartPopup
{
    [Template("Popups/DuelsTeamFightStartPopup")]
    private static DuelsTeamFightStartPopup Template() =>
        Kit.Popup<DuelsTeamFightStartPopup>((it, at) => AddSquad(it, at, "DuelsTeamFightStartPopup.Title"));

    [Example("event-team-fight")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<DuelsTeamFightStartPopup>());
        // With the total of 5 set below, ShowFreeFactions counts 5 - 2 = 3 free factions and
        // leaves these two out of its list.
        popup.usedFactions = [CreatureFaction.Orcs, CreatureFaction.Elves];
        popup.totalFactions = 5;
    }
}

public sealed partial class DuelsFactionFightStartPopup
{
    [Template("Popups/DuelsFactionFightStartPopup")]
    private static DuelsFactionFightStartPopup Template() =>
        Kit.Popup<DuelsFactionFightStartPopup>((it, at) => AddSquad(it, at, "DuelsFactionFightStartPopup.Title"));

    [Example("event-patrol-fight")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // No faction is marked as used, so the label counts 10 free of 10.
        Spawn(Prototype<DuelsFactionFightStartPopup>()).totalFactions = 10;
    }
}

public sealed partial class DuelsTaskOnlinePointsStartPopup
{
    private const float TrimWidth = 620;

    [Template("Popups/DuelsTaskOnlinePointsStartPopup")]
    private static DuelsTaskOnlinePointsStartPopup Template() => Kit.Popup<DuelsTaskOnlinePointsStartPopup>((it, at) =>
    {
        // The labels for used factions are left out because this popup's CheckRestrictions does
        // not consult usedFactions.
        var window = AddSquad(it, at, "DuelsTaskOnlinePointsStartPopup.Title", hasFactions: false);
        (it._buttonTrimLeadership, it.trimTick) = Kit.CheckBox(
            Kit.Cell(window.content, TrimWidth, 48), Localization.GetMessage("DuelStartPopup.Trim"), -TrimWidth / 2, 0, TrimWidth);
    });

    [Example("event-points-fight")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // raceHeroNeeded stays false, so the example checks the creatures but no hero, and leader
        // is null.
        Spawn(Prototype<DuelsTaskOnlinePointsStartPopup>()).taskFaction = CreatureFaction.Knights;
    }
}
