/*
 * Offers two buttons, one piece or maxAmount pieces, and reports the choice through the result and
 * onResult of the base class. Create stores the material and the maximum for OnConfigure; the
 * sending itself is up to the caller.
 */
namespace Hexbanner;

/// <summary>Asks whether to send one piece of a material or the maximum.</summary>
public sealed class MultiplyItemSendPopup : MultiplyPopup
{
    public string resource = "";
    public int maxAmount;

    [Template("Popups/MultiplyItemSendPopup")]
    private static MultiplyItemSendPopup Template() => Kit.Popup<MultiplyItemSendPopup>((it, at) => Fill(it, at, choices: 2));

    [Example("send-amount")]
    private static void Show()
    {
        ExampleGround.Show();
        Create("leather_2", 4);
    }

    public static MultiplyItemSendPopup Create(string resourceId, int max)
    {
        var popup = Spawn(Prototype<MultiplyItemSendPopup>());
        popup.resource = resourceId;
        popup.maxAmount = max;
        return popup;
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        // An unknown id gives a negative index, which is raised to 0, so the first material of the
        // table is shown.
        var material = Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(resource))];
        Describe(material.GetTitle(), Localization.GetMessage("MultiplyItemSendPopup.SelectAmount"),
            QvSpriteBundle.Load("ItemResources"), material.Icon);
        ShowChoice(0, 1, true, () => Finish(1));
        // Both choices are enabled unconditionally, so the caller must pass a maximum that the
        // player can really send. With a maximum of 4 the buttons read ×1 and ×4.
        ShowChoice(1, maxAmount, true, () => Finish(maxAmount));
    }
}
