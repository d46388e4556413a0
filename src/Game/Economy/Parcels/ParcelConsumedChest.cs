/*
 * Presents chests and scrolls whose contents the player already has. Each Display waits for a
 * reward popup that names the chest, then opens a second popup with the contents and ends when
 * that one closes. The lists of results arrive finished from ParcelItem.OpenChest, so nothing is
 * drawn while the popups are shown.
 */
using System.Collections;

namespace Hexbanner;

public sealed record ParcelConsumedChest(string id, List<ChestResult> results) : ParcelConsumedResult
{
    /// <summary>
    /// One record serves both chests and scrolls, and only the id tells them apart: the keys of
    /// Parcel.ScrollTypes contain "scroll", and the ids in Parcel.ChestTypes don't.
    /// </summary>
    private bool isScroll => id.Contains("scroll", StringComparison.Ordinal);

    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode)
    {
        var (bundle, sprite) = isScroll
            ? ("Spells", ComplexBundleScroll.GetIconSprite(id))
            : ("Shop", ComplexBundleChest.GetIconSprite(id));
        yield return Show(mode, FormatChest(mode, GetName().ToLowerInvariant()), QvSpriteBundle.Load(bundle), sprite);
        var opened = CommonUI.current.ShowChestResults(results, isScroll ? ChestResultType.Spells : ChestResultType.Creatures);
        if (opened is Shop2ChestResultPopup popup)
        {
            popup.chest = ParcelItem.GetChestType(id);
            if (isScroll)
                popup.openChest = sprite;
        }
        yield return Utilities.WaitForPopup(opened);
    }

    /// <summary>
    /// Prefers the adjective of the player's own chest with this id, followed by the word for chest
    /// unless it is a scroll. Without such a chest, the legend, special and warrior ids have
    /// complete texts of their own, so they get no article from One.
    /// </summary>
    private string GetName()
    {
        var chest = Localization.GetMessage("Parcel.Chest");
        if (Player.current._chests.Find(owned => owned.id == id) is { } known)
            return One(isScroll ? known.GetAdjective() : $"{known.GetAdjective()} {chest}");
        return id switch
        {
            ChestPremium.Id_legend => Localization.GetMessage("Parcel.RandomLegendaryCreature"),
            ChestPremium.Id_special => Localization.GetMessage("ComplexBundleChest.RandomSpecial"),
            nameof(ChestType.WarriorChest) => Localization.GetMessage("Parcel.WarriorChest"),
            _ => One($"{Localization.GetMessage("Parcel.Unknown")} {chest}"),
        };
    }
}

public sealed record ParcelConsumedChestRandom(KeyValuePair<string, int> chestType, List<ChestResult> result) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode)
    {
        // Experience doesn't count for the title: six gold results and one ChestResultXP give a
        // title for 6.
        yield return Show(
            mode, FormatChest(mode, ChestRandom.GetTitle(result.Count(found => found is not ChestResultXP)).ToLowerInvariant()), ChestRandom.GetSpriteBundle(),
            ChestRandom.GetIconSprite(chestType.Key));
        var opened = CommonUI.current.ShowChestResults(result, ChestResultType.Random);
        if (opened is Shop2ChestResultPopup popup)
            popup.chest = ChestRandom.GetChestType(chestType.Value);
        yield return Utilities.WaitForPopup(opened);
    }

    [Example("parcel")]
    private static void ShowExample()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var chest = new ParcelConsumedChestRandom(new("Biggest", 7), [.. Enumerable.Repeat(new ChestResultGold(1500), 7)]) { reason = ParcelReason.Hunt };
        Player.current.hostBehaviour.StartCoroutine(chest.Display(ParcelConsumedResultDisplayMode.Background));
    }
}

public sealed record ParcelConsumedChestResources(Tables.ChestResourcesType chestType, List<ChestResult> result) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode)
    {
        // The title becomes lower case before One wraps it, so the article's own text keeps its
        // case.
        yield return Show(mode, FormatChest(mode, One(chestType.GetTitle().ToLowerInvariant())), chestType.GetSpriteBundle(), chestType.GetIconSprite());
        yield return Utilities.WaitForPopup(CommonUI.current.MakeResourceChestPopup(result, chestType));
    }
}
