/*
 * Asks the server about the player's clan at a fixed interval and turns each reply into the state
 * of one round button. MakeRequest fetches the reply, ApplyReply compares it with what the player
 * has already seen and sets the _show flags, and FadeIn or FadeOut derive the icons and target
 * from those flags. EachFrame then moves the opacity towards target and decides when taps are
 * accepted. MarkSeen reads the same flags, so it has to run before they are cleared.
 */
using System.Collections;
using System.Globalization;

namespace Hexbanner;

/// <summary>
/// A button that appears when a clan mate invites to a battle, and opens the clan chat. On the map it also reports new messages, and
/// otherwise stays visible but dimmed.
/// </summary>
public sealed class RaidbossNotificator : Component
{
    /// <summary>
    /// Seconds for the whole way between invisible and opaque. A frame of 0.02 seconds moves the
    /// opacity by 0.2.
    /// </summary>
    private const float AppearTime = 0.1f;
    private const float RequestInterval = 30;
    private const float DimOpacity = 0.6f;
    private const string ResourceRequest = "2";
    /// <summary>
    /// Any other request type is presented as a raid.
    /// </summary>
    private const int Duel = 3;
    private const float InvitationWidth = 280, InvitationHeight = 64;
    private const int InvitationWrap = 30;

    public QvSpriteButton button;
    public QvOpacityController opacityController;
    public QvOpacityController invitation;
    public QvButton invitationArea;
    public QvTextMesh invitationText;
    public QvSprite iconRaid, iconDuel, iconMessage, iconMessageDefault, iconMessageResource;

    private float _timer;
    private DateTime _requestTime;
    private int _requestType;
    private long _lastPostedTextMessageId;
    /// <summary>
    /// _showBoss and _showMessage can both be true. FadeIn then shows only the invitation.
    /// </summary>
    private bool _showBoss, _showMessage, _showResource, _showDefault;

    /// <summary>The opacity that the button fades to.</summary>
    private float target;

    /// <summary>
    /// Static, so the signal needs no reference to the button. The next EachFrame consumes it.
    /// </summary>
    private static bool s_forceUpdate;

    private static Player player => Player.current;
    private static ClansCache clan => player.cache.clans;
    private static bool isOnMap => Scenes.current == "adventure";

    static RaidbossNotificator() => World.onReset += () => s_forceUpdate = false;

    public static RaidbossNotificator Add(Transform corner, float size)
    {
        var node = Kit.Node(Kit.Group(corner, "notifier"));
        node.startOpacity = 0;
        var button = Kit.PictureButton(node.transform, "round_gold", 0, 0, size * 1.4f);
        return node.gameObject.AddComponent<RaidbossNotificator>(it =>
        {
            it.opacityController = node;
            it.button = button;
            it.invitation = Kit.Node(Kit.Group(button.transform, "invitation", size * 0.6f));
            // Centred at half its width, the pill reaches from 0 to 280, so it grows to the right
            // from the group's origin.
            Kit.Stretched(it.invitation.transform, "pill", InvitationWidth / 2, 0, InvitationWidth, InvitationHeight);
            it.invitationArea = Kit.TapArea(it.invitation.transform, InvitationWidth / 2, 0, InvitationWidth, InvitationHeight);
            it.invitationText = Kit.Label(it.invitation.transform, "", InvitationWidth / 2, 0, TextLook.Button, 20);
            FitText.Add(it.invitationText, InvitationWidth - 36);
            it.iconRaid = Kit.Sprite(button.transform, "skull", 0, 4, size * 0.56f);
            it.iconDuel = Kit.Sprite(button.transform, "icon_battle", 0, 4, size * 0.56f);
            it.iconMessage = Kit.Sprite(button.transform, "icon_community", 0, 4, size * 0.56f);
            // Same picture and place as iconMessage. FadeIn shows at most one of the two, and this
            // one dimmed.
            it.iconMessageDefault = Kit.Sprite(button.transform, "icon_community", 0, 4, size * 0.56f);
            // Smaller and off-centre, because it appears together with iconMessage and not instead
            // of it.
            it.iconMessageResource = Kit.Sprite(button.transform, "icon_given", size * 0.32f, -size * 0.28f, size * 0.4f);
        });
    }

    /// <summary>Marks everything as seen. Called when the clan chat opens.</summary>
    public static void ForceUpdate() => s_forceUpdate = true;

    protected override void WhenStarted()
    {
        s_forceUpdate = false;
        opacityController.opacity = 0;
        button.ShouldReceiveInput = false;
        button.Tap = OnTap;
        invitationArea.ShouldReceiveInput = false;
        invitationArea.Tap = OnTap;
        // The timer alone would send the first request only after 30 seconds.
        this.StartRequest(MakeRequest());
    }

    protected override void EachFrame()
    {
        if (s_forceUpdate)
        {
            s_forceUpdate = false;
            _timer = 0;
            MarkSeen();
            FadeOut();
        }
        else if ((_timer += Time.delta) >= RequestInterval)
        {
            _timer = 0;
            this.StartRequest(MakeRequest());
        }
        var step = Time.delta / AppearTime;
        // The clamps make the opacity end at exactly 0 or 1, which the comparison with 1 below
        // relies on.
        opacityController.opacity = target > 0 ? Math.Min(1, opacityController.opacity + step) : Math.Max(0, opacityController.opacity - step);
        // The button can stay while the invitation vanishes, whose area would then cover the map.
        button.ShouldReceiveInput = target > 0 && opacityController.opacity == 1;
        invitationArea.ShouldReceiveInput = button.ShouldReceiveInput && invitation.opacity == 1;
    }

    /// <summary>
    /// Moves the player's marks only for what the last reply flagged, so a time or id that was
    /// never set is not written. A message hidden behind an invitation is marked too.
    /// </summary>
    private void MarkSeen()
    {
        if (_showBoss)
            player.timeWatchingBoss = _requestTime;
        if (_showMessage)
            player.lastReadTextMessageId = _lastPostedTextMessageId;
    }

    private IEnumerator MakeRequest()
    {
        // Nothing is asked here, and the button keeps its last state.
        if (player.isRaidbossHost || clan.id == 0)
            yield break;
        if (clan.role == ClanRole.Candidate)
        {
            // He has no chat yet, but the reply's status tells when an officer has decided.
            using var page = Remote.GetClan(0, 0);
            yield return page;
            yield break;
        }
        using var request = Remote.CheckBossBattle(clan.id);
        yield return request;
        if (request.status != RemoteRequestStatus.OK)
        {
            // The flags of the previous reply still stand, so a dimmed default icon remains
            // visible.
            FadeOut();
            yield break;
        }
        ApplyReply(request.result);
        if (_showBoss || _showMessage || _showDefault)
            FadeIn();
        else
            FadeOut();
    }

    private void ApplyReply(JObject? result)
    {
        // Starting from nothing lets a reply without a field hide what an earlier one showed.
        _showBoss = false;
        _showMessage = false;
        _showResource = false;
        _showDefault = false;
        // In local time, like the player's time after a save is loaded.
        if (result.DateTime("lastRequest") is { Ticks: > 0 } time)
        {
            _requestTime = time;
            _requestType = result.Int("lastRequestType");
            // MarkSeen stores this same time, so the strict comparison keeps a seen invitation
            // hidden when the next reply repeats it.
            _showBoss = player.timeWatchingBoss < time;
            invitationText.text = QvText.WrapEvenly(Localization.GetMessageFormat(
                _requestType == Duel ? "RaidbossNotificator.Duel" : "RaidbossNotificator.Raid",
                (result.String("lastRequestAuthor") ?? "").EscapeMarkup()), InvitationWrap);
        }
        // Away from the map only an invitation can bring up the button.
        if (!isOnMap)
            return;
        _showDefault = !_showBoss;
        // Without a readable id there is no message to report, and the default icon stays unless
        // there is an invitation.
        if (!long.TryParse(result.String("lastPostedTextMessageId"), CultureInfo.InvariantCulture, out var id))
            return;
        _lastPostedTextMessageId = id;
        // With 40 as the last read id, a reply with 42 counts as new. Once 42 is marked, the same
        // reply ends here.
        if (player.lastReadTextMessageId >= id)
            return;
        _showDefault = false;
        _showMessage = true;
        _showResource = result.String("lastPostedTextMessageType") == ResourceRequest;
    }

    /// <summary>Shows one icon: an invitation has priority over messages.</summary>
    private void FadeIn()
    {
        invitation.opacity = _showBoss ? 1 : 0;
        iconRaid.opacity = _showBoss && _requestType != Duel ? 1 : 0;
        iconDuel.opacity = _showBoss && _requestType == Duel ? 1 : 0;
        iconMessage.opacity = _showMessage && !_showBoss ? 1 : 0;
        iconMessageResource.opacity = _showMessage && _showResource && !_showBoss ? 1 : 0;
        iconMessageDefault.opacity = _showDefault && !_showMessage && !_showBoss ? DimOpacity : 0;
        // The icons switch at once, while the button itself fades over the next frames in
        // EachFrame.
        target = 1;
    }

    private void FadeOut()
    {
        // The default icon blocks hiding, so OnTap has to update _showDefault before it calls
        // this.
        if (_showDefault)
            return;
        target = 0;
    }

    private void OnTap(QvButtonBase tapped)
    {
        // Kept before the flags are cleared below, as the chat is told whether the tap followed an
        // invitation.
        var followsCall = _showBoss;
        MarkSeen();
        player.Save(true);
        _showBoss = false;
        _showMessage = false;
        _showResource = false;
        _showDefault = isOnMap;
        if (isOnMap)
            FadeIn();
        else
            FadeOut();
        Popup.Spawn(Popup.Prototype<ClansPopupChat>()).followsCall = followsCall;
    }
}
