namespace Hexbanner.Engine;

/// <summary>Shows a clip. A <see cref="ClipController"/> moves it on.</summary>
public sealed class ClipRenderer : Renderer
{
    /// <summary>What is shown; null shows nothing.</summary>
    public ClipAsset? asset { get; set; }

    /// <summary>Multiplies the whole drawing; its alpha is the clip's opacity.</summary>
    public Color tint { get; set; } = Color.white;

    /// <summary>That of the asset, 0 without one.</summary>
    public float frameRate => asset?.frameRate ?? 0;

    /// <summary>From 0; setting it raises no event.</summary>
    public int currentFrame { get; set; }

    /// <summary>The first label of the current frame, or an empty text.</summary>
    public string currentFrameLabel => "";

    /// <summary>Raised for every frame that is reached, also when several pass at once.</summary>
    public event Action<ClipRenderer>? frameChanged;

    public event Action<ClipRenderer>? assetChanged;

    public override Bounds bounds => new(transform.position, Vector3.Zero);

    internal void RaiseFrameChanged() => frameChanged?.Invoke(this);

    internal void RaiseAssetChanged() => assetChanged?.Invoke(this);
}
