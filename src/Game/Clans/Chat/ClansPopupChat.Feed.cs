/*
 * Turns the server's message objects into a sorted column of views. ImportMessages takes over the
 * flags of a reply, merges its messages into waiting and builds the first batch; EachFrame builds
 * the rest, batch by batch. For each one, AddMessage looks up the place by binary search, then
 * updates the view found there or inserts a new one, and Arrange lays the column out again.
 * Building a view also raises _maxId, from which the polling routine asks for the next messages.
 */
namespace Hexbanner;

// The list of messages: the player's own open requests first, then all others, the newest at the top.
public sealed partial class ClansPopupChat
{
    /// <summary>Messages created per frame, so that a long chat opens without a pause. The first ten fill the window.</summary>
    private const int AtOnce = 10;

    private const float Gap = 8;

    /// <summary>The sort key of a message.</summary>
    public readonly record struct MessageData(bool self, long messageId, int messageType)
    {
        /// <summary>
        /// ImportMessages has already dropped numbers that the enum doesn't define, so for messages
        /// from there this cast gives a named kind.
        /// </summary>
        public ClanMessageKind kind => (ClanMessageKind)messageType;
    }

    /// <summary>
    /// Kept in the order of chatMessagesComparer, on which the binary search in FindPlace relies.
    /// Insert only at the index that it returns.
    /// </summary>
    private readonly List<ClansPopupChatMessageBase> _messages = [];
    /// <summary>
    /// Received but not built yet, the newest first once ImportMessages has sorted it.
    /// </summary>
    private readonly List<JObject> waiting = [];
    private long _maxId;
    private int _popupsBefore;
    /// <summary>
    /// The server's time in the latest reply, or the local clock without one. Views are refreshed
    /// with it.
    /// </summary>
    private DateTime now;
    private bool _canAskResoruces = true, _canStartRaidbossBattle = true, _canConnectRaidbossBattle = true;
    private JObject? _bossSelectionConfig;

    public IReadOnlyList<ClansPopupChatMessageBase> messages => _messages;

    /// <summary>
    /// Called with null by OnConfigure, before there is a reply: the three flags then keep their
    /// values, and one player counts as online.
    /// </summary>
    public void ImportMessages(JObject? result)
    {
        now = result.DateTimeUtc("now", Clock.utcNow);
        _canAskResoruces = result.Bool("canAskResources", _canAskResoruces);
        _canConnectRaidbossBattle = result.Bool("canConnectRaidbossBattle", _canConnectRaidbossBattle);
        _canStartRaidbossBattle = result.Bool("canStartRaidbossBattle", _canStartRaidbossBattle);
        // Unlike the flags, this doesn't fall back on its previous value. While it is null,
        // OnRaidbossTap shows an alert instead of a popup.
        _bossSelectionConfig = result.Object("bossSelectionConfig");
        onlineStatusLabel.text = Math.Max(1, result.Int("onlinePlayers", 1)).ToString();
        resourcesButton.text = _canAskResoruces
            ? Localization.GetMessage("ClansPopupChat.Ask")
            : WriteWait(result.Int("timeToAskResource", -1));
        resourcesButtonIconClock.opacity = _canAskResoruces ? 0 : 1;
        resourcesButtonIconRes.opacity = _canAskResoruces ? 1 : 0;
        raidbossCooldownIcon.opacity = _canStartRaidbossBattle ? 0 : 1;
        // Messages of an unknown type are dropped here. Otherwise the default case of Make would
        // show them as plain texts.
        List<JObject> received = [.. (result.Array("messages") ?? []).OfType<JObject>()
            .Where(message => message.Long("id") > 0 && Enum.IsDefined(KindOf(message)))];
        // A newer copy replaces one that still waits, so that an outdated state isn't built after
        // the current one.
        waiting.RemoveAll(older => received.Exists(message => message.Long("id") == older.Long("id")));
        waiting.AddRange(received);
        foreach (var message in waiting)
            if (KindOf(message) is ClanMessageKind.Text or ClanMessageKind.ResourceRequest)
                player.lastReadTextMessageId = Math.Max(player.lastReadTextMessageId, message.Long("id"));
        // The newest come first, so the first batch holds what the player sees at the top.
        waiting.Sort((one, other) => other.Long("id").CompareTo(one.Long("id")));
        BuildSome();
        // Also reaches views that the reply didn't mention, since time has passed for them too.
        foreach (var view in _messages)
            view.Refresh(now);
        emptyLabel.opacity = _messages.Count == 0 ? 1 : 0;
    }

    private static ClanMessageKind KindOf(JValue? message) => (ClanMessageKind)message.Int("type");

    /// <summary>Whether a clan mate still waits for others.</summary>
    private static bool HasOpenInvitation(JObject? result) => (result.Array("messages") ?? []).Any(message =>
        KindOf(message) is ClanMessageKind.Duel or ClanMessageKind.Raid
        && !message.Bool("isSelf") && message.Bool("isVisible", true) && !message.Bool("isOver") && !message.Bool("battleStart"));

    /// <summary>Formats a waiting time in seconds. Below an hour, it is rounded up, so that the player doesn't return too early.</summary>
    private static string WriteWait(int seconds) => seconds switch
    {
        < 60 => Utilities.MakeTimeOneComponent(60),
        < 3600 => Utilities.MakeTimeOneComponent(seconds + 60),
        _ => Utilities.MakeTime(seconds),
    };

    /// <summary>The ids of shown messages whose state can change, such as requests and invitations; null without any.</summary>
    public List<long>? GetAllExtraMessageIds()
    {
        // The polling routine sends these ids along with _maxId. Asking by _maxId alone would
        // cover new messages, not changes to those already shown.
        var ids = _messages.Where(view => CanChange(view.kind)).Select(view => view.id).ToList();
        return ids.Count == 0 ? null : ids;
    }

    /// <summary>
    /// Marks messages up to this id as read. _maxId only rises: after 50, a call with 48 returns at
    /// once. As batches are built from the newest down, most calls end there.
    /// </summary>
    public void ReadMessage(long messageId)
    {
        if (_maxId >= messageId)
            return;
        _maxId = messageId;
        clan.maxIdMessages = Math.Max(clan.maxIdMessages, messageId);
        // The cache is saved only if this id advances, not for each message built. The event below
        // fires whenever _maxId has risen, even without a save.
        if (clan.lastIdMessages < messageId)
        {
            clan.lastIdMessages = messageId;
            SaveManager.SaveCache(player);
        }
        s_onReadMessages.Fire(player);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // What the player has done in another popup, such as calling off a battle, can have changed the messages.
        _forceUpdate |= popupsCount < _popupsBefore;
        // Stored after the comparison, so that closing a popup forces one poll and not one per
        // frame.
        _popupsBefore = popupsCount;
        if (waiting.Count > 0)
            BuildSome();
    }

    private void BuildSome()
    {
        // With 25 messages waiting, three calls build 10, 10 and 5.
        var count = Math.Min(AtOnce, waiting.Count);
        for (var i = 0; i < count; i++)
            try
            {
                AddMessage(waiting[i]);
            }
            catch (Exception error) when (error is not OutOfMemoryException)
            {
                // One invalid message must not hide the others.
                Log.ExceptionOnce(error, this);
            }
        // Removes the failed messages as well. They would otherwise be tried again in the next
        // frame and hold up the queue.
        waiting.RemoveRange(0, count);
        Arrange();
    }

    private void AddMessage(JObject message)
    {
        // The owner is filled in below. Until then, only the id and kind may be used, not the sort
        // order.
        var data = new MessageData(false, message.Long("id"), message.Int("type"));
        if (!CanChange(data.kind) && message.String("body") is null or "")
            return;
        // Must be settled before FindPlace, because an own request sorts into another class.
        // Requests, duels and raids carry a flag for it; for other kinds, the author's name is
        // compared with the player's.
        data = data with
        {
            self = IsRequest(data.kind) || data.kind is ClanMessageKind.Duel or ClanMessageKind.Raid
                ? message.Bool("isSelf")
                : message.String("author") == player.cache.name,
        };
        var at = FindPlace(data);
        // FindPlace returns the first view that doesn't sort before the key, so a message already
        // shown can only be at this index. Its view is updated if it has a state, and left alone
        // otherwise.
        if (at < _messages.Count && chatMessagesComparer(_messages[at], data) == 0)
        {
            if (CanChange(data.kind))
                Configure(_messages[at], message, data);
            return;
        }
        var view = Make(data.kind);
        try
        {
            Configure(view, message, data);
        }
        catch
        {
            // The view is already a child of the scroll content but not yet in _messages, so
            // nothing else would remove it. BuildSome logs the error.
            DestroyImmediate(view.gameObject);
            throw;
        }
        _messages.Insert(at, view);
        ReadMessage(data.messageId);
    }

    /// <summary>
    /// Finds the first index whose view doesn't sort before the key, or Count if there is none.
    /// With an own request followed by ids 9, 7 and 3, a clan mate's message 8 gets index 2,
    /// between 9 and 7.
    /// </summary>
    private int FindPlace(MessageData data)
    {
        var first = 0;
        var end = _messages.Count;
        while (first < end)
        {
            var middle = (first + end) / 2;
            if (chatMessagesComparer(_messages[middle], data) < 0)
                first = middle + 1;
            else
                end = middle;
        }
        return first;
    }

    /// <summary>
    /// Negative if the view belongs above the key, zero for the same message. The class decides
    /// first; within a class, the operands are swapped so that higher ids come first: view 9
    /// against key 7 gives a negative result.
    /// </summary>
    public static int chatMessagesComparer(ClansPopupChatMessageBase view, MessageData key)
    {
        var viewClass = ClassOf(view.self, view.kind);
        var keyClass = ClassOf(key.self, key.kind);
        return viewClass != keyClass ? viewClass - keyClass : key.messageId.CompareTo(view.id);
    }

    /// <summary>
    /// The player's own duels and raids stay in class 1, among the others.
    /// </summary>
    private static int ClassOf(bool isOwn, ClanMessageKind kind) => isOwn && IsRequest(kind) ? 0 : 1;

    /// <summary>Whether the message has a state, such as a request or an invitation. The others only have a text.</summary>
    private static bool CanChange(ClanMessageKind kind) =>
        kind is not (ClanMessageKind.Text or ClanMessageKind.Notice or ClanMessageKind.CreatureGift or ClanMessageKind.Gift);

    private static bool IsRequest(ClanMessageKind kind) => kind is ClanMessageKind.ResourceRequest or ClanMessageKind.CreatureRequest;

    private ClansPopupChatMessageBase Make(ClanMessageKind kind) => kind switch
    {
        ClanMessageKind.ResourceRequest => ClansPopupChatMessageResources.Add(scroll.content),
        ClanMessageKind.Duel => ClansPopupChatMessageDuel.Add(scroll.content),
        ClanMessageKind.Raid => ClansPopupChatMessageRaidboss.Add(scroll.content),
        ClanMessageKind.CreatureRequest => ClansPopupChatMessageCreature.Add(scroll.content),
        ClanMessageKind.CreatureGift => ClansPopupChatMessageNotify.Add(scroll.content),
        ClanMessageKind.Gathering => ClansPopupChatMessageAssembleTeam.Add(scroll.content),
        _ => ClansPopupChatMessage.Add(scroll.content),
    };

    /// <summary>
    /// Runs again on an existing view when its state changes. The handlers are therefore assigned,
    /// not added.
    /// </summary>
    private void Configure(ClansPopupChatMessageBase view, JObject message, MessageData data)
    {
        view.Identify(data, message.DateTimeUtc("timestamp", now));
        view.Refresh(now);
        var author = message.String("author") ?? "";
        var body = message.String("body") ?? "";
        switch (view)
        {
            case ClansPopupChatMessage text:
                text.Configure(
                    author, body, message.Bool("system") || data.kind is ClanMessageKind.Notice or ClanMessageKind.Gift,
                    message.Int("role"), message.String("skin"));
                break;
            case ClansPopupChatMessageNotify notice:
                notice.Configure(body);
                break;
            case ClansPopupChatMessageRequest request:
                request.OnComplete = OnResourcesMessageComplete;
                request.Configure(message, now);
                break;
            case ClansPopupChatMessageDuel duel:
                duel.OnComplete = OnResourcesMessageComplete;
                duel.Configure(message);
                break;
            case ClansPopupChatMessageRaidboss raid:
                raid.OnComplete = OnResourcesMessageComplete;
                raid.Configure(message, _canConnectRaidbossBattle, _bossSelectionConfig);
                break;
            case ClansPopupChatMessageAssembleTeam team:
                // Unlike the other handlers, which force a poll, this one closes the chat.
                team.OnComplete = Close;
                team.Configure(message);
                break;
        }
        // A gathering is shown whatever its flag says. Hidden views stay in _messages, so their
        // ids are still polled and they can reappear.
        view.SetVisible(data.kind == ClanMessageKind.Gathering || message.Bool("isVisible", true));
    }

    /// <summary>
    /// Positions the messages below each other, and keeps the scroll position at the message that the player is reading.
    /// </summary>
    private void Arrange()
    {
        // Positions are centres and run downwards as negative Y, so this sum is the distance from
        // the top to the view's lower edge. The first view that ends below the offset is the one
        // being read. At the very top there is no anchor, and new messages push in visibly.
        var reading = scroll.offset > 1
            ? _messages.Find(view => view.isVisible && -view.transform.localPosition.Y + view.height / 2 > scroll.offset)
            : null;
        var before = reading == null ? 0 : reading.transform.localPosition.Y;
        var y = 0f;
        foreach (var view in _messages)
            if (view.isVisible)
            {
                view.transform.localPosition = new Vector3(0, y - view.height / 2, 0);
                y -= view.height + Gap;
            }
        // Takes off the gap after the last view: three views of height 84 leave y at -276, and the
        // length is 268. Without views, the result is 0, not -8.
        scroll.length = Math.Max(0, -y - Gap);
        // If a view of height 84 appears above, the anchor moves from -134 to -226, and the offset
        // grows by the same 92.
        scroll.offset += reading == null ? 0 : before - reading.transform.localPosition.Y;
    }

    protected override void LateInFrame() => scroll.ShowPosition(scrollMark);
}
