/*
 * Shows an invitation in one of two forms that share a row: a card with a button while it is open,
 * and a line of text afterwards. AddCard builds both once, and ShowOpen or ShowOver makes one
 * opaque and the other transparent, so a view can be configured again when its state changes. A
 * subclass reads the message in its Configure, picks the form and says in OnDuelPressed what the
 * button does. The team invitation here opens the popup for gathering the team.
 */
namespace Hexbanner;

/// <summary>An invitation that clan mates can join. Once it is over, only a line with its result remains.</summary>
public abstract class ClansPopupChatInvitation : ClansPopupChatNotice
{
    private const float CardHeight = 84;

    public QvOpacityController duelPanel, bodyPanel;
    public QvSprite icon, afterBattleIcon;
    public QvTextMesh authorText, descriptionText;
    public TextButton duelButton;

    /// <summary>
    /// Set by the chat before it configures the view. For duels and raids it forces a poll, for
    /// teams it closes the chat.
    /// </summary>
    public Action? OnComplete;

    /// <summary>
    /// Creates the widgets without content; ShowOpen and ShowOver fill them. It is static so that a
    /// subclass can pass it to AddView as the builder.
    /// </summary>
    protected static void AddCard(ClansPopupChatInvitation it, Transform row)
    {
        it.duelPanel = Kit.Node(Kit.Group(row, "card"));
        var card = it.duelPanel.transform;
        Kit.Inset(card, 0, 0, Width, CardHeight);
        it.icon = Kit.Sprite(card, "", 46 - Width / 2, 0);
        it.authorText = Kit.Label(card, "", 92 - Width / 2, 14, TextLook.PaperBold, 23, TextAnchor.MiddleLeft);
        // The name starts 92 from the left edge, so this limit keeps the last 278 free for the
        // time and the button.
        FitText.Add(it.authorText, Width - 370);
        it.descriptionText = Kit.Label(card, "", 92 - Width / 2, -16, TextLook.Paper, 20, TextAnchor.MiddleLeft);
        it.duelButton = Kit.Button(card, "", Width / 2 - 98, 0, 170, 56);
        it.bodyPanel = Kit.Node(Kit.Group(row, "line"));
        it.bodyText = Kit.Label(it.bodyPanel.transform, "", 0, 0, TextLook.PaperNote, 21, wrapWidth: 620);
        it.afterBattleIcon = Kit.Sprite(it.bodyPanel.transform, "", 0, 0);
        it.timeText = AddTime(row);
    }

    /// <param name="buttonKey">Null without a button: the player can't join his own battle.</param>
    protected void ShowOpen(string title, string description, string? buttonKey, string sign)
    {
        duelPanel.opacity = 1;
        bodyPanel.opacity = 0;
        height = CardHeight;
        authorText.text = title;
        descriptionText.text = description;
        // Set in both directions, because the view may have been configured before.
        duelButton.gameObject.SetActive(buttonKey is not null);
        duelButton.text = buttonKey is null ? "" : Localization.GetMessage(buttonKey);
        duelButton.Tap = _ => OnDuelPressed();
        icon.ShowFitted(QvSpriteBundle.Load("Duels"), sign, 62);
        // With a button, whose left edge is 183 from the right side, the time moves to 200 to stay
        // clear of it. Without one, it goes to 22 from the edge.
        timeText.transform.localPosition = new Vector3(Width / 2 - (buttonKey is null ? 22 : 200), 14, 0);
    }

    protected void ShowOver(string text, string? sign = null)
    {
        duelPanel.opacity = 0;
        bodyPanel.opacity = 1;
        ShowNotice(text);
        if (sign is null)
            return;
        afterBattleIcon.ShowFitted(QvSpriteBundle.Load("Duels"), sign, 34);
        // Places the sign 26 to the left of the text: a text that starts at -120 puts it at -146.
        // The text must be set first, since its area depends on it.
        afterBattleIcon.transform.localPosition = new Vector3(bodyText.requiredTextMesh.area.xMin - 26, 0, 0);
    }

    protected abstract void OnDuelPressed();
}

/// <summary>An invitation to the team that a member gathers for a patrol of the main event.</summary>
public sealed class ClansPopupChatMessageAssembleTeam : ClansPopupChatInvitation
{
    private int _eventId, _capacity;

    public static ClansPopupChatMessageAssembleTeam Add(Transform parent) => AddView<ClansPopupChatMessageAssembleTeam>(parent, AddCard);

    public void Configure(JObject message)
    {
        // Both values are kept for the tap, which comes long after the message has been read; -1
        // stands for a missing one.
        _eventId = message.Int("eventId", -1);
        _capacity = message.Int("capacity", -1);
        // Escaped because the name is put into a text that also contains colour tags.
        var author = Escape(message.String("author"));
        // A team that is over gives one of two results: with the failed flag, the text names just
        // the leader; otherwise it also gives the capacity.
        if (message.Bool("isOver"))
            ShowOver(message.Bool("failed")
                ? Format("ClansPopupChatMessageAssembleTeam.NotStarted", author)
                : Format("ClansPopupChatMessageAssembleTeam.Complete", author, _capacity));
        else
            ShowOpen($"{Localization.GetMessage("Common.EventCaption0")}: {Localization.GetMessage("Common.EventCaption8")}",
                Format("ClansPopupChatMessageAssembleTeam.Leader", Grey + author + EndOfColor), "ClansPopupChatMessageAssembleTeam.Watch",
                "sword_green_circle");
    }

    protected override void OnDuelPressed()
    {
        var popup = Popup.Spawn(Popup.Prototype<EventAssembleTeamPopup>());
        popup.eventId = _eventId;
        popup.teamCapacity = _capacity;
        popup.fromMessage = true;
        // Passes on the chat's handler, so it is the popup that decides when the chat closes.
        popup.action = OnComplete;
    }
}
