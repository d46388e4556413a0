/*
 * Reports purchases that the store hands back as unconsumed. OnGooglePurchaseRecovered filters out
 * duplicates by token, queues a report and starts Restore if it isn't running. Restore works
 * through the queue one report at a time, displays the parcels of completed ones, and closes the
 * loading popup when the queue is empty.
 */
using System.Collections;

namespace Hexbanner;

// Completes purchases that were interrupted because the game or the connection ended.
public sealed partial class IapManager
{
    private readonly Queue<PurchaseReport> _restoredPurchases = [];

    /// <summary>The tokens of purchases that are being reported to the payment service.</summary>
    private readonly HashSet<string> _reportedTokens = [];

    private LoadingPopup? _restoredPurchasesPopup;
    private Routine? _restoring;

    private IEnumerator? OnGooglePurchaseRecovered(GooglePlayBillingPurchase bought)
    {
        // With null, both flags of this purchase object stay false, so CompletePurchase leaves it
        // alone and the report under way decides.
        if (_reportedTokens.Contains(bought.PurchaseToken) || _restoredPurchases.Any(waiting => waiting.token == bought.PurchaseToken))
            return null;
        var report = new PurchaseReport(bought, null);
        _restoredPurchases.Enqueue(report);
        // True for null and for a finished routine; a running one picks up the new entry itself.
        if (_restoring is not { isDone: false })
            _restoring = _helper.StartCoroutine(Restore());
        return report.WaitToConsume();
    }

    private IEnumerator Restore()
    {
        try
        {
            while (_restoredPurchases.TryDequeue(out var report))
            {
                if (_restoredPurchasesPopup == null)
                    _restoredPurchasesPopup = LoadingPopup.Create(Localization.GetMessage("IapManager.Recovering"), 0, 1);
                yield return report.Process(this);
                foreach (var result in report.Result == IapPurchaseResult.Completed ? report.ParcelResults ?? [] : [])
                    if (result.Display(ParcelConsumedResultDisplayMode.BackgroundPurchase) is { } display)
                        yield return display;
            }
        }
        finally
        {
            if (_restoredPurchasesPopup != null)
                _restoredPurchasesPopup.Close();
            _restoredPurchasesPopup = null;
        }
    }
}
