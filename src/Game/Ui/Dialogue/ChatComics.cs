/*
 * Shows dialogue on a plain panel that fades in and out. All speech calls end in SpeakEmpty, which
 * drops portrait and side, and Present opens the panel at the first message.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The simple box of the comics: text without a portrait.</summary>
public partial class ChatComics : ChatBase
{
    private const float OpenSeconds = 0.25f;

    public ChatMessageEmpty chatMessagePrototype;
    public QvSprite background;

    public override Routine SpeakLeft(string? portrait, string? text, float wait) => SpeakEmpty(text, wait);

    public override Routine SpeakRight(string? portrait, string? text, float wait) => SpeakEmpty(text, wait);

    public override Routine SpeakEmpty(string? text, float wait)
    {
        // True from the second message on, once Present has made the first one current. The text
        // is then replaced in place, without a cross-fade.
        if (_currentMessage != null && _currentMessage.CanReuse(null, false))
        {
            _currentMessage.Reuse(text);
            return StartCoroutine(Present(_currentMessage, wait));
        }
        var message = Add(chatMessagePrototype);
        message.Configure(text);
        return StartCoroutine(Present(message, wait));
    }

    protected override IEnumerator Open() => Fade(0, 1, OpenSeconds);

    protected override IEnumerator Disappear()
    {
        yield return Fade(1, 0, CloseSeconds);
        Destroy(gameObject);
    }

    private IEnumerator Fade(float from, float to, float seconds)
    {
        for (var t = 0f; t < seconds; t += Time.delta)
        {
            opacityController.opacity = from + (to - from) * t / seconds;
            yield return null;
        }
        // The last step of the loop falls short of the end value, so it is set exactly.
        opacityController.opacity = to;
    }
}
