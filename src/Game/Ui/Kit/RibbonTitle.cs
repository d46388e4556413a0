namespace Hexbanner;

/// <summary>Makes the ribbon behind the label on its object as long as the text.</summary>
public class RibbonTitle : Component
{
    /// <summary>Of the ribbon, with its tails, in sizes of the text.</summary>
    public const float Height = 2.7f;

    /// <summary>What both tails take, in sizes of the text.</summary>
    private const float Tails = 7;

    public QvSprite ribbon;
    public float size;

    private QvTextMesh label;

    protected override void WhenCreated()
    {
        label = GetComponent<QvTextMesh>()!;
        label.onTextChanged.AddListener(Fit);
        Fit(label);
    }

    protected override void WhenDestroyed() => label.onTextChanged.RemoveListener(Fit);

    private void Fit(QvTextMesh changed)
    {
        ribbon.opacity = string.IsNullOrEmpty(changed.text) ? 0 : 1;
        Kit.Stretch(ribbon, changed.textMesh!.width + Tails * size, Height * size);
    }
}
