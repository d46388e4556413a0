namespace Hexbanner;

/// <summary>A small number or icon that marks something new; hidden without a text.</summary>
public class CornerBadge : Component
{
    public QvOpacityController node;
    public QvSprite back;
    public QvTextMesh label;

    public string text
    {
        get => label.text ?? "";
        set
        {
            label.text = value;
            Fit();
        }
    }

    protected override void WhenCreated() => Fit();

    private void Fit()
    {
        node.opacity = text == "" ? 0 : 1;
        Kit.Stretch(back, Math.Max(30, label.requiredTextMesh.width + 18), 30);
    }
}
