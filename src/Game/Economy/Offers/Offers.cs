using System.Collections.ObjectModel;
using System.Reflection;

namespace Hexbanner;

/// <summary>The server's name for a kind of offer.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OfferTypeAttribute(string id) : Attribute
{
    public string id { get; } = id;
}

/// <summary>The player's active offers. They are created from the server's descriptions; see <see cref="OffersCache"/>.</summary>
public sealed partial class Offers : IPlayerPlugin
{
    /// <summary>The highest version of descriptions that this client understands.</summary>
    public const int OffersVersion = 5;

    private const int UsualPriority = 5;

    private static readonly Dictionary<string, Type> _offerTypes = [];

    private readonly List<Offer> _activeOffers = [];
    private Player _player;

    static Offers() => AddFrom(typeof(Offers).Assembly);

    public Offers() => activeOffers = _activeOffers.AsReadOnly();

    public readonly Event<Offers> onOffersUpdated = new();

    /// <summary>Fires when the player has paid for an offer, or got his money back.</summary>
    public readonly Event onPurchaseCounted = new();

    public ReadOnlyCollection<Offer> activeOffers { get; }

    /// <summary>A refresh is due. Screens call <see cref="RefreshOffers"/> when they are idle.</summary>
    public bool shouldCheck { get; private set; }

    /// <summary>When the last active offer ended.</summary>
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

    /// <summary>Corrects the times at which something has happened while the clock was ahead.</summary>
    public void MoveTimesBack(TimeSpan error)
    {
        if (lastOfferEndedTimeUtc > Clock.utcNow)
            lastOfferEndedTimeUtc -= error;
        foreach (var offer in _activeOffers.FindAll(offer => offer.lastShowTimeUtc > Clock.utcNow))
            offer.lastShowTimeUtc -= error;
    }

    public OfferStatus CheckOffer(int id) =>
        _activeOffers.Exists(offer => offer.id == id) ? OfferStatus.Active : _player.cache.offers.CheckOffer(id);

    /// <summary>
    /// Counts a purchase of an offer, or with -1 takes it back. Called by its operation, so that one save contains both.
    /// </summary>
    public void CountPurchase(long id, int change, GameCurrency currency)
    {
        if (_activeOffers.Find(offer => offer.id == id) is not { } sold)
            return;
        sold.CountPurchase(change, currency);
        onPurchaseCounted.Fire();
    }

    public void ReadJson(JObject? value, DateTime baseTimestampUtc)
    {
        Offer.Reset();
        lastOfferEndedTimeUtc = value.DateTimeUtc("lastOfferEndedTime");
        ReadChoices(value.Array("choices"));
        _activeOffers.Clear();
        // These ended for the previous player.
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
        var id = saved.Int("id");
        var type = saved.String("type");
        if (id < 1 || type is null || !_offerTypes.ContainsKey(type))
            return null;
        var offer = Build(
            id, type, saved.Int("priority", UsualPriority), saved.Int("parentId", -1), saved.String("product"), saved.String("promo"));
        return IsReadable(offer, () => offer.ReadJson(saved, baseTimestampUtc)) ? offer : null;
    }

    /// <summary>Reads the data of an offer. False when it can't be sold, with a warning if its data is to blame.</summary>
    private static bool IsReadable(Offer offer, Func<bool> read, bool hasData = true) => Check(offer.id, () =>
    {
        var isRead = read();
        if (!isRead && hasData)
            Log.Warning($"Offer {offer.id} ({offer.typeId}) is skipped: its data can't be sold.");
        return isRead;
    });

    /// <summary>
    /// Runs a check that reads the server's values. A value of the wrong type fails it with a warning, so that a malformed offer
    /// is skipped and the others are shown.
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
