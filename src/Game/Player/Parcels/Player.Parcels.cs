using System.Collections;

namespace Hexbanner;

// Fetches the player's parcels from the server, again and again while a purchase is on its way.
public sealed partial class Player
{
    /// <summary>Seconds between two looks after a purchase.</summary>
    private static readonly float[] s_parcelCheckTimes = [0, 5, 5, 5, 5, 10, 10, 10, 10, 30, 30, 60, 60, 60, 300, 300];

    private readonly Dictionary<string, ParcelOrderChecker> _parcelsPendingOrders = [];
    private readonly Dictionary<string, ParcelOrderStatus> _parcelsRecentOrders = [];
    private Routine? _parcelsChecker;

    /// <summary>How often the game has looked; null when it doesn't wait for a purchase.</summary>
    public int? _parcelCheckTime;

    public float _parcelCheckTimePassed;

    private readonly record struct ParcelResult(Parcel parcel, bool hasChecker, List<ParcelConsumedResult> result);

    /// <summary>A purchase was paid: looks for its goods from now on. Null for one without an order.</summary>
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
        if (save.IsSuccessful)
            yield return DisplayParcels(received);
    }

    /// <summary>One parcel that can't be read or handed out doesn't keep the others.</summary>
    private void Receive(JValue? record, List<ParcelResult> received)
    {
        try
        {
            var parcel = new Parcel(record);
            var results = new List<ParcelConsumedResult>();
            if (!ConsumeParcel(parcel, results))
            {
                // The server sends it again; perhaps a later version of the game can open it.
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
    /// Hands the goods of a parcel out, all or none, and only once. It happens within a frame, so that no save holds a
    /// part of it. False when the game can't.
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
        if (parcel.orderId != "")
            log["orderId"] = parcel.orderId;
        if (parcel.source == ParcelSource.Purchase && parcel.extra.Int("offerId") is not 0 and var offerId)
            log["offerId"] = offerId;
        LogAction("parcel", log);
        return true;
    }

    /// <summary>Whoever waits for an order shows it himself.</summary>
    private static IEnumerator DisplayParcels(List<ParcelResult> received)
    {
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
                    if (result.Display(mode) is { } display)
                        yield return display;
        }
    }
}
