namespace Hexbanner.Workbench;

/// <summary>Selects the squad and the hero of the campaign again after other modes have changed them.</summary>
internal sealed class MainSquad(CreatureFaction home) : Errand
{
    public override int minLevel => 5;
    public override int timesADay => int.MaxValue;
    public override bool isDue => player.currentPreset != 0 || player.faction != home;

    protected override Component FindDoor(CityScreen city) => player.faction != home ? city.tavernButton : city.armyButton;

    protected override Component? Choose(Popup popup) => popup switch
    {
        HeroTavernPopup tavern when player.faction != home => FindHome(tavern),
        Shop2Popup market when isDue => market.armySelectButton,
        ArmySelectPopup editor when isDue => editor.leftArrow,
        _ => null,
    };

    /// <summary>Scrolls the row of heroes until the player's own can be chosen.</summary>
    private Component? FindHome(HeroTavernPopup tavern) =>
        FirstOpen(tavern.GetComponentsInChildren<HeroTavernPopupSlot>().Find(slot => slot.faction == home)?.recruitButton)
        ?? FirstOpen(tavern.row._leftButton, tavern.row._rightButton);
}
