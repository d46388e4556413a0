using System.Collections;

namespace Hexbanner;

// Requests the player's parcels from the server, repeatedly while the goods of a purchase are expected.
public sealed partial class Player
{
    /// <summary>Seconds before each request after a purchase.</summary>
    private static readonly float[] s_parcelCheckTimes = [0, 5, 5, 5, 5, 10, 10, 10, 10, 30, 30, 60, 60, 60, 300, 300];

    private readonly Dictionary<string, ParcelOrderChecker> _parcelsPendingOrders = [];
    private readonly Dictionary<string, ParcelOrderStatus> _parcelsRecentOrders = [];
    private Routine? _parcelsChecker;

    /// <summary>The number of requests since the last purchase; null when none is expected.</summary>
    public int? _parcelCheckTime;

    public float _parcelCheckTimePassed;

    private readonly record struct ParcelResult(Parcel parcel, bool hasChecker, List<ParcelConsumedResult> result);

    /// <summary>
    /// Called after a purchase: starts the requests, and returns a checker for the order. Null without an order id.
    /// </summary>
    public IParcelOrderChecker? ScanParcels(string? orderId)
    {
        _parcelCheckTime = 0;
        _parcelCheckTimePassed = 0;
        if (string.IsNullOrEmpty(orderId))
            return null;
        if (_parcelsPendingOrders.TryGetValue(orderId, out var known))
            return (IParcelOrderChecker)known.Retain();
        var checker = new ParcelOrderChecker(orderId, _parcelsPendingOrders);
        if (_parcelsRecentOrders.GetValueOrDefault(orderId) != ParcelOrderStatus.Saved)
            _parcelsPendingOrders[orderId] = checker;
        return checker;
    }

    private bool isParcelCheckDue => _parcelCheckTime is { } step && _parcelCheckTimePassed >= s_parcelCheckTimes[step];

    /// <summary>Called every frame by the screens between battles.</summary>
    public void PingParcels()
    {
        if (isParcelCheckDue)
            CheckParcels(false);
    }

    public void CheckParcels(bool openingCity)
    {
        if (_parcelsChecker is { isDone: false })
            return;
        if (isParcelCheckDue)
        {
            _parcelCheckTime++;
            _parcelCheckTimePassed = 0;
            if (_parcelCheckTime == s_parcelCheckTimes.Length)
            {
                _parcelCheckTime = null;
                _parcelsPendingOrders.Clear();
            }
        }
        _parcelsChecker = hostBehaviour.StartCoroutine(CheckParcelsRoutine(openingCity));
    }

    private IEnumerator CheckParcelsRoutine(bool openingCity)
    {
        var session = Remote.remoteSessionToken;
        try
        {
            using var request = Remote.GetParcels(openingCity);
            yield return request;
            if (request.status != RemoteRequestStatus.OK || Remote.remoteSessionToken != session)
                yield break;
            onBlessLevelChanged.Fire(this);
            onBlessPointsChanged.Fire(this);
            var received = new List<ParcelResult>();
            foreach (var record in request.result.Array("items") ?? [])
                Receive(record, received);
            if (received.Count > 0)
                yield return SaveAndDisplay(received);
        }
        finally
        {
            if (_parcelsPendingOrders.Count == 0)
                _parcelCheckTime = null;
        }
    }

    private IEnumerator SaveAndDisplay(List<ParcelResult> received)
    {
        var save = SaveManager.Save(this, false);
        yield return save;
        foreach (var parcel in received)
            ReportOrder(parcel.parcel.orderId, save.IsSuccessful ? ParcelOrderStatus.Saved : ParcelOrderStatus.NotSaved);
        // Not awaited, because the goods of a purchase may be requested meanwhile.
        if (save.IsSuccessful)
            hostBehaviour.StartCoroutine(DisplayParcels(received));
    }

    /// <summary>A parcel that can't be read or given is skipped, and the others are received.</summary>
    private void Receive(JValue? record, List<ParcelResult> received)
    {
        try
        {
            var parcel = new Parcel(record);
            var results = new List<ParcelConsumedResult>();
            if (!ConsumeParcel(parcel, results))
            {
                // The server keeps listing it; a later version of the client may know its goods.
                ReportOrder(parcel.orderId, ParcelOrderStatus.NotSaved);
                return;
            }
            var hasChecker = _parcelsPendingOrders.TryGetValue(parcel.orderId, out var checker);
            if (hasChecker && results.Count > 0)
                checker!.results = results;
            ReportOrder(parcel.orderId, ParcelOrderStatus.Consumed);
            received.Add(new(parcel, hasChecker, results));
        }
        catch (Exception error)
        {
            Log.Warning($"A parcel can't be opened: {error}");
        }
    }

    private void ReportOrder(string orderId, ParcelOrderStatus status)
    {
        if (orderId == "")
            return;
        _parcelsRecentOrders[orderId] = status;
        if (!_parcelsPendingOrders.TryGetValue(orderId, out var checker))
            return;
        checker.status = status;
        if (status == ParcelOrderStatus.Saved)
            _parcelsPendingOrders.Remove(orderId);
    }

    /// <summary>
    /// Gives all goods of a parcel, or none, and only once. It does so within one frame, so that no save contains a part of them.
    /// False when the client can't give them.
    /// </summary>
    public bool ConsumeParcel(Parcel parcel, List<ParcelConsumedResult> results)
    {
        if (IsParcelConsumed(parcel.id))
            return true;
        if (parcel.id <= 0 || !parcel.allItems.All(item => item.CheckConsume()))
            return false;
        var log = new JObject { ["id"] = parcel.id };
        MarkParcelConsumed(parcel.id);
        foreach (var item in parcel.allItems)
            item.Consume(this, log, results, parcel.extra.Int("offerId"));
        foreach (var result in results)
            result.reason = parcel.reason;
        if (parcel.orderId != "")
            log["orderId"] = parcel.orderId;
        if (parcel.source == ParcelSource.Purchase && parcel.extra.Int("offerId") is not 0 and var offerId)
            log["offerId"] = offerId;
        LogAction("parcel", log);
        return true;
    }

    /// <summary>
    /// Shows the received goods in the city or on the map, as soon as nothing else is open, except those of a purchase whose popup
    /// is still open: it shows them by itself. Whoever signs in meanwhile with another account doesn't read about them.
    /// </summary>
    private static IEnumerator DisplayParcels(List<ParcelResult> received)
    {
        var receiver = Player.current.cache.userId;
        foreach (var (parcel, hasChecker, results) in received)
        {
            var mode = parcel.source switch
            {
                ParcelSource.Purchase => ParcelConsumedResultDisplayMode.BackgroundPurchase,
                ParcelSource.Gift => ParcelConsumedResultDisplayMode.Gift,
                _ => ParcelConsumedResultDisplayMode.Background,
            };
            if (!hasChecker)
                foreach (var result in results)
                {
                    yield return MetagameScreen.WaitUntilFree();
                    if (Player.current.cache.userId != receiver)
                        yield break;
                    if (result.Display(mode) is { } display)
                        yield return display;
                }
        }
    }
}
