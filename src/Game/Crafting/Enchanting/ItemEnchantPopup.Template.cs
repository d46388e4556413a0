/*
 * Builds the layout that the enchant popups share. A derived popup's template calls Fill first,
 * which sets the fields that ItemEnchantPopup describes the item with, and then adds its own
 * controls to the returned row below the picture and texts.
 */
namespace Hexbanner;

public abstract partial class ItemEnchantPopup
{
    /// <summary>
    /// The picture, the gap of 26 and the texts take 220 + 26 + 470 = 716 of the window's 820.
    /// </summary>
    private const float Width = 820, Height = 540, Stage = 220, TextWidth = 470;

    /// <returns>Row for the payment options.</returns>
    protected static Transform Fill(ItemEnchantPopup it, Transform at)
    {
        var window = Kit.Window(at, "HeroItemsPopup.Enchant", WindowStyle.Forge, Width, Height);
        it.closeButton = window.close;
        it.title = window.title;
        // Attached beside the window's content, not inside it, so the spinner can be seen while
        // the content is transparent.
        var waiting = Kit.Group(at, "waiting");
        it.waitingOpacityController = Kit.Node(waiting);
        Kit.Spinner(waiting, 0, 0, 110);
        it.contentOpacityController = Kit.Node(window.content);
        var halves = Kit.Row(window.content, gap: 26);
        var stage = Kit.Cell(halves, Stage, Stage);
        Kit.Stretched(stage, "stage_gold", 0, 0, Stage, Stage);
        it.picture = Kit.Sprite(stage, "", 0, 8);
        it.stars = LevelStars.Add(stage).At(0, 24 - Stage / 2);
        var texts = Kit.Column(halves, gap: 10, TextAlignment.Left);
        // A flat, empty cell that keeps the column at its full width when the texts are short or
        // empty.
        Kit.Cell(texts, TextWidth, 1);
        it.comment = Kit.Text(texts, "", TextLook.PaperNote, 22);
        Kit.Text(texts, "HeroItemsEnchantPopup.Next", TextLook.PaperBold, 23);
        it.gains = EnchantGains.Add(texts);
        it.effectText = Kit.Text(texts, "", TextLook.PaperNote, 21);
        it.effectDescription = Kit.Label(texts, "", 0, 0, TextLook.Paper, 21, TextAnchor.MiddleLeft, TextWidth);
        return Kit.Row(window.content, gap: 16);
    }
}
