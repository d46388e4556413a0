/*
 * Sends a store receipt to the payment service and follows the goods until they arrive or time
 * runs out. Process wraps Report: it registers the token meanwhile, and afterwards fills in an
 * outcome and ShouldConsume if they are missing. Report gets the user id from a showcase, sends
 * the signed request and, after a success, lets WaitForGoods poll the parcels of the order.
 * WaitToConsume runs beside it in another routine and passes ShouldConsume on to the purchase.
 */
using System.Collections;
using System.Globalization;

namespace Hexbanner;

public sealed partial class IapManager
{
    /// <summary>
    /// Reports a purchase of the store to the payment service, and waits for the goods. The store keeps the purchase until the
    /// service has confirmed it, so a lost report is repeated; the service delivers each purchase once.
    /// </summary>
    private sealed class PurchaseReport(GooglePlayBillingPurchase bought, IapShowcase? showcase) : IapPurchase
    {
        private const float MaxSecondsForGoods = 11;

        private IapPurchaseResult result;
        private int problemCode;
        private bool isCompleted;
        private List<ParcelConsumedResult>? parcelResults;

        private string productId => bought.ProductId;

        public string token => bought.PurchaseToken;

        public string? OrderId { get; private set; }

        /// <summary>Null before the payment service has answered or failed.</summary>
        public bool? ShouldConsume { get; private set; }

        public override bool IsCompleted => isCompleted;
        public override int ProblemCode => problemCode;
        public override IapPurchaseResult Result => result;
        public override List<ParcelConsumedResult>? ParcelResults => parcelResults;
        public override IapPurchasePhase Phase => isCompleted ? IapPurchasePhase.Finished : IapPurchasePhase.Authorizing;

        /// <summary>Waits for the answer of the payment service, and marks the purchase accordingly.</summary>
        public IEnumerator WaitToConsume()
        {
            while (ShouldConsume is null)
                yield return null;
            // CompletePurchase consumes only with both flags set, so false leaves the purchase in
            // the store for a later recovery.
            bought.IsApplied = bought.IsConsumed = ShouldConsume.Value;
        }

        public IEnumerator Process(IapManager manager)
        {
            // While the token is listed, OnGooglePurchaseRecovered ignores the same purchase, so
            // it isn't reported twice at once.
            manager._reportedTokens.Add(token);
            try
            {
                yield return Report(manager);
            }
            finally
            {
                manager._reportedTokens.Remove(token);
                // Without an answer this is still null, and WaitToConsume would go on polling. An
                // answer already given is kept.
                ShouldConsume ??= false;
                if (!isCompleted)
                {
                    result = IapPurchaseResult.Error;
                    isCompleted = true;
                }
            }
        }

        private IEnumerator Report(IapManager manager)
        {
            // A missing, failed or still loading showcase is replaced by the current one, because
            // the request needs its UserId.
            showcase = showcase is { IsSuccessful: true } ? showcase : GetShowcase();
            while (!showcase.IsLoaded)
                yield return null;
            JObject? reply = null;
            if (showcase.IsSuccessful)
            {
                var server = GameConfig.server;
                using var request = new SignedServiceRequest(
                    server.paysProject, server.GetPaysServers(), server.paysSecret, "purchase",
                    [("uid", showcase.UserId), ("product", productId), ("purchase", bought.PurchaseData), ("signature", bought.PurchaseSignature)]);
                yield return request;
                reply = request.Result;
            }
            // Without a showcase or a reply, ShouldConsume stays null here and Process turns it
            // into false, so the purchase remains at the store.
            if (reply is null)
            {
                manager._hasUnfinished = true;
                End(IapPurchaseResult.Error);
                yield break;
            }
            OrderId = reply.String("order_id");
            problemCode = reply.Int("problem");
            // Set before the wait for the goods, so the store can forget the purchase while the
            // parcels are still on their way. It doesn't depend on success: finished true with
            // success false consumes the purchase and still ends in Error.
            ShouldConsume = reply.Bool("finished");
            if (!reply.Bool("success"))
                End(IapPurchaseResult.Error);
            else if (Player.current.ScanParcels(OrderId) is { } checker)
                yield return WaitForGoods(checker);
            else
                End(IapPurchaseResult.Waiting);
        }

        /// <summary>Requests the parcels itself, since not every screen does, such as a battle.</summary>
        private IEnumerator WaitForGoods(IParcelOrderChecker checker)
        {
            try
            {
                var left = MaxSecondsForGoods;
                // The pattern covers both statuses, so the time limit applies to Consumed too.
                // After 11 seconds, an order that is still Consumed ends as Completed below, and
                // one that is still Pending as Waiting.
                for (; left > 0 && checker.status is ParcelOrderStatus.Pending or ParcelOrderStatus.Consumed; left -= Time.delta)
                {
                    Player.current.PingParcels();
                    yield return null;
                }
                LogPurchase();
                parcelResults = checker.results;
                // A parcel that can't be opened has the status NotSaved as well.
                var isMissing = checker is { status: ParcelOrderStatus.Pending } or { status: ParcelOrderStatus.NotSaved, results: null };
                End(isMissing ? IapPurchaseResult.Waiting : IapPurchaseResult.Completed);
            }
            finally
            {
                checker.Release();
            }
        }

        private void LogPurchase()
        {
            // With no match, Array.Find returns a default value that the pattern rejects, so
            // nothing is logged. Report has set the showcase by now.
            if (Array.Find(showcase!.Products, shown => shown.Product.Id == productId) is { Id: not null } product)
                PlatformExtrasManager.LogPurchase(
                    product.BaseValue.ToString(CultureInfo.InvariantCulture), "product", productId, OrderId ?? "",
                    product.Product.PriceValue, product.Product.PriceCurrency);
        }

        private void End(IapPurchaseResult outcome)
        {
            result = outcome;
            isCompleted = true;
        }
    }
}
