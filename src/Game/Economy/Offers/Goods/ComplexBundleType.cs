using System.Collections;
using System.Reflection;

namespace Hexbanner;

/// <summary>Marks a kind of good with the name that the server has for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GoodTypeAttribute(string id) : Attribute
{
    public string id { get; } = id;
}

/// <summary>
/// What a <see cref="ComplexItemOffer"/> sells. It knows how it looks, what it is usually worth and whether the player can take it,
/// and hands itself out; the offer has the price.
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

    /// <summary>A new good of a kind; null for one that this game doesn't know.</summary>
    public static ComplexBundleType? GetType(string? id) =>
        id is not null && types.TryGetValue(id, out var kind) ? (ComplexBundleType)Activator.CreateInstance(kind)! : null;

    /// <summary>For logs: a class, a size or a fixed word.</summary>
    public abstract string id { get; }

    public abstract string title { get; }

    /// <summary>Whether <see cref="SetHint"/> has more to tell.</summary>
    public virtual bool hasHint => true;

    /// <summary>Whether the price is taken before <see cref="Apply"/>. Otherwise the server takes it with its order.</summary>
    public virtual bool spendCost => true;

    /// <summary>It isn't bought: its button opens another screen.</summary>
    public virtual bool openOnly => false;

    /// <summary>The per cent to praise; -1 for what the price says by itself.</summary>
    public virtual int GetDiscount => -1;

    public virtual bool isAvailableBuy => true;

    /// <summary>Instead of the price, while it can't be bought.</summary>
    public virtual string unavailableText => "";

    /// <summary>Whether a tap on it then calls <see cref="OnUnavailableBuy"/>.</summary>
    public virtual bool enabledUnavailableButton => false;

    /// <summary>Not for this player: it isn't shown at all.</summary>
    public virtual bool mustHideVisualSlot => false;

    /// <summary>How many the player has, where that makes the next one dearer.</summary>
    public virtual int dynamicValue => 0;

    /// <summary>For a small label; null for a single thing.</summary>
    public virtual string? countText => null;

    /// <summary>False when it can't be sold to this player.</summary>
    public abstract bool LoadData(int offerId, int parentOfferId, JObject? itemData);

    public abstract void WriteData(JObject itemData);

    /// <summary>Shows its picture, whose size is up to the caller. A hero stands there in person.</summary>
    public abstract void SetIcon(QvSprite sprite, ClipController clip);

    /// <summary>Shows a small mark beside the picture, where the picture alone doesn't tell enough.</summary>
    public virtual void SetUnderExtra(QvSprite sprite) { }

    /// <summary>
    /// Hands it out. The flag tells whether that happened. What changes the player does so in one step, so that no save has half of it.
    /// </summary>
    public abstract IEnumerator Apply(GameCost? price, ValueRef<bool> result, int offerId);

    /// <summary>What it is usually worth; null for what isn't sold elsewhere.</summary>
    public virtual GameCost? GetPreferredCost(GameCurrency currency) => null;

    public virtual void SetHint() => AlertPopup.Create(title);

    public virtual void OnUnavailableBuy(Popup? popup) { }

    /// <summary>For the action log of a purchase.</summary>
    public virtual JObject Log => new() { ["id"] = id, ["amount"] = 1 };

    /// <summary>Runs a routine that outlives the screen which asked for it.</summary>
    protected static Routine Run(IEnumerator steps) => Player.current.hostBehaviour.StartCoroutine(steps);
}

/// <summary>A good that the game hands out by itself.</summary>
public abstract class LocalGood : ComplexBundleType
{
    /// <summary>False when there was nothing to give.</summary>
    protected abstract bool Give(Player player);

    public sealed override IEnumerator Apply(GameCost? price, ValueRef<bool> result, int offerId)
    {
        result.Value = Give(Player.current);
        yield break;
    }
}
