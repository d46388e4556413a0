using System.Collections;

namespace Hexbanner;

/// <summary>
/// The native plugin of the device's store. It answers slow requests later, by a message to <see
/// cref="GooglePlayBillingManager.Receiver"/> with an id for <see cref="GetResult"/>.
/// </summary>
public interface IBillingPlugin
{
    bool CanMakePurchases();

    /// <summary>Returns the id of the answer.</summary>
    string RequestProducts(string[] productIds);

    void PurchaseProduct(string productId);

    /// <summary>Reports all purchases that were never consumed.</summary>
    void RecoverPurchases();

    /// <summary>Called when the goods have been delivered, so that the store forgets the purchase.</summary>
    void ConsumePurchase(string purchaseToken);

    /// <summary>Returns an answer once; null for an unknown id.</summary>
    JValue? GetResult(string notificationId);
}

/// <summary>The interface to the store of the device: requests prices, buys products and finds interrupted purchases.</summary>
public sealed class GooglePlayBillingManager : GlobalSingleton2<GooglePlayBillingManager, GooglePlayBillingManager.Behaviour>
{
    /// <summary>The name of the object that receives the plugin's messages.</summary>
    public const string Receiver = "QvGoogleBillingManager";

    private IBillingPlugin billingManager = null!;

    /// <summary>
    /// A listener can return a routine, which is waited for. Then the purchase is consumed if a listener has marked it.
    /// </summary>
    public BillingListeners<GooglePlayBillingPurchase> PurchaseCompleted { get; private set; } = null!;

    public BillingListeners<GooglePlayBillingPurchase> PurchaseRecovered { get; private set; } = null!;

    /// <summary>Reports error codes of the store. They don't name the product.</summary>
    public BillingListeners<int> PurchaseError { get; private set; } = null!;

    public bool CanMakePurchases => billingManager.CanMakePurchases();

    /// <param name="callback">Gets null when the request has failed.</param>
    public void RequestProducts(Action<GooglePlayBillingProduct[]?> callback, string[] productIds)
    {
        if (productIds.Length == 0)
            callback([]);
        else
            NativePluginManager.StoreCallback(billingManager.RequestProducts(productIds), callback);
    }

    /// <summary>Opens the store's dialogue for a product. The listeners get the result.</summary>
    public void Purchase(string productId) => billingManager.PurchaseProduct(productId);

    public void RecoverPurchases() => billingManager.RecoverPurchases();

    public void CompletePurchase(GooglePlayBillingPurchase purchase)
    {
        if (purchase is { IsApplied: true, IsConsumed: true })
            billingManager.ConsumePurchase(purchase.PurchaseToken);
    }

    protected override string ResolveHelperName() => Receiver;

    protected override Behaviour AddHelper(GameObject helperObject) => helperObject.AddComponent<GooglePlayBillingManagerBehaviour>();

    protected override void DoAwake()
    {
        billingManager = new PracticeStore(_helper);
        PurchaseCompleted = new(_helper, CompletePurchase);
        PurchaseRecovered = new(_helper, CompletePurchase);
        PurchaseError = new(_helper, _ => { });
    }

    /// <summary>Receives the plugin's messages. Each method has the name of a message.</summary>
    public abstract class Behaviour : GlobalSingletonHelper2<GooglePlayBillingManager, Behaviour>
    {
        private JValue? Fetch(string id) => owner.billingManager.GetResult(id);

        private void _QvGoogleBilling_Callback_RequestProducts(string id)
        {
            if (Fetch(id) is JArray products)
                Answer(id, [.. products.Select(product => new GooglePlayBillingProduct(product))]);
        }

        private void _QvGoogleBilling_Callback_RequestProductsError(string id)
        {
            Fetch(id);
            Answer(id, null);
        }

        private static void Answer(string id, GooglePlayBillingProduct[]? products) =>
            NativePluginManager.ExtractCallback<Action<GooglePlayBillingProduct[]?>>(id)?.Invoke(products);

        private void _QvGoogleBilling_Callback_PurchaseProduct(string id)
        {
            if (Fetch(id) is JObject purchase)
                owner.PurchaseCompleted.Report(new GooglePlayBillingPurchase(purchase));
        }

        private void _QvGoogleBilling_Callback_PurchaseProductError(string id) =>
            owner.PurchaseError.Report(Fetch(id).Int("errorCode"));

        private void _QvGoogleBilling_Callback_RecoverPurchases(string id)
        {
            foreach (var purchase in Fetch(id).Array("data") ?? [])
                owner.PurchaseRecovered.Report(new GooglePlayBillingPurchase(purchase as JObject));
        }
    }
}

public sealed class GooglePlayBillingManagerBehaviour : GooglePlayBillingManager.Behaviour;

/// <summary>Listeners for messages of the store. Messages without a listener are queued until there is one.</summary>
/// <param name="whenHandled">Called after all listeners and the routines that they have returned.</param>
public sealed class BillingListeners<T>(Component host, Action<T> whenHandled)
{
    private readonly List<Func<T, IEnumerator?>> listeners = [];
    private readonly Queue<T> undelivered = [];

    public void Add(Func<T, IEnumerator?> listener)
    {
        listeners.Add(listener);
        if (listeners.Count == 1 && undelivered.Count > 0)
            host.StartCoroutine(DeliverQueued());
    }

    public void Remove(Func<T, IEnumerator?> listener) => listeners.Remove(listener);

    internal void Report(T message)
    {
        if (listeners.Count == 0)
            undelivered.Enqueue(message);
        else
            host.StartCoroutine(Handle(message));
    }

    private IEnumerator DeliverQueued()
    {
        yield return null;
        while (listeners.Count > 0 && undelivered.TryDequeue(out var message))
            yield return Handle(message);
    }

    private IEnumerator Handle(T message)
    {
        foreach (var listener in listeners.ToArray())
            if (Call(listener, message) is { } routine)
                yield return routine;
        whenHandled(message);
    }

    /// <summary>An exception of one listener doesn't affect the others.</summary>
    private IEnumerator? Call(Func<T, IEnumerator?> listener, T message)
    {
        try
        {
            return listener(message);
        }
        catch (Exception error)
        {
            Log.Exception(error, host);
            return null;
        }
    }
}
