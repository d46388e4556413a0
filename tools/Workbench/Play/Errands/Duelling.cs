namespace Hexbanner.Workbench;

/// <summary>Plays duels for the ladder with the main squad.</summary>
internal sealed class Duelling : Errand
{
    public override int minLevel => 6;
    public override int timesADay => 6;
    public override bool isContest => true;
    public override bool isDue => player.chestDuels.isDuelAvailable;

    protected override Component FindDoor(CityScreen city) => city.stoneDuelsButton;

    protected override Component? Choose(Popup popup) => popup switch
    {
        Duels2Popup duels => FirstOpen(duels.chestButton, isDue ? duels.duel.button : null),
        DuelStartPopup start when start.squad.page > 0 => start.squad.leftArrow,
        DuelStartPopup start => start.startButton,
        _ => null,
    };
}
