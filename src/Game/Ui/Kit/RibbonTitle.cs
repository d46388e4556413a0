namespace Hexbanner;

/// <summary>Makes the ribbon behind the label on its object as long as the text.</summary>
public class RibbonTitle : Component
{
    /// <summary>Of the ribbon with its tails, in sizes of the text.</summary>
    private const float Height = 2.5f;

    /// <summary>Cloth beside the text and both tails, in sizes of the text.</summary>
    private const float Ends = 5.1f;

    /// <summary>From the middle of the ribbon to that of its face, in heights.</summary>
    private const float FaceHeight = 0.08f;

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

    /// <summary>Scaled as a whole, so that the tails of large and small ribbons have the same shape.</summary>
    private void Fit(QvTextMesh changed)
    {
        ribbon.opacity = string.IsNullOrEmpty(changed.text) ? 0 : 1;
        if (Kit.FrameOf(ribbon) is not { Y: > 0 } frame)
            return;
        var scale = Height * size / frame.Y;
        ribbon.transform.localScale = new Vector3(scale, scale, 1);
        Kit.Stretch(ribbon, (changed.textMesh!.width + Ends * size) / scale, frame.Y);
        transform.localPosition = transform.localPosition with { Y = FaceHeight * Height * size };
    }
}
