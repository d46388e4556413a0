using System.Collections.ObjectModel;
using System.Reflection;

namespace Hexbanner;

/// <summary>Marks a kind of offer with the name that the server has for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OfferTypeAttribute(string id) : Attribute
{
    public string id { get; } = id;
}

/// <summary>The offers that the player has now. The server tells which there could be.</summary>
public sealed partial class Offers : IPlayerPlugin
{
    /// <summary>The newest kind of description that this client understands.</summary>
    public const int OffersVersion = 5;

    private const int UsualPriority = 5;

    private static readonly Dictionary<string, Type> _offerTypes = [];

    private readonly List<Offer> _activeOffers = [];
    private Player _player;

    static Offers() => AddFrom(typeof(Offers).Assembly);

    public Offers() => activeOffers = _activeOffers.AsReadOnly();

    public readonly Event<Offers> onOffersUpdated = new();

    public ReadOnlyCollection<Offer> activeOffers { get; }

    /// <summary>It is worth asking the server for offers. Screens do so when they are idle.</summary>
    public bool shouldCheck { get; private set; }

    /// <summary>When the player was last left without any offer.</summary>
    public DateTime lastOfferEndedTimeUtc { get; private set; }

    public string id => "offers";

    internal static void AddFrom(Assembly assembly)
    {
        foreach (var kind in assembly.GetTypes())
            if (kind.GetCustomAttribute<OfferTypeAttribute>() is { } mark)
                _offerTypes.Register(mark.id, kind);
    }

    private static Offer Build(int id, string type, int priority, int parentId, string? productId, string? promo)
    {
        var offer = (Offer)Activator.CreateInstance(_offerTypes[type])!;
        offer.Construct(id, type, priority, parentId, productId, promo);
        return offer;
    }

    public void Initialize(Player player)
    {
        _player = player;
        player.cache.offers.onChanged.AddListener(_ => shouldCheck = true);
    }

    public OfferStatus CheckOffer(int id) =>
        _activeOffers.Exists(offer => offer.id == id) ? OfferStatus.Active : _player.cache.offers.CheckOffer(id);

    /// <summary>An order for a part of a bundle was paid, or given back: one save holds that and the number of purchases.</summary>
    public void CountPurchase(long id, int change)
    {
        if (_activeOffers.Find(offer => offer.id == id) is ComplexItemOffer part)
            part.amountBuy = Math.Max(0, part.amountBuy + change);
    }

    public void ReadJson(JObject? value, DateTime baseTimestampUtc)
    {
        Offer.Reset();
        lastOfferEndedTimeUtc = value.DateTimeUtc("lastOfferEndedTime");
        ReadChoices(value.Array("choices"));
        _activeOffers.Clear();
        // What ended for the last player is no business of the next one.
        _accepted.Clear();
        _rejected.Clear();
        foreach (var record in value.Array("activeOffers") ?? [])
            if (record is JObject saved && Read(saved, baseTimestampUtc) is { } offer)
                _activeOffers.Add(offer);
        _shouldReportUpdate = true;
        shouldCheck = true;
    }

    private static Offer? Read(JObject saved, DateTime baseTimestampUtc)
    {
        var (id, type) = (saved.Int("id"), saved.String("type"));
        if (id < 1 || type is null || !_offerTypes.ContainsKey(type))
            return null;
        var offer = Build(
            id, type, saved.Int("priority", UsualPriority), saved.Int("parentId", -1), saved.String("product"), saved.String("promo"));
        return IsReadable(offer, () => offer.ReadJson(saved, baseTimestampUtc)) ? offer : null;
    }

    /// <summary>Reads the data of an offer. False, with a warning, when it can't be sold.</summary>
    private static bool IsReadable(Offer offer, Func<bool> read) => Check(offer.id, () =>
    {
        if (read())
            return true;
        Log.Warning($"Offer {offer.id} ({offer.typeId}) is skipped: its data can't be sold.");
        return false;
    });

    /// <summary>
    /// Runs a check that reads values of the server's. One of the wrong type fails it, with a warning: a malformed offer is
    /// skipped, and the others are shown.
    /// </summary>
    private static bool Check(int offerId, Func<bool> check)
    {
        try
        {
            return check();
        }
        catch (Exception error) when (error is InvalidCastException or ArgumentException or OverflowException)
        {
            Log.Warning($"Offer {offerId} is skipped, because a value of it can't be read: {error.Message}");
            return false;
        }
    }

    public void WriteJson(JObject value)
    {
        if (lastOfferEndedTimeUtc != default)
            value["lastOfferEndedTime"] = lastOfferEndedTimeUtc;
        if (_activeOffers.Count > 0)
            value["activeOffers"] = _activeOffers.Where(offer => !offer.isExpired).Select(Write).ToJArray();
        WriteChoices(value);
    }

    private static JValue Write(Offer offer)
    {
        var record = new JObject
        {
            ["id"] = offer.id,
            ["promo"] = offer.promo,
            ["type"] = offer.typeId,
            ["priority"] = offer.priority,
            ["parentId"] = offer.parentId,
            ["product"] = offer.product,
        };
        offer.WriteJson(record);
        return record;
    }
}
