/*
 * Switches a button between two sets of four sprites, one for each state. Creation, or a new value
 * of isSelected, runs Apply, which hands the chosen set to the base button and redraws the state
 * that it is in.
 */
namespace Hexbanner;

/// <summary>A toggle button.</summary>
public class HelpButton : QvSpriteButton
{
    /// <summary>Normal, pressed, disabled, hover.</summary>
    private static readonly string[] _normalSprites =
        ["button_little85", "button_little85_tap", "button_little85_disabled", "button_little85_hover"];

    private static readonly string[] _selectedSprites =
        ["button_little85_help", "button_little85_help_tap", "button_little85_disabled", "button_little85_help_hover"];

    private bool _isSelected;

    public bool isSelected
    {
        get => _isSelected;
        set
        {
            if (_isSelected == value)
                return;
            _isSelected = value;
            Apply();
        }
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Apply();
    }

    private void Apply()
    {
        var sprites = _isSelected ? _selectedSprites : _normalSprites;
        NormalState = sprites[0];
        PressedState = sprites[1];
        DisabledState = sprites[2];
        HoverState = sprites[3];
        // The enum value minus one is the index, so state 1 plays sprites[0]; in Unknown nothing
        // is played yet.
        if (state != QvButtonState.Unknown)
            visual.Play(sprites[(int)state - 1]);
    }
}
