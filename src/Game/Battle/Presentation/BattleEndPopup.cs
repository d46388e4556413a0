namespace Hexbanner;

public partial class BattleEndPopup : Popup
{
    /// <summary>Runs when the popup closes.</summary>
    public Action? OK;

    public bool noHealing;
    public bool isPvpBattle;
    public bool isAIBattle;
    public int teamFightPoints;
}
