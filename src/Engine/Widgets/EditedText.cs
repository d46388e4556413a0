namespace Hexbanner.Engine;

/// <summary>A text that is being edited, with caret and selection.</summary>
internal sealed class EditedText
{
    /// <summary>The other end of the selection; equal to the caret when nothing is selected.</summary>
    private int mark;

    public string text { get; private set; } = "";

    public int caret { get; private set; }

    /// <summary>The maximum number of characters; 0 when unlimited.</summary>
    public int limit;

    public int from => Math.Min(caret, mark);
    public int to => Math.Max(caret, mark);
    public string marked => text[from..to];

    public void Set(string value)
    {
        text = limit > 0 && value.Length > limit ? value[..limit] : value;
        caret = mark = text.Length;
    }

    public void SelectAll() => (mark, caret) = (0, text.Length);

    public void MoveTo(int place, bool isMarking)
    {
        caret = Math.Clamp(place, 0, text.Length);
        if (!isMarking)
            mark = caret;
    }

    /// <summary>Moves by one letter or word to the left or right, or to the end of the selection.</summary>
    public void Step(int direction, bool isWord, bool isMarking)
    {
        if (from != to && !isMarking)
            MoveTo(direction < 0 ? from : to, false);
        else
            MoveTo(Next(direction, isWord), isMarking);
    }

    /// <summary>Replaces the selection. Text beyond the limit is dropped.</summary>
    public void Insert(string typed)
    {
        var room = limit > 0 ? Math.Max(0, limit - (text.Length - (to - from))) : typed.Length;
        if (typed.Length > room)
            typed = typed[..room];
        var end = from + typed.Length;
        text = text[..from] + typed + text[to..];
        caret = mark = end;
    }

    /// <summary>Deletes the selection, or else the letter or word beside the caret.</summary>
    public void Delete(int direction, bool isWord)
    {
        if (from == to)
            caret = Next(direction, isWord);
        Insert("");
    }

    private int Next(int direction, bool isWord)
    {
        var place = caret;
        var isInWord = false;
        while (place + direction >= 0 && place + direction <= text.Length)
        {
            var passed = text[direction < 0 ? place - 1 : place];
            if (isInWord && char.IsWhiteSpace(passed))
                break;
            place += direction;
            isInWord |= !char.IsWhiteSpace(passed);
            // Keeps surrogate pairs together.
            if (!isWord && !(direction < 0 ? char.IsLowSurrogate(passed) : char.IsHighSurrogate(passed)))
                break;
        }
        return place;
    }
}
