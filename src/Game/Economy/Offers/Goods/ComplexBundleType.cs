using System.Collections;
using System.Reflection;

namespace Hexbanner;

/// <summary>The server's name for a kind of good.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GoodTypeAttribute(string id) : Attribute
{
    public string id { get; } = id;
}

/// <summary>
/// A good that a <see cref="ComplexItemOffer"/> sells: its look, its usual price, whether this player can take it, and how he
/// gets it. The price is up to the offer.
/// </summary>
public abstract class ComplexBundleType
{
    private static readonly Dictionary<string, Type> types = [];

    static ComplexBundleType()
    {
        foreach (var kind in typeof(ComplexBundleType).Assembly.GetTypes())
            if (kind.GetCustomAttribute<GoodTypeAttribute>() is { } mark)
                types.Register(mark.id, kind);
    }

    /// <summary>Creates a good of a kind; null for an unknown name.</summary>
    public static ComplexBundleType? GetType(string? id) =>
        id is not null && types.TryGetValue(id, out var kind) ? (ComplexBundleType)Activator.CreateInstance(kind)! : null;

    /// <summary>For logs: a class name, a size or a fixed word.</summary>
    public abstract string id { get; }

    public abstract string title { get; }

    /// <summary>Whether the good has more to tell than its title.</summary>
    public virtual bool hasHint => true;

    /// <summary>Explains the good in a tooltip.</summary>
    public virtual Hint hint => new(title, description);

    protected virtual string description => "";

    /// <summary>Whether the offer takes the price before <see cref="Apply"/>. Otherwise the exchange operation does.</summary>
    public virtual bool spendCost => true;

    /// <summary>Whether its button opens another screen instead of buying it.</summary>
    public virtual bool openOnly => false;

    /// <summary>The discount to show, in percent; -1 when it follows from the price.</summary>
    public virtual int GetDiscount => -1;

    public virtual bool isAvailableBuy => true;

    /// <summary>The button's text while the good can't be bought.</summary>
    public virtual string unavailableText => "";

    /// <summary>Whether the button can be clicked then, which calls <see cref="OnUnavailableBuy"/>.</summary>
    public virtual bool enabledUnavailableButton => false;

    /// <summary>Whether the good isn't shown to this player at all.</summary>
    public virtual bool mustHideVisualSlot => false;

    /// <summary>The number by which a dynamic price grows.</summary>
    public virtual int dynamicValue => 0;

    /// <summary>The text of the count label; null for a single thing.</summary>
    public virtual string? countText => null;

    /// <summary>Reads the data of the good. False when it can't be sold to this player.</summary>
    public abstract bool LoadData(int offerId, int parentOfferId, JObject? itemData);

    public abstract void WriteData(JObject itemData);

    /// <summary>The rarity in whose colour the icon is framed; null for an icon without a frame.</summary>
    public virtual int? frameRarity => null;

    /// <summary>Sets the icon, which the caller scales. A hero is shown as an animated clip instead.</summary>
    public abstract void SetIcon(QvSprite sprite, ClipController clip);

    /// <summary>Sets a small second icon, which tells apart goods with the same icon.</summary>
    public virtual void SetUnderExtra(QvSprite sprite) { }

    /// <summary>
    /// Gives the good to the player, and sets the flag if that has happened. It changes the player within one frame, so that no
    /// save contains half of the change.
    /// </summary>
    public abstract IEnumerator Apply(GameCost? price, ValueRef<bool> result, int offerId);

    /// <summary>The usual price; null for a good that isn't sold elsewhere.</summary>
    public virtual GameCost? GetPreferredCost(GameCurrency currency) => null;

    /// <summary>Opens the full description.</summary>
    protected virtual void ShowHint() => AlertPopup.Create(new Hint(title, description).message);

    /// <summary>Lets a button explain the good.</summary>
    public void AddHint(QvButtonBase button)
    {
        button.Tap = _ => ShowHint();
        button.Explain(() => hint);
    }

    public virtual void OnUnavailableBuy(Popup? popup) { }

    /// <summary>For the action log of a purchase.</summary>
    public virtual JObject Log => new() { ["id"] = id, ["amount"] = 1 };

    /// <summary>Runs a routine that continues when the screen which started it closes.</summary>
    protected static Routine Run(IEnumerator steps) => Player.current.hostBehaviour.StartCoroutine(steps);
}

/// <summary>A good that the client gives without asking the server.</summary>
public abstract class LocalGood : ComplexBundleType
{
    /// <summary>Gives the good. False when there was nothing to give.</summary>
    protected abstract bool Give(Player player);

    public sealed override IEnumerator Apply(GameCost? price, ValueRef<bool> result, int offerId)
    {
        result.Value = Give(Player.current);
        yield break;
    }
}
