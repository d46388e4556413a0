using System.Collections;

namespace Hexbanner;

/// <summary>
/// The chat of the player's clan, with texts, system notices, requests and invitations. It polls the server for new messages,
/// less and less often while the server doesn't answer.
/// </summary>
public sealed partial class ClansPopupChat : Popup
{
    public const int MaxMessageLength = 140;

    private const float FlashSeconds = 0.3f;

    /// <summary>Fired when the player has read new messages.</summary>
    public static readonly Event<Player> s_onReadMessages = new();

    /// <summary>
    /// Times of the last sent messages for the rate limit, the newest first; 0 for none. Kept when the popup closes.
    /// </summary>
    private static double[] s_messageTimestamps = [];

    /// <summary>Open with the text field active.</summary>
    public bool opensInput;

    /// <summary>Opened because a clan mate has invited the player to a battle. He is told if it has begun without him.</summary>
    public bool followsCall;

    private float[] _timeouts = ClansCache.ChatTimeouts;
    private int _timeoutIndex;
    private float _timeout;
    private float _messagesPeriod;
    private bool _forceUpdate, _chatOpen, _submitting, _isLoaded;
    private Routine? _flashRoutine;

    private static Player player => Player.current;
    private static ClansCache clan => player.cache.clans;

    static ClansPopupChat() => World.onReset += () => s_messageTimestamps = [];

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        RaidbossNotificator.ForceUpdate();
        closeButton.Tap = _ =>
        {
            // While the player writes, the back key only ends that. The text stays in the field.
            if (touchLayer.Canceled && _chatOpen && !_submitting)
                CloseChat();
            else
                Close();
        };
        Explain(onlineArea, static () => new Hint(Localization.GetMessage("ClanColumns.OnlineNow")));
        writeButton.Tap = _ => OpenChat();
        chatButton.Tap = _ => Submit();
        input.onSubmit = Submit;
        // A tap outside hides the text field, unless it contains text.
        input.onEndEdit = text =>
        {
            if (text.Trim() == "")
                CloseChat();
        };
        resourcesButton.Tap = _ => OnResoucesTap();
        duelsButton.Tap = _ => Spawn(Prototype<ClanDuelModePopup>());
        raidbossButton.Tap = _ => OnRaidbossTap();
        tabs.isLocked = () => _submitting;
        tabs.Show(0);
        _timeouts = clan.chatTimeouts.Length > 0 ? clan.chatTimeouts : ClansCache.ChatTimeouts;
        _messagesPeriod = clan.chatMessagesPeriod;
        Array.Resize(ref s_messageTimestamps, clan.chatMessagesPerPeriod);
        errorFlash.opacity = 0;
        messagePanel.opacity = 0;
        ImportMessages(null);
        emptyLabel.opacity = 0;
        ShowInput(false);
        this.CloseWithoutClan();
        StartCoroutine(LoadMessagesRoutine());
    }

    protected override void OnAppear()
    {
        if (opensInput)
            OpenChat();
    }

    /// <summary>Polls at once when the game returns from the background.</summary>
    protected override void WhenPaused(bool isPaused) => _forceUpdate |= !isPaused;

    /// <summary>Polls at once after the player has requested, given or taken something.</summary>
    public void OnResourcesMessageComplete() => _forceUpdate = true;

    private IEnumerator LoadMessagesRoutine()
    {
        using (var request = Remote.GetClanMessages(0, null))
        {
            yield return ClanRequests.Wait(request, "ClansPopupClan.GettingClan");
            if (request.status == RemoteRequestStatus.OK)
            {
                ImportMessages(request.result);
                ReadMessage(clan.maxIdMessages);
                if (followsCall && !HasOpenInvitation(request.result))
                    ClanRequests.Alert("PvpMatchingPopup.TooLate");
            }
            else if (request.error?.code is "invalid_version" or "maintenance_warning")
            {
                Close();
                ClanRequests.AlertUnavailable(request.error);
                yield break;
            }
            else if (request.error?.CheckOffline() != false)
            {
                Close();
                ClanRequests.Alert("UnitRefill.NoConnection");
                yield break;
            }
            else
                SlowDown();
        }
        _timeout = 0;
        _isLoaded = true;
        StartCoroutine(RefreshMessagesRoutine());
        yield return ClanRequests.FadeIn(messagePanel, refreshIcon);
    }

    private void SlowDown() => _timeoutIndex = Math.Min(_timeouts.Length - 1, _timeoutIndex + 1);

    private IEnumerator RefreshMessagesRoutine()
    {
        while (true)
        {
            _timeout += Time.delta;
            if (_timeout < _timeouts[_timeoutIndex] && !_forceUpdate)
            {
                yield return null;
                continue;
            }
            var isForced = _forceUpdate;
            _forceUpdate = false;
            using (var request = Remote.GetClanMessages(_maxId, GetAllExtraMessageIds()))
            {
                yield return request;
                if (request.status == RemoteRequestStatus.OK)
                {
                    _timeoutIndex = 0;
                    ImportMessages(request.result);
                }
                else if (!isForced)
                    SlowDown();
            }
            _timeout = 0;
        }
    }

    private void ShowInput(bool isOpen)
    {
        _chatOpen = isOpen;
        inputArea.opacity = isOpen ? 1 : 0;
        defaultButtons.opacity = isOpen ? 0 : 1;
        input.interactable = isOpen;
    }

    public void OpenChat()
    {
        if (_chatOpen)
            return;
        ShowInput(true);
        // The second click of a double click would send the text.
        QvInputManager.current.ReportAppearance();
        scroll.offset = 0;
        var kept = input.text;
        input.ActivateInputField();
        // Moves the caret to its end. Otherwise the text would be selected, and the next letter would replace it.
        input.text = kept;
    }

    public void CloseChat()
    {
        if (_chatOpen && !_submitting)
            ShowInput(false);
    }

    public void Submit()
    {
        var text = input.text.Trim();
        if (text == "")
            CloseChat();
        else if (!_submitting)
            StartCoroutine(SendMessageRoutine(text));
    }

    private IEnumerator SendMessageRoutine(string text)
    {
        SetSubmitting(true);
        while (s_messageTimestamps[^1] > 0 && Time.unscaled - s_messageTimestamps[^1] < _messagesPeriod)
            yield return null;
        Array.Copy(s_messageTimestamps, 0, s_messageTimestamps, 1, s_messageTimestamps.Length - 1);
        s_messageTimestamps[0] = Math.Max(Time.unscaled, double.Epsilon);
        using var request = Remote.PostClanMessage(text, _maxId);
        yield return request;
        _timeout = 0;
        SetSubmitting(false);
        if (request.status != RemoteRequestStatus.OK)
        {
            // The text stays in the field, so that the player can try again.
            StopCoroutine(_flashRoutine);
            _flashRoutine = StartCoroutine(FlashRoutine());
            yield break;
        }
        _timeoutIndex = 0;
        ImportMessages(request.result);
        input.text = "";
        CloseChat();
    }

    private void SetSubmitting(bool isSubmitting)
    {
        _submitting = isSubmitting;
        chatButton.IsEnabled = !isSubmitting;
        input.interactable = !isSubmitting;
        chatButton.text = Localization.GetMessage(isSubmitting ? "ClansPopupChat.Sending" : "ClansPopupChat.Send");
    }

    private IEnumerator FlashRoutine()
    {
        for (var time = 0f; time < 4 * FlashSeconds; time += Time.delta)
        {
            errorFlash.opacity = 1 - MathF.Abs(time / FlashSeconds % 2 - 1);
            yield return null;
        }
        errorFlash.opacity = 0;
    }

    private void OnResoucesTap()
    {
        var popup = Spawn(Prototype<ClansAskResourcesPopup>());
        popup.fromMessageId = _maxId;
        popup.OnComplete = OnResourcesMessageComplete;
    }

    private void OnRaidbossTap()
    {
        if (_bossSelectionConfig is null)
            ClanRequests.Alert("RaidbossBattleStartPopup.CantStartBattle");
        else if (_canStartRaidbossBattle)
        {
            var selection = Spawn(Prototype<BossSelectionPopup>());
            selection.OnComplete = OnResourcesMessageComplete;
            selection.Refresh(_bossSelectionConfig);
        }
        else
        {
            var popup = Spawn(Prototype<RaidbossBattleStartPopup>());
            popup.selectionConfig = _bossSelectionConfig;
            popup.isRaidbossBattle = true;
            popup.OnComplete = OnResourcesMessageComplete;
        }
    }
}
