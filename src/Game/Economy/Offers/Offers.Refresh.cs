using System.Collections;

namespace Hexbanner;

// Activates offers from the server's descriptions.
public sealed partial class Offers
{
    /// <summary>Kinds that are only activated together with their parts.</summary>
    private static readonly string[] ComplexOffersList = ["complexBundle"];

    private bool _refreshInProcess;
    private bool _shouldRefresh;

    /// <summary>One pass over the server's descriptions.</summary>
    private sealed class Pass
    {
        public readonly DateTime now = Clock.utcNow;
        public int topPriority;

        /// <summary>Offers with an embargo are only activated while there is no other offer.</summary>
        public bool isEmbargoAllowed;

        /// <summary>Offers that are activated together, by the id of their parent and in the order of the descriptions.</summary>
        public readonly List<(int parentId, List<(OfferInfoCache info, Offer offer)> members)> groups = [];

        public List<(OfferInfoCache info, Offer offer)>? FindGroup(int id) =>
            groups.Find(group => group.parentId == id).members;
    }

    /// <summary>Looks for new offers. A call during a search leads to another pass.</summary>
    public void RefreshOffers()
    {
        _shouldRefresh = true;
        shouldCheck = false;
        if (_refreshInProcess)
            return;
        _refreshInProcess = true;
        _player.hostBehaviour.StartCoroutine(Refresh());
    }

    private IEnumerator Refresh()
    {
        try
        {
            var showcase = new ValueRef<IapShowcase?>();
            while (_shouldRefresh)
            {
                _shouldRefresh = false;
                CheckEnded();
                if (_player.isOnline)
                    yield return RefreshOnce(showcase);
            }
        }
        finally
        {
            _refreshInProcess = false;
        }
    }

    private IEnumerator RefreshOnce(ValueRef<IapShowcase?> showcase)
    {
        var pass = new Pass
        {
            topPriority = _activeOffers.Select(offer => offer.priority).DefaultIfEmpty(int.MaxValue).Min(),
            isEmbargoAllowed = _activeOffers.Count == 0,
        };
        var accepted = new ValueRef<bool>();
        var session = Remote.remoteSessionToken;
        // Replies can replace the list of descriptions during the loop.
        foreach (var info in _player.cache.offers.offers.ToArray())
        {
            if (!Check(info.id, () => CheckDescription(info, pass)))
                continue;
            yield return CheckProduct(info.productId, showcase, accepted);
            if (!accepted.Value || !CheckParent(info, pass))
                continue;
            using var request = Remote.DescribeOffer(info.id);
            yield return request;
            // The player has signed out meanwhile.
            if (Remote.remoteSessionToken != session)
                yield break;
            if (request.error?.CheckOffline() == true)
                break;
            if (request.status == RemoteRequestStatus.OK)
                yield return Take(info, request.result, pass, showcase);
        }
        ActivateGroups(pass);
    }

    /// <summary>Creates the offer from the server's reply, which can name a product that the description lacks.</summary>
    private IEnumerator Take(OfferInfoCache info, JObject? answer, Pass pass, ValueRef<IapShowcase?> showcase)
    {
        var product = answer.String("product");
        var accepted = new ValueRef<bool>();
        yield return CheckProduct(product, showcase, accepted);
        if (!accepted.Value)
            yield break;
        var offer = Build(
            info.id, info.type!, info.priority, info.parentId,
            string.IsNullOrEmpty(info.productId) ? product : info.productId, info.promo);
        // The server sends no data if it has nothing for this player, who may own all creatures of a recruiter.
        if (IsReadable(offer, () => offer.ReadRequest(info, answer), hasData: !answer.IsNull("data")))
            Place(info, offer, pass);
    }

    private bool CheckDescription(OfferInfoCache info, Pass pass) =>
        CheckOffer(info.id) == OfferStatus.None
        && (info.parentId < 1 || CheckOffer(info.parentId) is OfferStatus.None or OfferStatus.Active)
        && info.v <= OffersVersion
        && (info.priority <= pass.topPriority || info.force)
        && info.activeFrom <= pass.now && pass.now < info.activeTo
        && _offerTypes.ContainsKey(info.type!)
        && CheckEmbargo(info.raw.Double("embargo"), pass)
        && CheckConditions(info);

    private bool CheckEmbargo(double seconds, Pass pass) => seconds <= 0
        || (pass.isEmbargoAllowed && (lastOfferEndedTimeUtc == default || pass.now >= lastOfferEndedTimeUtc.AddSeconds(seconds)));

    /// <summary>Checks that the store sells the product, if there is one.</summary>
    private static IEnumerator CheckProduct(string? productId, ValueRef<IapShowcase?> showcase, ValueRef<bool> accepted)
    {
        accepted.Value = string.IsNullOrEmpty(productId);
        if (accepted.Value || !IapManager.CanMakePayments)
            yield break;
        var shown = showcase.Value ??= IapManager.GetShowcase();
        while (!shown.IsLoaded)
            yield return null;
        accepted.Value = shown is { IsSuccessful: true, IsAllowed: true }
            && Array.Exists(shown.Products, product => product.Id == productId && product.IsAvailable);
    }

    private bool CheckParent(OfferInfoCache info, Pass pass) => info.parentId < 1
        || pass.FindGroup(info.parentId) is not null || CheckOffer(info.parentId) == OfferStatus.Active;

    private void Place(OfferInfoCache info, Offer offer, Pass pass)
    {
        var isPart = info.parentId >= 1;
        if (!isPart && !ComplexOffersList.Contains(info.type))
        {
            Activate(info, offer, pass);
            return;
        }
        var group = isPart ? info.parentId : info.id;
        if (pass.FindGroup(group) is { } members)
            members.Add((info, offer));
        else if (!isPart || CheckOffer(group) == OfferStatus.Active)
            pass.groups.Add((group, [(info, offer)]));
        else
            Log.Warning($"bad sort offer cache: missing parent {info.parentId}");
    }

    private void ActivateGroups(Pass pass)
    {
        foreach (var (_, members) in pass.groups)
            if (members.Count > 1 || members[0].info.parentId >= 1)
                foreach (var (info, offer) in members)
                    Activate(info, offer, pass);
    }

    private void Activate(OfferInfoCache info, Offer offer, Pass pass)
    {
        _activeOffers.Add(offer);
        _player.LogAction("offer.activate", new JObject { ["id"] = offer.id });
        _player.Save(false);
        pass.topPriority = Math.Min(pass.topPriority, info.priority);
        _shouldReportUpdate = true;
    }
}
