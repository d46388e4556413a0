/*
 * Applies one frame of keyboard input to the edited text. ReadKeys lets typing, movement, deletion
 * and shortcuts change the text and caret in that order, then refreshes the label and the caret
 * once for all of them. Enter is only remembered at first, and ends the editing after everything
 * else has been shown.
 */
namespace Hexbanner.Engine;

public sealed partial class InputField
{
    protected internal override void ReadKeys()
    {
        var old = text;
        var isDone = Type(Input.typedText);
        Move();
        if (Input.IsPressedOrRepeated(KeyCode.Delete))
            edited.Delete(1, isWord);
        if (isCommand)
            Command();
        if (text != old)
        {
            // The label must have the new text before ShowCaret, which measures letters on it.
            Show();
            onValueChanged?.Invoke(text);
        }
        ShowCaret();
        if (!isDone)
            return;
        // Deselecting calls onEndEdit, so that comes before onSubmit.
        EventSystem.current!.Select(null);
        onSubmit?.Invoke();
    }

    private static bool isWord => Input.IsHeld(KeyCode.LeftControl) || Input.IsHeld(KeyCode.RightControl);

    /// <summary>Includes the alternative modifier key of some keyboards.</summary>
    private static bool isCommand => isWord || Input.IsHeld(KeyCode.LeftSuper) || Input.IsHeld(KeyCode.RightSuper);

    private static bool isSelecting => Input.IsHeld(KeyCode.LeftShift) || Input.IsHeld(KeyCode.RightShift);

    /// <summary>True after Enter, which ends the editing.</summary>
    private bool Type(string typed)
    {
        foreach (var character in typed)
        {
            // Characters typed after Enter in the same frame are dropped.
            if (character is '\n' or '\r')
                return true;
            if (character == '\b')
                edited.Delete(-1, isWord);
            else if (!char.IsControl(character))
                edited.Insert(character.ToString());
        }
        return false;
    }

    private void Move()
    {
        if (Input.IsPressedOrRepeated(KeyCode.Left))
            edited.Step(-1, isWord, isSelecting);
        if (Input.IsPressedOrRepeated(KeyCode.Right))
            edited.Step(1, isWord, isSelecting);
        if (Input.IsPressedOrRepeated(KeyCode.Up))
            MoveLine(1);
        if (Input.IsPressedOrRepeated(KeyCode.Down))
            MoveLine(-1);
        if (Input.IsPressed(KeyCode.Home))
            edited.MoveTo(0, isSelecting);
        if (Input.IsPressed(KeyCode.End))
            edited.MoveTo(text.Length, isSelecting);
    }

    /// <summary>From the first line it moves to the start of the text, from the last one to its end.</summary>
    private void MoveLine(int up)
    {
        // Aims one line height above or below the caret's centre. With the first line from 40 to
        // 60, moving up aims at 70, which is past 60, so the caret goes to place 0.
        var caret = label.AreaOf(edited.caret);
        var next = new Vector2(caret.xMin, caret.center.Y + up * caret.height);
        var isOutside = next.Y > label.AreaOf(0).yMax || next.Y < label.AreaOf(text.Length).yMin;
        edited.MoveTo(isOutside ? (up > 0 ? 0 : text.Length) : label.IndexAt(next), isSelecting);
    }

    private void Command()
    {
        if (Input.IsPressed(KeyCode.A))
            edited.SelectAll();
        if (Input.IsPressed(KeyCode.V))
            edited.Insert(OneLine(Input.clipboard));
        // Pasting stays possible in a password field, but copying and cutting do not. Without a
        // selection the clipboard keeps its content.
        if (isPassword || edited.marked == "")
            return;
        if (Input.IsPressed(KeyCode.C) || Input.IsPressed(KeyCode.X))
            Input.clipboard = edited.marked;
        if (Input.IsPressed(KeyCode.X))
            edited.Insert("");
    }

    /// <summary>
    /// Null gives an empty text. A line break becomes one space and other control characters
    /// vanish: "a\r\nb" turns into "a b".
    /// </summary>
    private static string OneLine(string? value) =>
        string.Concat((value ?? "").ReplaceLineEndings(" ").Where(character => !char.IsControl(character)));
}
