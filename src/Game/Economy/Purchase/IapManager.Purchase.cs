/*
 * Carries one purchase from the reservation of its offer to the result that the caller reads.
 * Process takes the turn at the store through _purchaseAtStore, arms the offer if there is one,
 * opens the store and waits. Take or Fail ends that wait by setting the report or the result.
 * After Take, a PurchaseReport does the rest; after Fail, the reservation may be cancelled. End
 * closes the purchase once Process is over.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class IapManager
{
    // Error codes of the store.
    private const int UserCanceled = 1;
    /// <summary>An earlier purchase of the product hasn't been delivered yet.</summary>
    private const int AlreadyOwned = 7;

    /// <summary>
    /// One purchase: reserves the offer on the server, opens the store, and reports the receipt to the payment service.
    /// </summary>
    private sealed class PurchaseFull(IapShowcase? showcase, string productId, int offerId, int receiver) : IapPurchase
    {
        private IapPurchasePhase phase = IapPurchasePhase.Started;
        private IapPurchaseResult result;
        private int problemCode;
        private bool isCompleted;
        private PurchaseReport? report;

        /// <summary>Whether to cancel the reservation of the offer, because the store has sold nothing.</summary>
        private bool disarm;

        public string productId { get; } = productId;

        /// <summary>
        /// Until Take has created a report, the purchase's own fields count. From then on the
        /// report's do, so a later End changes nothing that is visible here.
        /// </summary>
        public override bool IsCompleted => report?.IsCompleted ?? isCompleted;
        public override int ProblemCode => report?.ProblemCode ?? problemCode;
        public override IapPurchaseResult Result => report?.Result ?? result;
        public override List<ParcelConsumedResult>? ParcelResults => report?.ParcelResults;
        public override IapPurchasePhase Phase => IsCompleted ? IapPurchasePhase.Finished : report?.Phase ?? phase;

        public IEnumerator Process(IapManager manager)
        {
            // Store errors don't name their product, so a purchase waits here until no other one
            // is registered as being at the store.
            while (manager._purchaseAtStore is not null)
                yield return null;
            manager._purchaseAtStore = this;
            // The same number goes with the arming and the cancelling call. Without an offer,
            // neither call is made.
            var random = offerId == 0 ? 0 : GlobalRandom.Range(0, int.MaxValue);
            if (offerId != 0)
            {
                phase = IapPurchasePhase.ArmingOffer;
                using var arming = Remote.ArmOffer(offerId, false, random, receiver);
                yield return arming;
                if (arming.status != RemoteRequestStatus.OK || !arming.result.Bool("success"))
                {
                    result = IapPurchaseResult.OfferError;
                    problemCode = FindOfferProblem(arming.error);
                    yield break;
                }
            }
            phase = IapPurchasePhase.Purchasing;
            GooglePlayBillingManager.current.Purchase(productId);
            while (report is null && result == IapPurchaseResult.Unknown)
                yield return null;
            // Frees the store before the report runs, so the next purchase needn't wait for the
            // payment service or the goods.
            manager._purchaseAtStore = null;
            if (report is not null)
                yield return report.Process(manager);
            else if (disarm && offerId != 0)
            {
                using var disarming = Remote.ArmOffer(offerId, true, random, receiver);
                yield return disarming;
            }
        }

        /// <summary>Called when <see cref="Process"/> has ended, even if it has failed: otherwise the screen would wait forever.</summary>
        public void End()
        {
            // Unknown is left when Process stopped early, or when a report holds the real result.
            // An outcome set by Fail or a refused offer is kept.
            if (result == IapPurchaseResult.Unknown)
                result = IapPurchaseResult.Error;
            isCompleted = true;
        }

        /// <summary>
        /// The returned routine lasts until the payment service has answered or failed, while
        /// Process notices the report and does the actual reporting.
        /// </summary>
        public IEnumerator Take(GooglePlayBillingPurchase bought)
        {
            report = new PurchaseReport(bought, showcase);
            return report.WaitToConsume();
        }

        public void Fail(int errorCode)
        {
            // Codes 1 and 7 let Process cancel the reservation; with another code it is left in
            // place.
            disarm = errorCode is UserCanceled or AlreadyOwned;
            result = errorCode == UserCanceled ? IapPurchaseResult.UserCanceled : IapPurchaseResult.PlatformError;
            if (errorCode == UserCanceled)
                return;
            if (errorCode == AlreadyOwned)
                RestorePurchases();
            if (Player.current is not { isLoaded: true, hasContent: true } player)
                return;
            player.LogAction("purchase.error", new JObject { ["source"] = "google", ["errorCode"] = errorCode });
            player.Save(false);
        }

        /// <summary>
        /// A missing error, as when a reply arrives without success, gives ProblemOfferUnknown like
        /// an unlisted code.
        /// </summary>
        private static int FindOfferProblem(RemoteError? error) => error?.code switch
        {
            "already_accepted" => ProblemOfferAlreadyAccepted,
            "not_available" => ProblemOfferNotAvailable,
            "limit_reached" => ProblemTooManyGifts,
            _ => ProblemOfferUnknown,
        };
    }
}
