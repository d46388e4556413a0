using System.Collections;

namespace Hexbanner;

/// <summary>
/// The way from a button to what it sells. The server reserves an operation, the player pays, and the reply to the next save
/// brings the goods. If that save fails, he is told that they are on their way, and the save is repeated until the server has
/// answered, whatever he does meanwhile. Coroutines can wait for an order, but not longer than the player does.
/// </summary>
public sealed partial class ExchangeOrder : IWaitable
{
    private static readonly List<ExchangeOrder> orders = [];

    private readonly string? session = Remote.remoteSessionToken;
    private Component? owner;
    private Action? whenDelivered;
    private Action<ExchangeOrder>? whenRefused;
    private string? question;
    private string? loadingKey;
    private LoadingPopup? loading;

    private ExchangeOrder(ExchangeOperation operation) => this.operation = operation;

    static ExchangeOrder() => World.onReset += orders.Clear;

    /// <summary>The server's copy, once it has reserved the operation.</summary>
    public ExchangeOperation operation { get; private set; }

    /// <summary>Whether the player no longer waits for it. The goods may still be on their way.</summary>
    public bool isDone { get; private set; }

    /// <summary>Whether he has paid, and not got the price back.</summary>
    public bool isPaid { get; private set; }

    /// <summary>Whether the server has refused it after the payment, which the player has got back.</summary>
    public bool isReturned { get; private set; }

    /// <summary>Whether a shop was opened instead.</summary>
    public bool lacksMoney { get; private set; }

    /// <summary>Whether the goods have arrived, or the wait has ended by itself.</summary>
    public bool isDelivered { get; private set; }

    /// <summary>The server's confirmation, if there is one.</summary>
    public JObject? confirmation { get; private set; }

    /// <summary>Why the server hasn't sold it. The player has lost nothing then.</summary>
    public RemoteError? error { get; private set; }

    private bool hasSessionEnded => Remote.remoteSessionToken != session || !Remote.isAuthenticated;

    private bool isPending => isPaid && !hasSessionEnded && Player.current.FindExchangeOperation(operation) is not null;

    private bool isWaitOver => Clock.utcNow >= operation.waitEnd;

    private bool isOwnerGone => owner is not null && owner == null;

    /// <summary>
    /// Orders something. If the same is on its way already, the player waits for that instead and pays nothing more. If he lacks
    /// the money, a shop opens.
    /// </summary>
    /// <param name="owner">The callbacks are ignored once it is destroyed. Null if they also update other screens.</param>
    /// <param name="whenDelivered">Updates the screen. It is also called if the server confirms the order much later.</param>
    /// <param name="whenRefused">Tells why nothing was bought, in place of a general message.</param>
    /// <param name="question">Asked first; without a Yes nothing happens.</param>
    /// <param name="loadingKey">Null for an order in the background, of which the player doesn't know.</param>
    public static ExchangeOrder Place(
        ExchangeOperation operation, Component? owner = null, Action? whenDelivered = null, Action<ExchangeOrder>? whenRefused = null,
        string? question = null, string? loadingKey = "Common.Loading")
    {
        var known = Find(operation);
        var order = known ?? new ExchangeOrder(operation);
        (order.owner, order.whenDelivered, order.whenRefused) = (owner, whenDelivered, whenRefused);
        (order.question, order.loadingKey) = (question, loadingKey);
        if (known is null)
            order.Start();
        else if (known.isDone)
            known.ShowLoading();
        return order;
    }

    /// <summary>Whether the same is on its way already.</summary>
    public static bool IsUnderWay(ExchangeOperation operation) => Find(operation) is not null;

    private static ExchangeOrder? Find(ExchangeOperation operation) =>
        orders.Find(order => !order.hasSessionEnded && order.operation.subject.Equals(operation.subject));

    /// <summary>Continues the orders that were paid before the game was closed. Called by the screens between battles.</summary>
    public static void Resume()
    {
        foreach (var operation in Player.current._exchangeOperations)
            if (!orders.Exists(order => !order.hasSessionEnded && order.operation.Equals(operation)))
                new ExchangeOrder(operation) { isPaid = true, isDone = true }.Start();
    }

    private void Start()
    {
        orders.Add(this);
        // The player's object survives the popup, which may be closed before the goods arrive.
        Player.current.hostBehaviour.StartCoroutine(Run());
    }

    private IEnumerator Run()
    {
        var isLate = false;
        try
        {
            if (!isPaid)
                yield return Buy();
            SaveManager.OnStatusChanged += Follow;
            if (isDone && isPaid)
                yield return WaitToRepeat();
            while (isPending)
                yield return Save();
            isDelivered |= isPaid && confirmation is not null;
        }
        finally
        {
            SaveManager.OnStatusChanged -= Follow;
            orders.Remove(this);
            isLate = isDone;
            StopWaiting();
        }
        if (Remote.remoteSessionToken == session)
            Report(isLate);
    }

    private IEnumerator Buy()
    {
        if (question is not null && !isWaitOver)
        {
            var prompt = PromptPopup.Create(question);
            yield return prompt.WaitForResult();
            if (prompt.result != PromptPopupResult.Yes || isOwnerGone)
                yield break;
        }
        if (isWaitOver)
        {
            isDelivered = true;
            yield break;
        }
        if (!Player.current.Check(operation.price))
        {
            OpenShop();
            yield break;
        }
        ShowLoading();
        yield return Reserve();
    }

    private void ShowLoading()
    {
        isDone = false;
        if (loadingKey is not null)
            loading = LoadingPopup.Create(Localization.GetMessage(loadingKey), waitTime: 0, minimumShowTime: 1);
    }

    private IEnumerator Reserve()
    {
        using var request = Remote.ReserveExchangeOperation(operation.ToJson());
        yield return request;
        if (Remote.remoteSessionToken != session)
            yield break;
        var copy = request.result.Object("exchangeOperation");
        if (request.status != RemoteRequestStatus.OK)
            error = request.error;
        // The player must not pay for an operation that he didn't order.
        else if (copy is not null && !operation.IdentifiedByJson(copy))
            error = new RemoteError("wrong_operation");
        else
            Pay(copy is null ? operation : ExchangeOperation.Create(copy) ?? operation);
    }

    private void Pay(ExchangeOperation reserved)
    {
        operation = reserved;
        isPaid = Player.current.AddExchangeOperation(operation);
        if (isPaid)
            return;
        if (!Player.current.Check(operation.price))
            OpenShop();
        else if (!operation.explainsShortage)
            error = new RemoteError("not_paid");
    }

    /// <summary>Some shops sell exactly what is missing. The order continues after that.</summary>
    private void OpenShop()
    {
        lacksMoney = true;
        operation.price.ShowNotEnough(operation.shopReason, () =>
        {
            if (!isOwnerGone)
                Place(operation, owner, whenDelivered, whenRefused, loadingKey: loadingKey);
        });
    }

    private void StopWaiting()
    {
        isDone = true;
        if (loading != null)
            loading.Dismiss();
    }

    private void Report(bool isLate)
    {
        if (isDelivered)
        {
            if (!isOwnerGone)
                whenDelivered?.Invoke();
            if (confirmation is not null && operation.GetReceipt(confirmation, isLate) is { } receipt)
                AlertPopup.CreateUntilRead(receipt);
        }
        else if (error is null)
            return;
        else if (whenRefused is not null && !isOwnerGone)
            whenRefused(this);
        else
            ShowError();
    }

    /// <summary>The general message that nothing was bought.</summary>
    public AlertPopup ShowError() => AlertPopup.CreateUntilRead(Localization.GetMessage(
        isReturned ? "ExchangeOrder.Refused"
        : error?.CheckOffline() == true ? operation.offlineKey
        : "HeroItemsEnchantPopupButton.OperationError"));
}
