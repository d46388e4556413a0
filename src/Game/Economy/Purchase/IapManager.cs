using System.Collections;

namespace Hexbanner;

/// <summary>
/// Manages purchases for money from the offer to the delivered goods. They continue when the screen that started them closes, and
/// interrupted ones are completed at the next start.
/// </summary>
public sealed partial class IapManager : GlobalSingleton2<IapManager, IapManager.Behaviour>
{
    private readonly List<PurchaseFull> _purchasingProducts = [];

    /// <summary>Only one purchase at a time is in the store, since the store's errors don't name the product.</summary>
    private PurchaseFull? _purchaseAtStore;

    /// <summary>The session token at the last request for unfinished purchases.</summary>
    private string? _restoredSession;

    /// <summary>Whether a report has failed, so that the store still has its purchase.</summary>
    private bool _hasUnfinished;

    public static bool CanMakePayments => GooglePlayBillingManager.current.CanMakePurchases;

    /// <param name="productId">The store's id of the product.</param>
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
    /// Completes interrupted purchases. The screens between battles call it; it asks the store once in each session, and again
    /// after a failed report.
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
            purchase.End();
            _purchasingProducts.Remove(purchase);
            if (_purchaseAtStore == purchase)
                _purchaseAtStore = null;
        }
    }

    /// <summary>A purchase without a waiting screen is handled like an interrupted one.</summary>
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
    /// <summary>Purchases set their result even if their routine fails.</summary>
    protected override bool WhenRoutineFailed(Exception error) => RemoteError.WarnIfUnreadable(error);
}
