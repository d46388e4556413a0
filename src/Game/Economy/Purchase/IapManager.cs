using System.Collections;

namespace Hexbanner;

/// <summary>
/// Purchases for money, from the offer to the goods. They go on when the screen that began them is closed, and what the store
/// still holds of an earlier run is brought to its end.
/// </summary>
public sealed partial class IapManager : GlobalSingleton2<IapManager, IapManager.Behaviour>
{
    private readonly List<PurchaseFull> _purchasingProducts = [];

    /// <summary>The store has one dialogue at a time, and its errors name no product.</summary>
    private PurchaseFull? _purchaseAtStore;

    /// <summary>The session in which the store was last asked for unfinished purchases.</summary>
    private string? _restoredSession;

    /// <summary>A report got no answer, so the store still holds its purchase.</summary>
    private bool _hasUnfinished;

    public static bool CanMakePayments => GooglePlayBillingManager.current.CanMakePurchases;

    /// <param name="productId">What the store calls the product.</param>
    /// <param name="offerId">0 for none.</param>
    /// <param name="receiver">Who gets the goods; 0 for the buyer.</param>
    public static IapPurchase Purchase(IapShowcase? showcase, string productId, int offerId, int receiver = 0)
    {
        var purchase = new PurchaseFull(showcase, productId, offerId, receiver);
        current._purchasingProducts.Add(purchase);
        current._helper.StartCoroutine(current.Follow(purchase));
        return purchase;
    }

    /// <summary>
    /// Called by every screen between battles: completes purchases that were interrupted. The store is asked once a session,
    /// and again when a report got no answer.
    /// </summary>
    public static void Activate()
    {
        var manager = current;
        var session = Remote.remoteSessionToken;
        if (session is null || (session == manager._restoredSession && !manager._hasUnfinished))
            return;
        manager._restoredSession = session;
        manager._hasUnfinished = false;
        RestorePurchases();
    }

    public static void RestorePurchases() => GooglePlayBillingManager.current.RecoverPurchases();

    protected override Behaviour AddHelper(GameObject helperObject) => helperObject.AddComponent<IapManagerBehaviour>();

    protected override void DoAwake()
    {
        var store = GooglePlayBillingManager.current;
        store.PurchaseCompleted.Add(OnGooglePurchaseCompleted);
        store.PurchaseError.Add(OnGooglePurchaseError);
        store.PurchaseRecovered.Add(OnGooglePurchaseRecovered);
    }

    private IEnumerator Follow(PurchaseFull purchase)
    {
        try
        {
            yield return purchase.Process(this);
        }
        finally
        {
            _purchasingProducts.Remove(purchase);
            if (_purchaseAtStore == purchase)
                _purchaseAtStore = null;
        }
    }

    /// <summary>A purchase that nobody waits for any more is treated like one of an earlier run.</summary>
    private IEnumerator? OnGooglePurchaseCompleted(GooglePlayBillingPurchase bought) =>
        _purchaseAtStore is { } waiting && waiting.productId == bought.ProductId
            ? waiting.Take(bought)
            : OnGooglePurchaseRecovered(bought);

    private IEnumerator? OnGooglePurchaseError(int errorCode)
    {
        _purchaseAtStore?.Fail(errorCode);
        return null;
    }

    public abstract class Behaviour : GlobalSingletonHelper2<IapManager, Behaviour>;
}

public sealed class IapManagerBehaviour : IapManager.Behaviour
{
    /// <summary>Each purchase ends by itself.</summary>
    protected override bool WhenRoutineFailed(Exception error) => RemoteError.WarnIfUnreadable(error);
}
