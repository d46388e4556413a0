using System.Collections;

namespace Hexbanner;

/// <summary>
/// The store's program on the device. What takes longer is answered by a message to
/// <see cref="GooglePlayBillingManager.Receiver"/>, with the number of an answer that <see cref="GetResult"/> hands out once.
/// </summary>
public interface IBillingPlugin
{
    bool CanMakePurchases();

    /// <summary>Returns the number under which the answer will come.</summary>
    string RequestProducts(string[] productIds);

    void PurchaseProduct(string productId);

    /// <summary>Names all purchases that were never consumed.</summary>
    void RecoverPurchases();

    /// <summary>The goods have come: the store forgets the purchase.</summary>
    void ConsumePurchase(string purchaseToken);

    /// <summary>Null for an unknown number.</summary>
    JValue? GetResult(string notificationId);
}

/// <summary>The game's only way to the store of the device: asks for prices, buys, and finds purchases that were interrupted.</summary>
public sealed class GooglePlayBillingManager : GlobalSingleton2<GooglePlayBillingManager, GooglePlayBillingManager.Behaviour>
{
    /// <summary>The object that the plugin's messages are addressed to.</summary>
    public const string Receiver = "QvGoogleBillingManager";

    private IBillingPlugin billingManager = null!;

    /// <summary>A handler returns a routine when it needs time; then the purchase is consumed, if a handler has marked it so.</summary>
    public BillingListeners<GooglePlayBillingPurchase> PurchaseCompleted { get; private set; } = null!;

    public BillingListeners<GooglePlayBillingPurchase> PurchaseRecovered { get; private set; } = null!;

    /// <summary>With the store's error code, which names no product.</summary>
    public BillingListeners<int> PurchaseError { get; private set; } = null!;

    public bool CanMakePurchases => billingManager.CanMakePurchases();

    /// <param name="callback">Gets null when the store doesn't answer.</param>
    public void RequestProducts(Action<GooglePlayBillingProduct[]?> callback, string[] productIds)
    {
        if (productIds.Length == 0)
            callback([]);
        else
            NativePluginManager.StoreCallback(billingManager.RequestProducts(productIds), callback);
    }

    /// <summary>Sends the player to the store; a listener hears how it went.</summary>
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

    /// <summary>Receives the plugin's messages: each method has the name of one.</summary>
    public abstract class Behaviour : GlobalSingletonHelper2<GooglePlayBillingManager, Behaviour>
    {
        private JValue? Fetch(string id) => _singleton!.billingManager.GetResult(id);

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
                _singleton!.PurchaseCompleted.Report(new GooglePlayBillingPurchase(purchase));
        }

        private void _QvGoogleBilling_Callback_PurchaseProductError(string id)
        {
            if (Fetch(id) is JObject error)
                _singleton!.PurchaseError.Report(error.Int("errorCode"));
        }

        private void _QvGoogleBilling_Callback_RecoverPurchases(string id)
        {
            foreach (var purchase in Fetch(id).Array("data") ?? [])
                _singleton!.PurchaseRecovered.Report(new GooglePlayBillingPurchase(purchase as JObject));
        }
    }
}

public sealed class GooglePlayBillingManagerBehaviour : GooglePlayBillingManager.Behaviour;

/// <summary>Hears of the store's messages. Those that come while nobody listens wait for the first listener.</summary>
/// <param name="whenHandled">Called after all listeners, and the routines that they returned.</param>
public sealed class BillingListeners<T>(Component host, Action<T> whenHandled)
{
    private readonly List<Func<T, IEnumerator?>> listeners = [];
    private readonly Queue<T> unheard = [];

    public void Add(Func<T, IEnumerator?> listener)
    {
        listeners.Add(listener);
        if (listeners.Count == 1 && unheard.Count > 0)
            host.StartCoroutine(Drain());
    }

    public void Remove(Func<T, IEnumerator?> listener) => listeners.Remove(listener);

    internal void Report(T message)
    {
        if (listeners.Count == 0)
            unheard.Enqueue(message);
        else
            host.StartCoroutine(Handle(message));
    }

    private IEnumerator Drain()
    {
        yield return null;
        while (listeners.Count > 0 && unheard.TryDequeue(out var message))
            yield return Handle(message);
    }

    private IEnumerator Handle(T message)
    {
        foreach (var listener in listeners.ToArray())
            if (Call(listener, message) is { } routine)
                yield return routine;
        whenHandled(message);
    }

    /// <summary>One that fails doesn't keep the others.</summary>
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
