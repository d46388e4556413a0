using System.Collections;

namespace Hexbanner;

/// <summary>
/// A member's request for resources or creatures. Clan mates give them for gold, and the author takes what has been given so far.
/// Giving and taking are exchange operations, which the next save confirms.
/// </summary>
public abstract class ClansPopupChatMessageRequest : ClansPopupChatMessageBase
{
    private const float CardHeight = 88;
    private const int MaxNameLength = 30;
    private const string Keys = "ClansPopupChatMessageResources.";

    public ThingTile icon;
    public QvTextMesh descriptionText, timeLeft;
    public ProgressBar progress;
    public TextButton giveButton;

    public Action? OnComplete;

    /// <summary>The amount given so far, and the amount requested.</summary>
    protected int _amount, _totalAmount;

    /// <summary>The player has reached his limit for this request.</summary>
    protected bool _maxDonated;

    protected abstract string thingTitle { get; }
    protected abstract string maxDonatedKey { get; }
    protected abstract string cantTakeKey { get; }
    protected abstract string takingKey { get; }

    protected static void AddCard(ClansPopupChatMessageRequest it, Transform row)
    {
        const float Left = 92 - Width / 2;
        it.height = CardHeight;
        Kit.Inset(row, 0, 0, Width, CardHeight);
        it.icon = Kit.Tile(row, 70).At(46 - Width / 2, 0);
        it.descriptionText = Kit.Label(row, "", Left, 22, TextLook.Paper, 22, TextAnchor.MiddleLeft);
        FitText.Add(it.descriptionText, 500);
        it.progress = Kit.Progress(row, "green", 300).At(Left + 150, -16);
        it.timeText = Kit.Label(row, "", Width / 2 - 200, 22, TextLook.PaperNote, 17, TextAnchor.MiddleRight);
        it.timeLeft = Kit.Label(row, "", Width / 2 - 200, -16, TextLook.PaperNote, 18, TextAnchor.MiddleRight);
        it.giveButton = Kit.Button(row, "", Width / 2 - 98, 0, 170, 56);
    }

    /// <summary>Looks up the requested resource or creature; false for an unknown one.</summary>
    protected abstract bool Find(string? thing);

    protected abstract void ShowThing();

    /// <summary>How many pieces of it the player owns.</summary>
    protected abstract int GetStock();

    protected abstract void OnGivePressed();

    protected abstract ExchangeOperation MakeTakeOperation();

    public virtual void Configure(JObject message, DateTime now)
    {
        isUnknown = !Find(message.String("resourceId"));
        if (isUnknown)
            return;
        _maxDonated = message.Bool("maxDonated");
        _amount = message.Int("currentAmount");
        _totalAmount = message.Int("totalAmount");
        ShowThing();
        var header = self
            ? Format(Keys + "YouAsk", Grey, EndOfColor)
            : Format(Keys + "HeAsk", Grey + Shorten(message.String("author")) + EndOfColor + " ");
        descriptionText.text = $"{header}<color=#0F7F12>{thingTitle}</color>";
        progress.Set(_amount, _totalAmount);
        progress.label.text = $"{_amount}/{_totalAmount}";
        var left = message.DateTimeUtc("expireTime", now) - now;
        timeLeft.text = left > TimeSpan.Zero ? Format(Keys + "TimeLeft", Utilities.MakeTime((long)left.TotalSeconds)) : "";
        ShowButton();
    }

    protected void ShowButton()
    {
        giveButton.GetComponent<QvSprite>()!.opacity = self && _amount == 0 ? 0 : 1;
        giveButton.content.gameObject.SetActive(!self || _amount > 0);
        giveButton.IsEnabled = !self || _amount > 0;
        giveButton.look = self ? ButtonLook.Main : ButtonLook.Go;
        giveButton.label.opacity = _maxDonated && !self ? 0.5f : 1;
        giveButton.text = self
            ? Localization.GetMessage("RewardItemConversionPopup.OKContentText0")
            : $"{Localization.GetMessage(Keys + "Give")} ({GetStock()})";
        giveButton.Tap = _ =>
        {
            if (self)
                Run(Trade(MakeTakeOperation(), takingKey, AlertGivers, (_, _) => ClanRequests.Alert(cantTakeKey)));
            else if (_maxDonated)
                ClanRequests.Alert(maxDonatedKey);
            else
                OnGivePressed();
        };
    }

    /// <summary>Starts a request, unless another one of the chat is still running.</summary>
    protected void Run(IEnumerator steps) => GetComponentInParent<Popup>()!.StartRequest(steps);

    /// <summary>Reserves and saves an operation while a loading popup is shown, then reports the server's verdict.</summary>
    /// <param name="whenConfirmed">Gets the operation as the server returned it, and its confirmation.</param>
    /// <param name="whenRefused">Gets the error code and the details if the server didn't reserve the operation.</param>
    protected IEnumerator Trade(
        ExchangeOperation operation, string loadingKey, Action<ExchangeOperation, JObject> whenConfirmed, Action<string?, JObject?> whenRefused)
    {
        var verdict = new SaveResultHandler(operation);
        var kept = operation;
        var order = new ExchangeOrder<ExchangeOperation>(operation, answer => kept = ExchangeOperation.Create(answer) ?? operation)
        {
            onPaid = () => SaveManager.OnStatusChanged += verdict.StatusChangedHandler,
        };
        var loading = LoadingPopup.Create(Localization.GetMessage(loadingKey), waitTime: 0, minimumShowTime: 1);
        try
        {
            yield return order.Send();
        }
        finally
        {
            if (loading != null)
                loading.Close();
        }
        if (order.hasPlayerSignedOut)
            yield break;
        OnComplete?.Invoke();
        while (loading != null)
            yield return null;
        if (!order.isDone)
            whenRefused(order.error?.code, order.error?.extra);
        else if (verdict.confirmation is { } confirmation)
            whenConfirmed(kept, confirmation);
        else if (verdict.refusal is { } refusal)
            ShowOperationError(refusal.code, refusal.extra);
        else if (verdict.hasFailed)
            ClanRequests.Alert(Keys + "CantComplete");
    }

    protected abstract void ShowOperationError(string? code, JObject? extra);

    /// <summary>Shows an alert with the waiting time, or a general one if the server hasn't sent it.</summary>
    protected static void ShowTimeLimitAlert(JObject? extra, string key)
    {
        var wait = ClanRequests.ReadWait(extra);
        AlertPopup.Create(wait is { } time ? Format(key, Utilities.MakeTime((long)time.TotalSeconds)) : Localization.GetMessage(Keys + "TryLater"));
    }

    /// <summary>Shows an alert that lists who has given how much.</summary>
    private void AlertGivers(ExchangeOperation operation, JObject confirmation)
    {
        var givers = confirmation.Object("extra").Array("donaters") ?? [];
        var text = QvText.WrapRich(Format(Keys + "Got", thingTitle), 35);
        if (givers.Count > 0)
            text += ":" + string.Concat(givers.Select(giver =>
                $"\nx{giver.Int("donated")} {Escape(Utilities.ScaleStringWidth(giver.String("name"), MaxNameLength))}"));
        AlertPopup.Create(text!);
    }

    private sealed class SaveResultHandler(ExchangeOperation operation) : ExchangeOperationSaveHandler(operation)
    {
        public JObject? confirmation { get; private set; }
        public (string? code, JObject? extra)? refusal { get; private set; }
        public bool hasFailed { get; private set; }

        protected override void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) => confirmation = operationJson;

        protected override void OnOperationFailure(RemoteRequestSecure request, string? code, JObject? extra) => refusal = (code, extra);

        protected override void OnRequestFailure(RemoteRequestSecure request) => hasFailed = true;
    }
}
