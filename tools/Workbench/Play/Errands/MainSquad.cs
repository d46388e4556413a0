namespace Hexbanner.Workbench;

/// <summary>Goes back to the squad of the campaign, after others have fought elsewhere.</summary>
internal sealed class MainSquad : Errand
{
    public override int minLevel => 3;
    public override int timesADay => int.MaxValue;
    public override bool isDue => player.currentPreset != 0;

    public override Component FindDoor(CityScreen city) => city.armyButton;

    public override Component? Choose(Popup popup) => popup switch
    {
        Shop2Popup market when isDue => market.armySelectButton,
        ArmySelectPopup editor when isDue => editor.leftArrow,
        _ => null,
    };
}
