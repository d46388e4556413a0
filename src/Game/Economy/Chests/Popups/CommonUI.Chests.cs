namespace Hexbanner;

public sealed partial class CommonUI
{
    /// <summary>
    /// Opens the popup with two rows for many results. It has no room for experience, so results with experience always get one
    /// row.
    /// </summary>
    public Popup ShowChestResults(List<ChestResult> results, ChestResultType type) =>
        results.Count < 6 || results.Exists(result => result is ChestResultXP)
            ? MakeChestResultPopup(results, type)
            : MakeChestResultPopupExtra(results, type);

    public Shop2ChestResultPopup MakeChestResultPopup(List<ChestResult> results, ChestResultType type) =>
        Make<Shop2ChestResultPopup>(it => (it.results, it.type) = (results, type));

    /// <summary>Shows the contents of a resource chest, behind them the open chest.</summary>
    public Shop2ChestResultPopup MakeResourceChestPopup(List<ChestResult> results, Tables.ChestResourcesType size)
    {
        var popup = MakeChestResultPopup(results, ChestResultType.Resources);
        popup.openChest = size.id switch
        {
            "Tiny" or "Small" => "chest1_open",
            "Average" => "chest2_open",
            "Huge" => "chest4_open",
            _ => null,
        };
        return popup;
    }

    public Shop2ChestResultPopupExtra MakeChestResultPopupExtra(List<ChestResult> results, ChestResultType type) =>
        Make<Shop2ChestResultPopupExtra>(it => (it.results, it.type) = (results, type));
}
