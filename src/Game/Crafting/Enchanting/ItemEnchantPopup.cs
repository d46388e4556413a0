using System.Collections;

namespace Hexbanner;

/// <summary>Base of the enchant popups: shows what the next level of an item adds, and requests the prices.</summary>
public abstract partial class ItemEnchantPopup : RemotePopup
{
    public QvTextMesh title;
    public QvTextMesh comment;
    public QvSprite picture;
    public LevelStars stars;
    public EnchantGains gains;

    /// <summary>Tells at which upgrade the next item effect is unlocked.</summary>
    public QvTextMesh effectText;

    public QvTextMesh effectDescription;

    /// <summary>Set by who opens the popup.</summary>
    public PlayerItemData? item;

    /// <summary>Reply of the server with the prices. Set by examples; otherwise requested.</summary>
    public JObject? terms;

    /// <summary>The popup that this one replaces. This one appears when it is gone.</summary>
    private PopupBase? _waitFor;

    protected override void OnConfigure()
    {
        base.OnConfigure();
        if (item is { item: { } definition })
            Describe(item, definition);
    }

    private void Describe(PlayerItemData owned, Item definition)
    {
        title.text = definition.GetTitle(owned, -1);
        comment.text = Localization.GetMessageFormat("ItemInfoPopup.Upgrade", owned.level, definition.upgradeLevels);
        picture.ShowFitted(definition.iconBundle, definition.GetIconSprite(owned, -1), 150);
        stars.Show(owned.level, definition.upgradeLevels);
        gains.Show(definition);
        var next = definition.GetNextEffectDescription(owned.level, out var nextLevel);
        effectText.text = nextLevel < 0 || next == "" ? "" : Localization.GetMessageFormat("HeroItemsEnchantPopup.Ench1", nextLevel);
        effectDescription.text = next;
    }

    protected override bool CheckLoading() => base.CheckLoading() || _waitFor != null;

    protected abstract RemoteRequest RequestTerms(PlayerItemData item);

    /// <summary>Configures the buttons from the server's reply.</summary>
    protected abstract void ConfigureButtons(PlayerItemData item, JObject? result);

    protected override IEnumerator? OnLoad()
    {
        if (item is not null && terms is null)
        {
            using var request = RequestTerms(item);
            yield return request;
            if (request.status == RemoteRequestStatus.OK)
                terms = request.result;
        }
        if (item is not null && terms is not null)
            ConfigureButtons(item, terms);
        else
            Close(Localization.GetMessage("HeroItemsEnchantPopup.Ench2"));
    }

    protected override void OnFinishLoading() { }

    /// <summary>Waits until the player has seen the result, then reopens the popup.</summary>
    public IEnumerator ReopenAfterResult()
    {
        yield return Utilities.WaitForPopup(FindObjectOfType<EnchantResultPopup>());
        Reopen();
    }

    /// <summary>Replaces the popup with a new one for the item's current level, unless it has the highest one.</summary>
    public void Reopen()
    {
        if (item is { } owned && owned.level < owned.item.upgradeLevels)
            MakeNext()._waitFor = this;
        Close();
    }

    protected abstract ItemEnchantPopup MakeNext();

    /// <summary>Shows an alert for an error code of the server.</summary>
    public static void ShowOperationError(string? code, JObject? extra) => AlertPopup.Create(
        code == "cooldown" ? Localization.GetMessageFormat(
            "HeroItemsEnchantPopupButton.WillAvailable", Utilities.MakeTime((long)MathF.Ceiling(extra.Float("cooldown"))))
        : Localization.GetMessage(RemoteError.CheckOffline(code)
            ? "RecoverEmailPasswordPopup.NetworkNotReachable"
            : "HeroItemsEnchantPopupButton.OperationError"));
}
