/*
 * Copies the text of a TextInput into a label and adds a caret while the field has the focus.
 * TextChanged limits and stores the text, StateChanged sets the colour and starts or stops Blink,
 * and both end in Show, which composes the label. _displayText holds the plain text without caret
 * or placeholder.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Shows the text of the field on its object in the label there, with a blinking caret.</summary>
public class TextInputControl : Component
{
    private const float BlinkSeconds = 0.5f;

    /// <summary>As wide as the visible caret, so that the text doesn't move.</summary>
    private const string HiddenCaret = "<color=#00000000>|</color>";

    /// <summary>0 when unlimited.</summary>
    public int maxLength;

    public Color focusedColor = Color.white;

    /// <summary>Shown in an empty field without focus.</summary>
    public string emptyPlaceholder = "";

    private TextInput _input;
    private QvTextMesh _text;
    private string _displayText = "";
    private Color _startColor;
    private bool _blink;
    private Routine? _blinking;

    public string text
    {
        get => _displayText;
        set
        {
            // Writing to the builder fires no event, so TextChanged is called directly; other
            // listeners of onTextChanged aren't told.
            _input.text.Clear().Append(value);
            TextChanged(_input);
        }
    }

    protected override void WhenCreated()
    {
        _text = GetComponent<QvTextMesh>()!;
        _text.richTextOpacity = true;
        _input = GetComponent<TextInput>()!;
    }

    protected override void WhenStarted()
    {
        _startColor = _text.color;
        // The label's initial text becomes the content if the field is still empty.
        if (_input.text.Length == 0)
            _input.text.Append(_text.text);
        _input.onStateChanged.AddListener(StateChanged);
        _input.onTextChanged.AddListener(TextChanged);
        TextChanged(_input);
        // Also draws the placeholder: for an empty text, TextChanged returns before it reaches
        // Show.
        StateChanged(_input);
    }

    private void TextChanged(TextInput input)
    {
        // With a limit of 5, typing "f" after "abcde" is cut back to "abcde", which equals the
        // shown text, so nothing is redrawn.
        if (maxLength > 0 && input.text.Length > maxLength)
            input.text.Length = maxLength;
        if (input.text.Equals(_displayText))
            return;
        _displayText = input.text.ToString();
        Show();
    }

    private void StateChanged(TextInput input)
    {
        var isFocused = input.state == TextInputState.Focused;
        _text.color = isFocused ? focusedColor : _startColor;
        StopCoroutine(_blinking);
        // Blink flips this first, so the caret appears as soon as the field gets the focus.
        _blink = false;
        _blinking = isFocused ? StartCoroutine(Blink()) : null;
        Show();
    }

    private void Show()
    {
        if (_blinking is not null)
            _text.text = _displayText + (_blink ? "|" : HiddenCaret);
        else
            _text.text = _displayText == "" ? emptyPlaceholder : _displayText;
    }

    private IEnumerator Blink()
    {
        while (true)
        {
            _blink = !_blink;
            Show();
            yield return new WaitSeconds(BlinkSeconds);
        }
    }
}
