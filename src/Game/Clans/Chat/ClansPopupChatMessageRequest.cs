namespace Hexbanner;

/// <summary>
/// A member's request for resources or creatures. Clan mates give them for gold. The author takes once what has been given so far,
/// and gets the rest as a parcel. Giving and taking are exchange operations, which the next save confirms.
/// </summary>
public abstract class ClansPopupChatMessageRequest : ClansPopupChatMessageBase
{
    private const float CardHeight = 88, ButtonWidth = 170;
    private const string Keys = "ClansPopupChatMessageResources.";

    public ThingTile icon;
    public QvTextMesh descriptionText, timeLeft;
    public ProgressBar progress;
    public TextButton giveButton;

    /// <summary>In place of the button once the author has taken something.</summary>
    public QvTextMesh restText;

    public Action? OnComplete;

    /// <summary>The amount given so far, and the amount requested.</summary>
    protected int _amount, _totalAmount;

    /// <summary>The player has reached his limit for this request.</summary>
    protected bool _maxDonated;

    private bool _isTaken;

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
        it.giveButton = Kit.Button(row, "", Width / 2 - 98, 0, ButtonWidth, 56);
        it.restText = Kit.Label(row, "", Width / 2 - 98, 0, TextLook.PaperNote, 18, wrapWidth: ButtonWidth);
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
        _isTaken = message.Bool("isTaken");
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
        var isUsable = !self || (_amount > 0 && !_isTaken);
        giveButton.GetComponent<QvSprite>()!.opacity = isUsable ? 1 : 0;
        giveButton.content.gameObject.SetActive(isUsable);
        giveButton.IsEnabled = isUsable;
        restText.text = self && _isTaken ? Localization.GetMessage("ClansPopupChatMessageRequest.RestByRaven") : "";
        giveButton.look = self ? ButtonLook.Main : ButtonLook.Go;
        giveButton.label.opacity = _maxDonated && !self ? 0.5f : 1;
        giveButton.text = self
            ? Localization.GetMessage("RewardItemConversionPopup.OKContentText0")
            : $"{Localization.GetMessage(Keys + "Give")} {Localization.GetMessage(Keys + "OneOf")} {Tables.FormatAmount(GetStock())}";
        giveButton.Explain(() => self ? null : new Hint(
            thingTitle, Localization.GetMessageFormat("ClansPopupChatMessageRequest.Stock", GetStock())));
        giveButton.Tap = _ =>
        {
            if (self)
                Order(MakeTakeOperation(), takingKey, _ => ClanRequests.Alert(cantTakeKey));
            else if (_maxDonated)
                ClanRequests.Alert(maxDonatedKey);
            else
                OnGivePressed();
        };
    }

    /// <summary>Gives or takes, and then loads the chat again.</summary>
    protected void Order(ExchangeOperation operation, string loadingKey, Action<RemoteError> whenRefused) => ExchangeOrder.Place(
        operation, GetComponentInParent<Popup>(), OnComplete, refused =>
        {
            OnComplete?.Invoke();
            if (refused.error!.CheckOffline())
                refused.ShowError();
            else
                whenRefused(refused.error);
        }, loadingKey: loadingKey);

    /// <summary>Shows an alert with the waiting time, or a general one if the server hasn't sent it.</summary>
    protected static void ShowTimeLimitAlert(JObject? extra, string key)
    {
        var wait = RemoteError.ReadWait(extra);
        AlertPopup.Create(wait is { } time ? Format(key, Utilities.MakeTime((long)time.TotalSeconds)) : Localization.GetMessage(Keys + "TryLater"));
    }
}
