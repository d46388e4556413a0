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
        popup.openChest = FindOpenChest(size.GetIconSprite());
        return popup;
    }

    /// <summary>Shows the contents of a chest of the arena or the hunt, behind them the open chest.</summary>
    public Shop2ChestResultPopup MakeContestChestPopup(List<ChestResult> results)
    {
        var popup = MakeChestResultPopup(results, ChestResultType.Creatures);
        popup.openChest = FindOpenChest(ContestStage.FindChest(results.Count(result => result is not ChestResultXP)));
        return popup;
    }

    /// <summary>The open chest in the colour of a closed one; null for the violet one.</summary>
    private static string? FindOpenChest(string closed) => closed switch
    {
        "chest_res_tiny" or "chest_res_small" => "chest1_open",
        "chest_res_average" => "chest2_open",
        "chest_res_huge" => "chest4_open",
        _ => null,
    };

    public Shop2ChestResultPopupExtra MakeChestResultPopupExtra(List<ChestResult> results, ChestResultType type) =>
        Make<Shop2ChestResultPopupExtra>(it => (it.results, it.type) = (results, type));
}
