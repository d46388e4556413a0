namespace Hexbanner.Workbench;

/// <summary>Plays duels for the ladder with the main squad.</summary>
internal sealed class Duelling : Errand
{
    public override int minLevel => 6;
    public override int timesADay => 6;
    public override bool isDue => player.chestDuels.isDuelAvailable || player.chestDuels.count > 0;

    protected override Component FindDoor(CityScreen city) => city.stoneDuelsButton;

    protected override Component? Choose(Popup popup) => popup switch
    {
        Duels2Popup duels when player.chestDuels.count > 0 => FirstOpen(duels.chestButton),
        Duels2Popup duels when player.chestDuels.isDuelAvailable => duels.duel.button,
        DuelStartPopup start when start.squad.page > 0 => start.squad.leftArrow,
        DuelStartPopup start => start.startButton,
        _ => null,
    };
}
