namespace Hexbanner;

/// <summary>Adjusts the length of the ribbon behind the label to its text.</summary>
public class RibbonTitle : Component
{
    /// <summary>The height of the ribbon with its tails, as a multiple of the text size.</summary>
    private const float Height = 2.5f;

    /// <summary>The length of both tails and margins, as a multiple of the text size.</summary>
    private const float Ends = 5.1f;

    /// <summary>The offset of the text from the centre of the ribbon, as a multiple of its height.</summary>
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

    /// <summary>Scaled as a whole, so that the tails always keep their shape.</summary>
    private void Fit(QvTextMesh changed)
    {
        ribbon.opacity = string.IsNullOrEmpty(changed.text) ? 0 : 1;
        if (Kit.FrameOf(ribbon) is not { Y: > 0 } frame)
            return;
        var scale = Height * size / frame.Y;
        ribbon.transform.localScale = new Vector3(scale, scale, 1);
        Kit.Stretch(ribbon, (changed.requiredTextMesh.width + Ends * size) / scale, frame.Y);
        transform.localPosition = transform.localPosition with { Y = FaceHeight * Height * size };
    }
}
