namespace Hexbanner;

/// <summary>Highlights the focused input field.</summary>
public class InputFieldHighlight : Component
{
    public InputField field;
    public QvSprite ring;

    protected override void EachFrame() => ring.opacity = field.isSelected ? 1 : 0;
}
