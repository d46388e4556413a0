using System.Collections;

namespace Hexbanner;

/// <summary>What is said at one time.</summary>
public abstract class ChatMessageBase : Component
{
    /// <summary>Shorter texts aren't worth typing.</summary>
    private const int ShortestTyped = 3;

    public TextMesh text;

    /// <summary>Invites to a tap when everything has been said; a question has none.</summary>
    public QvSprite? fastForward;

    public QvOpacityController opacityController;

    /// <summary>In characters; 0 leaves it to the width of the text mesh.</summary>
    public int wrapLength;

    /// <summary>The whole text, in lines.</summary>
    public string content { get; private set; } = "";

    /// <summary>Whether the next words of this face, at this side, can take the place of those here.</summary>
    public virtual bool CanReuse(string? portrait, bool left) => false;

    public virtual void Reuse(string? newText) { }

    public void ShowFastForward()
    {
        if (fastForward != null)
            fastForward.opacity = 1;
    }

    /// <summary>Shows one letter after the other; a touch shows the rest at once.</summary>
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

    /// <summary>The rest is there but can't be seen, so that no word moves when it grows.</summary>
    private void Show(int letters) => Write($"{content[..letters]}<color=#00000000>{content[letters..]}</color>");

    /// <summary>Spaces take no time.</summary>
    private int NextLetter(int shown)
    {
        shown++;
        while (shown < content.Length && char.IsWhiteSpace(content[shown]))
            shown++;
        return shown;
    }
}
