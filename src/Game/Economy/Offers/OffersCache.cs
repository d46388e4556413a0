namespace Hexbanner;

/// <summary>The server's description of an offer.</summary>
public readonly struct OfferInfoCache(JObject description)
{
    /// <summary>As received. The conditions and the embargo are read from it.</summary>
    public readonly JObject raw = description;
    public readonly int id = description.Int("id");
    public readonly int v = description.Int("v");
    public readonly string? promo = description.String("promo");
    public readonly string? type = description.String("type");

    /// <summary>The payment service's id of the product, for offers that are sold for money.</summary>
    public readonly string? productId = description.String("product");
    public readonly int parentId = description.Int("parentId") is >= 1 and var parent ? parent : -1;

    /// <summary>A smaller number is more important.</summary>
    public readonly int priority = description.Int("priority", 5);

    /// <summary>Whether the offer is activated even while a more important one is active.</summary>
    public readonly bool force = description.Bool("force");
    public readonly DateTime activeFrom = description.DateTimeUtc("from");
    public readonly DateTime activeTo = description.DateTimeUtc("to", DateTime.MaxValue);
}

/// <summary>The server's descriptions of offers, and the ids of the offers that have ended for this player.</summary>
public sealed class OffersCache
{
    private readonly HashSet<int> _acceptedOffers = [];
    private readonly HashSet<int> _rejectedOffers = [];
    private readonly HashSet<int> _endedOffers = [];
    private bool _changed;

    /// <summary>Fires after the whole status of a reply has been applied.</summary>
    public readonly Event<OffersCache> onChanged = new();

    /// <summary>Sorted by priority. At the same priority, bundles come before their parts.</summary>
    public readonly List<OfferInfoCache> offers = [];

    public void Initialize(Player player) => player.onRemoteStatusChanged.AddListener(RefreshOffers);

    public void ReadJson(JObject obj)
    {
        _changed = true;
        if (obj.Array("available") is { } available)
            ReadDescriptions(available);
        if (obj.Array("accepted") is { } accepted)
        {
            _acceptedOffers.Clear();
            _acceptedOffers.UnionWith(Ids(accepted));
        }
        if (obj.Array("rejected") is { } rejected)
        {
            _rejectedOffers.Clear();
            _rejectedOffers.UnionWith(Ids(rejected));
        }
        _acceptedOffers.UnionWith(Ids(obj.Array("acceptedAdd")));
        _rejectedOffers.UnionWith(Ids(obj.Array("rejectedAdd")));
        _rejectedOffers.ExceptWith(_acceptedOffers);
        foreach (var id in Ids(obj.Array("ended")))
            MarkEnded(id);
    }

    public void RefreshOffers(Player player)
    {
        if (!_changed)
            return;
        _changed = false;
        onChanged.Fire(this);
    }

    public JObject ToJson()
    {
        var obj = new JObject();
        WriteJson(obj);
        return obj;
    }

    public void WriteJson(JObject obj)
    {
        obj["available"] = offers.Select(offer => offer.raw).ToJArray();
        obj["accepted"] = Nodes(_acceptedOffers);
        obj["rejected"] = Nodes(_rejectedOffers);
        obj["ended"] = Nodes(_endedOffers);
    }

    public void Reset()
    {
        offers.Clear();
        _acceptedOffers.Clear();
        _rejectedOffers.Clear();
        _endedOffers.Clear();
    }

    public OfferStatus CheckOffer(int offerId) =>
        _acceptedOffers.Contains(offerId) ? OfferStatus.Accepted
        : _rejectedOffers.Contains(offerId) ? OfferStatus.Rejected
        : _endedOffers.Contains(offerId) ? OfferStatus.Ended
        : OfferStatus.None;

    public void MarkEnded(int id)
    {
        if (!_acceptedOffers.Contains(id) && !_rejectedOffers.Contains(id))
            _endedOffers.Add(id);
    }

    private void ReadDescriptions(JArray available)
    {
        offers.Clear();
        offers.AddRange(available
            .OfType<JObject>()
            .Select(Read)
            .Where(offer => offer.id >= 1 && !string.IsNullOrEmpty(offer.type))
            .OrderBy(offer => offer.priority)
            .ThenBy(offer => offer.parentId != -1));
    }

    /// <summary>Returns a description with the id 0 if it can't be read.</summary>
    private static OfferInfoCache Read(JObject description)
    {
        try
        {
            return new(description);
        }
        catch (Exception error) when (error is InvalidCastException or OverflowException)
        {
            Log.Warning($"The description of an offer is left out: {error.Message}");
            return default;
        }
    }

    private static IEnumerable<int> Ids(JArray? array) =>
        array?.OfType<JNumber.IntNumber>().Select(id => id.ToInt()) ?? [];

    private static JArray Nodes(HashSet<int> ids) => ids.Order().Select(id => (JValue)id).ToJArray();
}
