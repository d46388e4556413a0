/*
 * Opens the duels from the city and answers each popup with one tap. Start settles the squad: one
 * for a task goes through the plan, which also answers the squad editor, and otherwise the squad
 * on page 0 fights.
 */
namespace Hexbanner.Workbench;

/// <summary>Plays duels for the ladder with the main squad, or with one that a task asks for.</summary>
internal sealed class Duelling : Errand
{
    private readonly SquadPlan plan = new(page: 4);

    public override int minLevel => 6;
    public override int timesADay => 6;
    public override bool isContest => true;
    public override bool isDue => player.chestDuels.isDuelAvailable;

    protected override Component FindDoor(CityScreen city)
    {
        plan.Forget();
        return city.stoneDuelsButton;
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        Duels2Popup duels => FirstOpen(duels.chestButton, isDue ? duels.battleButton.button : null),
        DuelStartPopup start => Start(start),
        ArmySelectPopup editor => plan.Edit(editor),
        _ => null,
    };

    private Component Start(DuelStartPopup start)
    {
        if (SquadTasks.FindNext() is { } task)
        {
            var change = plan.Prepare(start.squad, task, creature => SquadTasks.Suits(task, creature), squad => SquadTasks.IsAllowed(task, squad));
            // With neither a change to make nor a finished squad, the task is passed over and the
            // lines below choose the tap.
            if (change != null || plan.hasSquad)
                return change ?? start.startButton;
        }
        // From page 2, two calls tap the left arrow before a third one starts the duel.
        return start.squad.page > 0 ? start.squad.leftArrow : start.startButton;
    }
}
