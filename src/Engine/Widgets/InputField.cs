namespace Hexbanner.Engine;

/// <summary>
/// A text field. It never contains line breaks: Enter ends the editing, and long texts wrap if their label does.
/// </summary>
public sealed partial class InputField : Selectable
{
    private const char Dot = '•';

    /// <summary>Shows the text without interpreting markup. It is on the same object as the caret.</summary>
    public TextMesh label = null!;

    public CaretRenderer marks = null!;

    /// <summary>Shown in an empty field.</summary>
    public string placeholder = "";

    public Color placeholderColor;

    /// <summary>Shows dots, and prevents copying.</summary>
    public bool isPassword;

    /// <summary>Called with the text whenever the player has changed it.</summary>
    public Action<string>? onValueChanged;

    /// <summary>Called with the text when the player has ended editing.</summary>
    public Action<string>? onEndEdit;

    /// <summary>Called after that, if editing was ended with Enter.</summary>
    public Action? onSubmit;

    private readonly EditedText edited = new();
    private Color ink;
    private Vector3 home;

    public string text
    {
        get => edited.text;
        set
        {
            edited.Set(OneLine(value));
            Show();
        }
    }

    /// <summary>0 when unlimited.</summary>
    public int characterLimit
    {
        get => edited.limit;
        set => edited.limit = value;
    }

    /// <summary>Starts editing; typing replaces the whole text.</summary>
    public void ActivateInputField() => EventSystem.current?.Select(this);

    protected internal override void WhenCreated()
    {
        ink = label.color;
        home = marks.transform.localPosition;
        label.richText = false;
        Show();
    }

    protected internal override void OnSelect()
    {
        edited.SelectAll();
        ShowCaret();
    }

    protected internal override void OnDeselect()
    {
        marks.Clear();
        marks.transform.localPosition = home;
        onEndEdit?.Invoke(text);
    }

    protected override void OnPress(Vector2 point) => MoveTo(point, Input.IsHeld(KeyCode.LeftShift));

    protected override void OnDrag(Vector2 point) => MoveTo(point, true);

    protected internal override void LateInFrame()
    {
        var alpha = CanvasGroup.Around(this).alpha;
        label.color = (text == "" ? placeholderColor : ink) with { a = alpha };
        marks.alpha = alpha;
    }

    private void MoveTo(Vector2 point, bool isMarking)
    {
        var place = marks.transform.localPosition;
        edited.MoveTo(text == "" ? 0 : label.IndexAt(point - new Vector2(place.X, place.Y)), isMarking);
        ShowCaret();
    }

    private void Show() => label.text = text == "" ? placeholder : isPassword ? new string(Dot, text.Length) : text;

    /// <summary>Scrolls the text horizontally to keep the caret visible.</summary>
    private void ShowCaret()
    {
        var caret = label.AreaOf(edited.caret);
        marks.Set(label, edited.from, edited.to, caret);
        var place = marks.transform.localPosition;
        var (x, window) = (caret.xMin + place.X, marks.window);
        place.X += Outside(x, x + CaretRenderer.CaretWidth, window.xMin, window.xMax);
        place.Y += Outside(caret.yMin + place.Y, caret.yMax + place.Y, window.yMin, window.yMax);
        marks.transform.localPosition = place;
    }

    private static float Outside(float low, float high, float lowest, float highest) =>
        low < lowest ? lowest - low : high > highest ? highest - high : 0;
}
