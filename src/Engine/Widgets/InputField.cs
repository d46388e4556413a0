namespace Hexbanner.Engine;

/// <summary>
/// A field to write in. It never holds line breaks: Enter ends the writing, and long texts wrap if their label does.
/// </summary>
public sealed partial class InputField : Selectable
{
    private const char Dot = '•';

    /// <summary>Shows the text as it stands, without mark-up. It lies on the object of the marks.</summary>
    public TextMesh label = null!;

    public InputMarks marks = null!;

    /// <summary>Stands in an empty field.</summary>
    public string placeholder = "";

    public Color placeholderColor;

    /// <summary>Shows dots, and can't be copied.</summary>
    public bool isPassword;

    /// <summary>Told the text whenever the player has changed it.</summary>
    public Action<string>? onValueChanged;

    /// <summary>Told the text when the player has ended writing.</summary>
    public Action<string>? onEndEdit;

    /// <summary>Told after that, when it was by Enter.</summary>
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

    /// <summary>0 for any number.</summary>
    public int characterLimit
    {
        get => edited.limit;
        set => edited.limit = value;
    }

    /// <summary>Begins writing; what is typed replaces the whole text.</summary>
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
        edited.MarkAll();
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

    /// <summary>Moves the text so far that the caret can be seen.</summary>
    private void ShowCaret()
    {
        var caret = label.AreaOf(edited.caret);
        marks.Set(label, edited.from, edited.to, caret);
        var place = marks.transform.localPosition;
        var (x, window) = (caret.xMin + place.X, marks.window);
        place.X += Outside(x, x + InputMarks.CaretWidth, window.xMin, window.xMax);
        place.Y += Outside(caret.yMin + place.Y, caret.yMax + place.Y, window.yMin, window.yMax);
        marks.transform.localPosition = place;
    }

    private static float Outside(float low, float high, float lowest, float highest) =>
        low < lowest ? lowest - low : high > highest ? highest - high : 0;
}
