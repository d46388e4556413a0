/*
 * Offers two amounts of a material and reports the chosen one. Create stores the material and the
 * limit, which OnConfigure needs to build the two choices. Finish notes the amount and closes the
 * popup, and OnClose reports, so leaving without a choice delivers the initial result.
 */
namespace Hexbanner;

/// <summary>Asks whether to send one piece of a material, or as many as are allowed.</summary>
public sealed class MultiplyItemSendPopup : MultiplyPopup
{
    public string resource = "";
    public int maxAmount;

    /// <summary>How many to send; -1 when the player has changed his mind.</summary>
    public int result { get; private set; } = MultiplyItemCraftPopup.SKIP_CRAFT_AMOUNT;

    /// <summary>Called once.</summary>
    public Action<MultiplyItemSendPopup>? onResult;

    /// <summary>
    /// Two choices, matching the indexes 0 and 1 that OnConfigure fills.
    /// </summary>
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
        (popup.resource, popup.maxAmount) = (resourceId, max);
        return popup;
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        // A negative index falls back to the first resource.
        var material = Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(resource))];
        Describe(material.GetTitle(), Localization.GetMessage("MultiplyItemSendPopup.SelectAmount"),
            QvSpriteBundle.Load("ItemResources"), material.Icon);
        ShowChoice(0, 1, true, () => Finish(1));
        ShowChoice(1, maxAmount, true, () => Finish(maxAmount));
    }

    protected override void OnClose() => Report();

    private void Finish(int amount)
    {
        // Set before Close, because OnClose hands the result on.
        result = amount;
        Close();
    }

    private void Report()
    {
        // The callback is cleared before it is called, so a second Report finds nothing to call,
        // even if the callback itself leads to one.
        var report = onResult;
        onResult = null;
        report?.Invoke(this);
    }
}
