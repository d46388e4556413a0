/*
 * Shows the ally's last message and takes one from the player during a battle. OnConfigure reads
 * the ally's text from the current battle scene and cuts it into lines with Break. Send checks the
 * input, fires the player's onCustomMessageSend with the text and closes the popup.
 */
namespace Hexbanner;

/// <summary>Lets the player write something to his ally.</summary>
public sealed class CustomMessagePopup : Popup
{
    private const int LongestMessage = 60;
    // Characters to a line.
    private const int FirstLine = 15, OtherLines = 20;

    public QvSpriteButton closeButton;
    public QvButtonBase sendButton;

    /// <summary>The last message of the ally.</summary>
    public QvTextMesh lastTakenMessage;

    public InputField message;

    /// <summary>
    /// Set by the first valid send and not cleared again, so one popup sends one message at most.
    /// </summary>
    private bool _locking;

    [Template("Popups/CustomMessagePopup")]
    private static CustomMessagePopup Template() => Kit.Popup<CustomMessagePopup>((it, at) =>
    {
        var window = Kit.Window(at, "CustomMessagePopup.Title", WindowStyle.Paper, 620);
        it.closeButton = window.close;
        it.lastTakenMessage = Kit.Text(window.content, "", TextLook.Paper, 24);
        it.message = Kit.TextField(Kit.Cell(window.content, 500, 60), "", 0, 0, 500, LongestMessage);
        it.sendButton = Kit.Button(window.actions, "CustomMessagePopup.Send", ButtonLook.Main);
    });

    [Example("battle-message")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<CustomMessagePopup>());
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        sendButton.Tap = _ => Send();
        // Without a battle or a user player the text is empty, and the label then shows the "None"
        // text.
        var taken = BattleScene.current != null && BattleScene.current.userPlayer is { } user && user != null ? user.lastTakenMessage : "";
        // Breaking comes before escaping, so that the line lengths count the message's own
        // characters and not those that escaping adds.
        lastTakenMessage.text = Localization.GetMessageFormat(
            "CustomMessagePopup.AllyMsg", taken == "" ? Localization.GetMessage("CustomMessagePopup.None") : Break(taken).EscapeMarkup());
        message.ActivateInputField();
    }

    /// <summary>Breaks a message into lines. The first one is shorter, because it follows the label's own words.</summary>
    internal static string Break(string text)
    {
        var lines = new List<string>();
        // Both values are computed before either is assigned, so at moves on by the old length. A
        // text of 40 characters gives lines of 15, 20 and 5; words can be cut.
        for (var (at, length) = (0, FirstLine); ; (at, length) = (at + length, OtherLines))
        {
            if (at + length > text.Length)
            {
                lines.Add(text[at..]);
                return string.Join('\n', lines);
            }
            lines.Add(text.Substring(at, length));
        }
    }

    private void Send()
    {
        // Text that fails the check leaves the popup open and unlocked, so the player can correct
        // it and send again.
        if (_locking || !PlayerTextValidation.TryRead(message, out var text))
            return;
        _locking = true;
        Player.current.onCustomMessageSend.Fire(text);
        Close();
    }
}
