namespace Hexbanner;

/// <summary>The view of a message in the clan chat.</summary>
public abstract class ClansPopupChatMessageBase : Component
{
    protected const float Width = ClansPopupChat.RowWidth;
    protected const string Grey = "<color=#4f4f4f>";
    protected const string EndOfColor = "</color>";

    private const int MaxAuthorLength = 20;

    public QvTextMesh timeText;
    public QvOpacityController node;

    public long id { get; private set; }
    public DateTime timestampUtc { get; private set; }
    public bool self { get; private set; }
    public int messageType { get; private set; }
    public ClanMessageKind kind => (ClanMessageKind)messageType;

    /// <summary>The height of the message in the list, in world units.</summary>
    public float height { get; protected set; } = 32;

    public bool isVisible => node.opacity > 0;

    /// <summary>
    /// The message names a resource or creature that this version of the game doesn't have, so it stays hidden.
    /// </summary>
    protected bool isUnknown;

    protected static Player player => Player.current;

    protected static T AddView<T>(Transform parent, Action<T, Transform> add) where T : ClansPopupChatMessageBase, new()
    {
        var row = Kit.Group(parent, "message");
        var node = Kit.Node(row);
        return row.gameObject.AddComponent<T>(it =>
        {
            it.node = node;
            add(it, row);
        });
    }

    public void Identify(ClansPopupChat.MessageData data, DateTime time)
    {
        id = data.messageId;
        self = data.self;
        messageType = data.messageType;
        timestampUtc = time;
    }

    /// <summary>Updates the label with the age of the message.</summary>
    public void Refresh(DateTime nowUtc)
    {
        var seconds = (long)(nowUtc - timestampUtc).TotalSeconds;
        var text = seconds switch
        {
            < 60 => Localization.GetMessage("ClansPopupChatMessage.Now"),
            < 3600 => Utilities.MakeTimeOneComponent(seconds),
            _ => Utilities.MakeTime(seconds),
        };
        if (timeText.text != text)
            timeText.text = text;
    }

    public void SetVisible(bool isVisible) => node.opacity = isVisible && !isUnknown ? 1 : 0;

    /// <summary>Makes text of players safe for rich-text labels: it can't open a tag, and has no line breaks.</summary>
    public static string Escape(string? text) => (text ?? "").Replace("<", "<\u200B").Replace('\n', ' ').Replace('\r', ' ');

    protected static string Shorten(string? name) => Escape(Utilities.ScaleStringWidth(name, MaxAuthorLength));

    protected static string Format(string key, params object[] values) => Localization.GetMessageFormat(key, values);
}
