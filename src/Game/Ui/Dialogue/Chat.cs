/*
 * Turns each speech call into a message and a routine that presents it. Speak gives the text to
 * the current message if portrait and side allow it, otherwise Make adds a new one. This is
 * decided at the time of the call, but _currentMessage changes only while the routine runs, so the
 * previous routine must have ended.
 */
namespace Hexbanner;

/// <summary>A scroll at the lower edge of the screen, with the portrait of the speaker at its left or right end.</summary>
public partial class Chat : ChatBase
{
    /// <summary>For developers: skips all dialogues.</summary>
    public static bool skipChats;

    public ChatMessage chatMessagePrototype;
    public ChatMessageEmpty chatMessageEmptyPrototype;
    public ChatMessageQuestion chatMessageQuestionPrototype;

    /// <summary>
    /// The field is static and would otherwise keep its value after a reset of the world.
    /// </summary>
    static Chat() => World.onReset += () => skipChats = false;

    protected override bool isSkipping => skipChats;

    public override Routine SpeakLeft(string? portrait, string? text, float wait) => Speak(portrait, text, true, wait);

    public override Routine SpeakRight(string? portrait, string? text, float wait) => Speak(portrait, text, false, wait);

    public override Routine SpeakEmpty(string? text, float wait) => Speak(null, text, false, wait);

    private Routine Speak(string? portrait, string? text, bool left, float wait)
    {
        var message = _currentMessage;
        if (message != null && message.CanReuse(portrait, left))
            message.Reuse(text);
        else
            message = Make(portrait, text, left);
        return StartCoroutine(Present(message, wait));
    }

    private ChatMessageBase Make(string? portrait, string? text, bool left)
    {
        // Without a portrait the side doesn't matter, and the message uses the template without a
        // speaker.
        if (string.IsNullOrEmpty(portrait))
        {
            var plain = Add(chatMessageEmptyPrototype);
            plain.Configure(text);
            return plain;
        }
        var message = Add(chatMessagePrototype);
        message.Configure(text, portrait, left);
        return message;
    }
}
