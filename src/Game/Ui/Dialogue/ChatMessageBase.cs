using System.Collections;

namespace Hexbanner;

/// <summary>One message in a dialogue.</summary>
public abstract class ChatMessageBase : Component
{
    /// <summary>Shorter texts are shown at once.</summary>
    private const int ShortestTyped = 3;

    public TextMesh text;

    /// <summary>Shown when the text is complete and waits for a tap; questions have none.</summary>
    public QvSprite? fastForward;

    public QvOpacityController opacityController;

    /// <summary>The maximum line length in characters; 0 uses the width of the text component.</summary>
    public int wrapLength;

    /// <summary>The complete text with line breaks.</summary>
    public string content { get; private set; } = "";

    /// <summary>Whether the next message with this portrait and side can be shown in the same bubble.</summary>
    public virtual bool CanReuse(string? portrait, bool left) => false;

    public virtual void Reuse(string? newText) { }

    public void ShowFastForward()
    {
        if (fastForward != null)
            fastForward.opacity = 1;
    }

    /// <summary>Shows the text letter by letter; a touch completes it.</summary>
    public IEnumerator TypeText(QvInputLayer layer, float speed)
    {
        var shown = 1;
        if (content.Length >= ShortestTyped)
            Show(shown);
        for (var timer = 0f; content.Length >= ShortestTyped && !layer.HasNewTouch(); timer += Time.delta)
        {
            var letters = (int)(timer * speed);
            timer -= letters / speed;
            for (var i = 0; i < letters; i++)
                shown = NextLetter(shown);
            if (shown >= content.Length)
                break;
            if (letters > 0)
                Show(shown);
            yield return null;
        }
        Write(content);
        yield return null;
    }

    protected void SetContent(string? value)
    {
        content = QvText.Wrap(value ?? "", wrapLength)!;
        Write("");
        if (fastForward != null)
            fastForward.opacity = 0;
    }

    protected void Write(string value)
    {
        if (text.GetComponent<QvTextMesh>() is { } label)
            label.text = value;
        else
            text.text = value;
    }

    /// <summary>The remaining text is transparent instead of missing, so that words don't move while typing.</summary>
    private void Show(int letters) => Write($"{content[..letters]}<color=#00000000>{content[letters..]}</color>");

    /// <summary>Skips spaces.</summary>
    private int NextLetter(int shown)
    {
        shown++;
        while (shown < content.Length && char.IsWhiteSpace(content[shown]))
            shown++;
        return shown;
    }
}
