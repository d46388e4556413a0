/*
 * Shows the plain text rows of the clan chat: centred notices, speech bubbles with a portrait, and
 * notices about a given creature. Add builds the labels of a row once, and Configure fills them,
 * measures the laid-out text and sets the row's height from it. ClansPopupChatMessage.Configure
 * reads kind and self, so Identify has to run before it. Names and bodies pass through Escape
 * before they are joined with colour tags, so only tags written here take effect.
 */
namespace Hexbanner;

/// <summary>A centred line without a speech bubble, such as a system notice.</summary>
public abstract class ClansPopupChatNotice : ClansPopupChatMessageBase
{
    public QvTextMesh bodyText;

    /// <summary>
    /// The text is assigned before its area is read, because the height follows from the wrapped
    /// text: 24 units of text make a row of 34. Subtracting the area's centre puts the visible
    /// text, not the label's origin, in the middle of the row.
    /// </summary>
    protected void ShowNotice(string text)
    {
        bodyText.text = text;
        var room = bodyText.requiredTextMesh.area;
        height = room.height + 10;
        bodyText.transform.localPosition = new Vector3(0, -room.center.Y, 0);
        timeText.transform.localPosition = new Vector3(Width / 2 - 6, 0, 0);
    }

    protected static QvTextMesh AddTime(Transform row) => Kit.Label(row, "", 0, 0, TextLook.PaperNote, 17, TextAnchor.MiddleRight);
}

/// <summary>
/// A member's text in a speech bubble beside his hero's portrait, with the player's own at the right. Or a system notice.
/// </summary>
public sealed class ClansPopupChatMessage : ClansPopupChatNotice
{
    private const float MaxLineWidth = 590;
    private const float PortraitSize = 56;
    private const float Gap = 8;
    /// <summary>
    /// The index is the role number in a notice. Slot 0 only fills the gap, since WriteNotice
    /// accepts 1 to 4.
    /// </summary>
    private static readonly string[] roles = ["", "Leader", "Member", "Elder", "ViceLeader"];

    public QvSprite ground;

    /// <summary>The portrait of the author's hero; null for notices.</summary>
    private ThingSlot? portrait;

    public static ClansPopupChatMessage Add(Transform parent) => AddView<ClansPopupChatMessage>(parent, (it, row) =>
    {
        it.ground = Kit.Sheet(row, 0, 0, 200, 50);
        it.bodyText = Kit.Label(row, "", 0, 0, TextLook.Paper, 22, wrapWidth: MaxLineWidth);
        it.timeText = AddTime(row);
    });

    /// <summary>
    /// The cases are tried in order, and each failure falls through to the next. A gift whose body
    /// isn't a JSON object, or a system text that WriteNotice can't read, still appears, in the end
    /// as a bubble.
    /// </summary>
    public void Configure(string author, string body, bool system, int role, string? skin)
    {
        if (kind == ClanMessageKind.Gift && JValue.FromJson(body) is JObject gift)
            ShowLine(ColorOf(ClanRole.Leader) + Escape(Format(
                "ClansPopupChatMessage.XgiveY", gift.String("from") ?? "", gift.String("to") ?? "", gift.Int("amount"))) + EndOfColor);
        else if (system && WriteNotice(body.Split('#')) is { } notice)
            ShowLine(Grey + Escape(notice) + EndOfColor);
        else
            ShowBubble($"{ColorOf((ClanRole)role)}{Escape(author)}:{EndOfColor} {Escape(body)}", skin);
    }

    /// <summary>
    /// A role outside the table takes the nearest colour, so -1 uses the first entry instead of
    /// throwing.
    /// </summary>
    private static string ColorOf(ClanRole role) =>
        $"<color=#{Tables.ClansColorRole[Math.Clamp((int)role, 0, Tables.ClansColorRole.Length - 1)].ToHex()}>";

    /// <summary>
    /// Both the number of parts and the word in second place must match, else the result is null.
    /// "Ann#Promote#Bob#3" names Bob as the officer, Ann as the member and roles[3], "Elder", as
    /// the rank.
    /// </summary>
    private static string? WriteNotice(string[] parts) => parts switch
    {
        [var name, "Join" or "Leave" or "Apply" or "Lead"] => $"{name} {Localization.GetMessage("ClansPopupChat." + parts[1])}",
        [var name, "Ban"] => Format("ClansPopupChatMessage.PlayerBanned", name),
        [var name, "Kick", var officer] => $"{officer} {Localization.GetMessage("ClansPopupChat.Kick")} {name}",
        [var name, "Promote" or "Demote", var officer, var rank] when int.TryParse(rank, out var role) && role is >= 1 and <= 4 =>
            $"{officer} {Localization.GetMessage("ClansPopupChat." + parts[1])} {name} {Localization.GetMessage("ClansPopupChat.Rank")} "
            + Localization.GetMessage("Common." + roles[role]),
        _ => null,
    };

    private void ShowLine(string text)
    {
        // Add gives each row a sheet, so a line without a bubble has to make it transparent.
        ground.opacity = 0;
        ShowNotice(text);
    }

    private void ShowBubble(string text, string? skin)
    {
        bodyText.requiredTextMesh.alignment = TextAlignment.Left;
        bodyText.text = text;
        var room = bodyText.requiredTextMesh.area;
        var width = room.width + 36;
        // The sign mirrors the layout: 1 puts everything at the right for the player's own
        // message, -1 at the left.
        var side = self ? 1 : -1;
        var bubble = room.height + 22;
        // A short text still needs room for the portrait: 26 units of text make a bubble of 48,
        // but a row of 56.
        height = Math.Max(bubble, PortraitSize);
        // Created at the first bubble and reused when the row is configured again.
        portrait ??= Kit.Slot(transform, 0, 0, PortraitSize);
        portrait.Show(QvSpriteBundle.Load("Heroes"), SkinMetadata.Find(skin)?.className ?? "KnightsCommon", self ? 1 : 2);
        portrait.transform.localPosition = new Vector3(side * (Width - PortraitSize) / 2, (height - PortraitSize) / 2, 0);
        Kit.Stretch(ground, width, bubble);
        // Leaves the portrait and the gap between the bubble and the row's edge. In a row of 800,
        // a bubble of 236 gets its middle at 282 - 64 = 218, so its outer edge is at 336, which is
        // 64 from the edge at 400.
        var middle = side * ((Width - width) / 2 - PortraitSize - Gap);
        ground.transform.localPosition = new Vector3(middle, 0, 0);
        bodyText.transform.localPosition = new Vector3(middle - room.center.X, -room.center.Y, 0);
        // The time stands on the inner side of the bubble, and this anchor makes its text grow
        // away from the bubble.
        timeText.requiredTextMesh.anchor = self ? TextAnchor.MiddleRight : TextAnchor.MiddleLeft;
        timeText.transform.localPosition = new Vector3(middle - side * (width / 2 + 12), 0, 0);
    }
}

/// <summary>A notice that a member has given another one a creature.</summary>
public sealed class ClansPopupChatMessageNotify : ClansPopupChatNotice
{
    public static ClansPopupChatMessageNotify Add(Transform parent) => AddView<ClansPopupChatMessageNotify>(parent, (it, row) =>
    {
        it.bodyText = Kit.Label(row, "", 0, 0, TextLook.Paper, 22, wrapWidth: 640);
        it.timeText = AddTime(row);
    });

    public void Configure(string body)
    {
        var parts = body.Split('#');
        // Giver, receiver and creature are all needed. With fewer parts the row is marked unknown,
        // which makes SetVisible keep it hidden.
        isUnknown = parts.Length < 3;
        if (isUnknown)
            return;
        // An unknown creature, or one with a blank title, is shown by the name in the message.
        var creature = CreatureMetadata.Find(parts[2])?.title.IfWhiteSpace(parts[2]) ?? parts[2];
        ShowNotice(Grey + Escape(Format("ClansPopupChatMessageNotify.HeSendHim", parts[0], parts[1], creature)) + EndOfColor);
    }
}
