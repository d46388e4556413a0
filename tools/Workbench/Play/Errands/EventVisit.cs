/*
 * Enters the event through the city's tasks button and goes from the main popup to a battle, one
 * tap for each call of Choose. Three kinds of start popup meet in Start, which has the shared plan
 * prepare a squad of one faction and taps the battle button once the plan has it. The points task
 * names that faction itself, while team and faction fights get it from FindFaction. FindDoor
 * forgets the plan, so no squad is carried over from an earlier visit.
 */
namespace Hexbanner.Workbench;

/// <summary>Plays the main event: opens its chests and fights the battles of its stages.</summary>
internal sealed class EventVisit : Errand
{
    private readonly SquadPlan plan = new(page: 3);

    public override int minLevel => 8;
    public override int timesADay => 3;
    public override bool isContest => true;
    public override bool isDue => player.cache.eventMainAvailable && player.chestDuels.isDuelAvailable;

    protected override Component FindDoor(CityScreen city)
    {
        plan.Forget();
        return city.tasksButton;
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        EventMainPopup main => FirstOpen(main._currentRewardButton, main._currentStageButton),
        EventMainRewardPopup => null,
        DuelsTaskOnlinePointsStartPopup start => Start(start, start.taskFaction, Player.SquadSize),
        DuelsTeamFightStartPopup start => Start(start, FindFaction(start), SquadPlan.TeamSize),
        DuelsFactionFightStartPopup start => Start(start, FindFaction(start), Player.SquadSize),
        EventPatrolTeamPopup team => FirstOpen(team._buttonApply),
        EventAssembleTeamPopup team => FirstOpen(team._buttonApply),
        Duels2Popup duels when player.chestDuels.isDuelAvailable => duels.battleButton.button,
        DuelStartPopup start => start.squad.page > 0 ? start.squad.leftArrow : start.startButton,
        ArmySelectPopup editor => plan.Edit(editor),
        _ => null,
    };

    /// <summary>
    /// The squad must have exactly the given number of stacks, all of the given faction. Only if
    /// that number differs from Player.SquadSize must it also pass SquadPlan.IsTeam. When
    /// FindFaction finds no bought faction that is still unused, the default value of
    /// CreatureFaction arrives here.
    /// </summary>
    private Component? Start(EventBattleStartPopup start, CreatureFaction faction, int stacks) =>
        plan.Prepare(start.squad, faction, creature => creature.faction == faction, squad => squad.Count == stacks
            && squad.All(creature => creature.faction == faction)
            && (stacks == Player.SquadSize || SquadPlan.IsTeam(squad)))
        ?? (plan.hasSquad ? start._buttonStartBattle : null);

    /// <summary>The unused faction of which the player has the most creatures.</summary>
    private static CreatureFaction FindFaction(EventBattleStartPopup start) => Tables.Factions.Skip(1).Select(faction => faction.Id)
        .Where(faction => player.GetFaction(faction) is { isBought: true } && !start.usedFactions.Contains(faction))
        .OrderByDescending(faction => player.unitsAvailable.Count(unit => unit.amount > 0 && CreatureMetadata.Find(unit.name)?.faction == faction))
        .FirstOrDefault();
}
