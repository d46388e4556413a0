/*
 * Runs two contests from the city, with one tap for each call of Choose. An open reward button
 * comes first, then whatever the squad plan still has to change, and the start button only once
 * the plan has a squad. The same plan object answers the squad editor, so a change begun in the
 * start popup continues there. FindDoor forgets the plan, so each visit prepares its squad anew.
 */
namespace Hexbanner.Workbench;

/// <summary>Plays the arena, with a squad for the rules of each stage.</summary>
internal sealed class ArenaVisit : Errand
{
    private readonly SquadPlan plan = new(page: 1);

    public override int minLevel => 14;
    public override int timesADay => 3;
    public override bool isContest => true;
    public override bool isDue => player.arenaAvailable && player.chestDuels.isDuelAvailable;

    protected override Component FindDoor(CityScreen city)
    {
        plan.Forget();
        return city.stoneArenaButton;
    }

    /// <summary>
    /// The rules judge whole squads, so a single creature is tested by repeating it
    /// Player.SquadSize times; the finished squad is then checked as it is.
    /// </summary>
    protected override Component? Choose(Popup popup) => popup switch
    {
        OnlineArenaPopup arena => FirstOpen(arena.stage.rewardButton)
            ?? plan.Prepare(arena.squad, "stage",
                creature => arena._rules.ValidatePreset(Enumerable.Repeat(creature, Player.SquadSize)), arena._rules.ValidatePreset)
            ?? (plan.hasSquad ? arena.startButton.button : null),
        ArmySelectPopup editor => plan.Edit(editor),
        _ => null,
    };
}

/// <summary>Plays the hunt of the day if the player has the hero of its faction.</summary>
internal sealed class HuntVisit : Errand
{
    private readonly SquadPlan plan = new(page: 2);

    public override int minLevel => player.cache.vars.huntMinLevel;
    public override int timesADay => 4;
    public override bool isContest => true;
    public override bool isDue => player.chestDuels.isDuelAvailable;

    protected override Component FindDoor(CityScreen city)
    {
        plan.Forget();
        return city.stoneHuntButton;
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        OnlineHuntPopup hunt => FirstOpen(hunt.stage.rewardButton) ?? Prepare(hunt, hunt._currentFaction),
        ArmySelectPopup editor => plan.Edit(editor),
        _ => null,
    };

    private Component? Prepare(OnlineHuntPopup hunt, CreatureFaction faction)
    {
        // A faction that is missing or not bought gives null, so the hunt isn't started from here.
        if (player.GetFaction(faction) is not { isBought: true })
            return null;
        return plan.Prepare(hunt.squad, faction, creature => creature.faction == faction, squad => squad.All(creature => creature.faction == faction))
            ?? (plan.hasSquad ? hunt.startButton.button : null);
    }
}
