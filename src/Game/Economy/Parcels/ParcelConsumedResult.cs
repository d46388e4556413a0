/*
 * Turns goods that the player has already received into popups. Each record describes one good: it
 * usually builds its text with FormatMessage, which chooses the wording by mode, and returns a
 * routine that ends when the popup closes. ShowPurchase runs through the goods of a purchase in
 * the foreground mode, while Player.DisplayParcels calls Display with the other modes. Reason and
 * money are read while the text is built, so both must be set before Display.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Where the goods are shown, which selects the message: in a purchase's popup, or on any screen.</summary>
public enum ParcelConsumedResultDisplayMode { Background, BackgroundPurchase, ForegroundPurchase, Gift }

/// <summary>A good of a parcel that the player has received.</summary>
public abstract record ParcelConsumedResult
{
    /// <summary>Told with goods that the player hasn't bought.</summary>
    public ParcelReason reason { get; set; }

    /// <summary>Diamonds and gold of the same purchase, which its popup doesn't show by themselves: told with this good.</summary>
    private string money = "";

    /// <summary>Opens the popup for the good, and ends when it has closed; null when there is nothing to show.</summary>
    public abstract IEnumerator? Display(ParcelConsumedResultDisplayMode mode);

    /// <summary>Shows the goods of a purchase in its popup, one after the other. The first one also tells the diamonds and gold.</summary>
    public static IEnumerator ShowPurchase(List<ParcelConsumedResult> goods)
    {
        // Each cost ends with a comma and a space, so that FormatMessage can put the good's name
        // directly behind it. Goods other than diamonds and gold add nothing.
        var money = string.Concat(goods.Select(good => good switch
        {
            ParcelConsumedDiamonds diamonds => new GameCost(GameCurrency.Diamonds, diamonds.amount) + ", ",
            ParcelConsumedGold gold => new GameCost(GameCurrency.Gold, gold.amount) + ", ",
            _ => "",
        }));
        foreach (var good in goods)
        {
            // Set before Display, because many overrides build their text during the call and not
            // when the routine runs.
            good.money = money;
            // A good without a popup is passed over before the money is cleared, so the money
            // stays for the next one. With gold, a creature and a spell, gold returns null, the
            // creature tells the gold, and the spell gets an empty text.
            if (good.Display(ParcelConsumedResultDisplayMode.ForegroundPurchase) is not { } display)
                continue;
            yield return display;
            money = "";
        }
    }

    /// <summary>
    /// Only the foreground text contains the money, and only the last case adds the reason.
    /// Background and Gift share that case, because neither was bought.
    /// </summary>
    protected string FormatMessage(ParcelConsumedResultDisplayMode mode, string name) => mode switch
    {
        ParcelConsumedResultDisplayMode.ForegroundPurchase => Localization.GetMessageFormat("Parcel.Get", money + name),
        ParcelConsumedResultDisplayMode.BackgroundPurchase => Localization.GetMessageFormat("Parcel.OrderGet2", name),
        _ => AddReason(Localization.GetMessageFormat("Parcel.GetGift2", name)),
    };

    /// <summary>Also tells that the player has the contents already, because his balance doesn't grow when the chest opens.</summary>
    protected string FormatChest(ParcelConsumedResultDisplayMode mode, string name) =>
        $"{FormatMessage(mode, name)}\n{Localization.GetMessage("Parcel.AlreadyYours")}";

    /// <summary>
    /// The key is made from the name of the enum member: Arena reads "Parcel.ForArena". Parcel also
    /// parses the server's reason by that name, so renaming a member affects both.
    /// </summary>
    protected string AddReason(string message) =>
        reason == ParcelReason.None ? message : $"{message}\n{Localization.GetMessage("Parcel.For" + reason)}";

    protected string FormatMessage(ParcelConsumedResultDisplayMode mode, string name, int amount) =>
        FormatMessage(mode, $"{name} × {Tables.FormatAmount(amount)}");

    /// <summary>A name in small letters with the article that it needs in a sentence.</summary>
    protected static string One(string name) => Localization.GetMessageFormat(
        name.TrimStart().ToLowerInvariant() is ['a' or 'e' or 'i' or 'o' or 'u', ..] ? "Parcel.OneBeforeVowel" : "Parcel.One", name);

    protected static IEnumerator Alert(string message) => Utilities.WaitForPopup(AlertPopup.Create(message));

    protected static string GetTitle(ParcelConsumedResultDisplayMode mode) =>
        mode is ParcelConsumedResultDisplayMode.ForegroundPurchase or ParcelConsumedResultDisplayMode.BackgroundPurchase ? "RewardPopup.Bought" : "RewardPopup.Parcel";

    /// <summary>
    /// This isn't an iterator: the popup is created during the call, and the returned routine only
    /// waits for it to close. The caller must therefore yield the routine before it opens the next
    /// popup.
    /// </summary>
    protected static IEnumerator Show(ParcelConsumedResultDisplayMode mode, string message, QvSpriteBundle? bundle, string? sprite)
    {
        var popup = RewardPopup.Create(message, bundle, sprite).Titled(GetTitle(mode));
        popup.OffsetImageToCenter();
        return Utilities.WaitForPopup(popup);
    }
}

public sealed record ParcelConsumedDiamonds(int amount, string? giftSender) : ParcelConsumedResult
{
    /// <summary>
    /// Returns null in a purchase's popup, where ShowPurchase adds the amount to another good's
    /// text. A gift names its sender; if the sender is null or empty, the general text is used,
    /// which can also tell the reason.
    /// </summary>
    public override IEnumerator? Display(ParcelConsumedResultDisplayMode mode)
    {
        if (mode == ParcelConsumedResultDisplayMode.ForegroundPurchase)
            return null;
        return Alert(mode == ParcelConsumedResultDisplayMode.Gift && !string.IsNullOrEmpty(giftSender)
            ? Localization.GetMessageFormat("Parcel.GetGiftFrom", amount, giftSender)
            : FormatMessage(mode, new GameCost(GameCurrency.Diamonds, amount).ToString()));
    }
}

public sealed record ParcelConsumedGold(int amount) : ParcelConsumedResult
{
    /// <summary>
    /// These texts don't pass through FormatMessage, so the last case has to add the reason itself.
    /// In the foreground, ShowPurchase tells the amount with another good.
    /// </summary>
    public override IEnumerator? Display(ParcelConsumedResultDisplayMode mode) => mode switch
    {
        ParcelConsumedResultDisplayMode.ForegroundPurchase => null,
        ParcelConsumedResultDisplayMode.BackgroundPurchase => Alert(Localization.GetMessageFormat("Parcel.OrderGetGold", amount)),
        _ => Alert(AddReason(Localization.GetMessageFormat("Parcel.GetGold", amount))),
    };
}

public sealed record ParcelConsumedCreature(CreatureMetadata creature, int amount) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode) =>
        Utilities.WaitForPopup(RewardPopup.Create(creature, FormatMessage(mode, creature.title, amount), amount.ToString()).Titled(GetTitle(mode)));
}

public sealed record ParcelConsumedItem(Item item, int amount) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode) =>
        Show(mode, FormatMessage(mode, item.GetTitle(null, -1), amount), item.iconBundle, item.GetIconSprite(null, -1));
}

/// <summary>
/// The amount counts amulets of the given level. It isn't the number added to the inventory, which
/// GiveGoods converts to wood amulets.
/// </summary>
public sealed record ParcelConsumedItemAmulet(ItemAmulet amulet, int level, int amount) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode) =>
        Show(mode, FormatMessage(mode, amulet.GetTitle(null, level), amount), amulet.iconBundle, amulet.GetIconSprite(null, level));
}

public sealed record ParcelConsumedItemResources(string id, int amount) : ParcelConsumedResult
{
    public override IEnumerator? Display(ParcelConsumedResultDisplayMode mode)
    {
        // An id that isn't in the table gives a negative index. Null then tells the caller to go
        // on to the next good, and the index never reaches the array.
        var index = Tables.FindItemResourceIndex(id);
        if (index < 0)
            return null;
        var resource = Tables.ItemResources[index];
        return Show(mode, FormatMessage(mode, resource.GetTitle(), amount), QvSpriteBundle.Load("ItemResources"), resource.Icon);
    }
}

public sealed record ParcelConsumedSpell(Spell spell, int amount) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode) =>
        Show(mode, FormatMessage(mode, spell.title, amount), spell.iconSpriteBundle, spell.iconSprite);
}

/// <summary>
/// The amount is in days, not in periods, because GiveBlessing has converted it: two parcels' weeks
/// arrive as 14.
/// </summary>
public sealed record ParcelConsumedBlessing(string itemId, int amount) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode) => Show(
        mode, FormatMessage(mode, Localization.GetMessageFormat("Parcel.BlessingFor", amount)), CommonUI.current.commonUIBundle, "blessing");
}

/// <summary>
/// The points are a part of the name here, so the overload that appends "×" and an amount isn't
/// used.
/// </summary>
public sealed record ParcelConsumedBlessPoints(int amount) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode) => Show(
        mode, FormatMessage(mode, $"{Localization.GetMessage("Common.BlessPointsTitle")} {amount}"), CommonUI.current.commonUIBundle, "blessing");
}

public sealed record ParcelConsumedSkin(SkinMetadata skin) : ParcelConsumedResult
{
    public override IEnumerator Display(ParcelConsumedResultDisplayMode mode)
    {
        var message = FormatMessage(mode, Localization.GetMessage("Parcel.Skin"));
        // The animation is optional: when the skin isn't found under the battle key, or has no
        // idle clip, the same message appears in a plain alert.
        return Skin.Find(Skin.BattleKey, skin.className)?.idleAnimation is { } idle
            ? Utilities.WaitForPopup(RewardPopup.Create(message, new ClipAssetInfo(idle.name, idle, ClipLoopMode.Loop)).Titled(GetTitle(mode)))
            : Alert(message);
    }
}
