namespace Hexbanner;

public delegate void QvSpriteEventCallback(string name, QvSprite sprite);

/// <summary>
/// Shows one frame of a bundle's animation, or plays it. A request to play takes effect at the sprite's next
/// step, never at the call; what is asked about the animation looks at the request first.
/// </summary>
public partial class QvSprite : Component, IQvOpacityControllable, IQvOpaque
{
    public const string StartedEvent = "@started";
    public const string FinishedEvent = "@finished";
    public const string StoppedEvent = "@stopped";

    public QvSpriteBundle? spriteBundle;
    public string startSprite = "";
    public Vector2 startScale = Vector2.One;
    public Vector2 startOffset;
    public Color startColor = Color.white;
    public float startOpacity = 1;
    public QvOpacityController? opacityController;
    public Material? baseMaterial;
    public bool baseMaterialInstance;

    public event Action<QvSprite>? onAnimationChanged;

    public Vector2 scale
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector2 offset
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public virtual float opacity
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Color color
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public QvSpriteAnimation? currentAnimation => throw new NotImplementedException();
    public int currentFrame => throw new NotImplementedException();

    /// <summary>Plays an animation; an unknown name clears the picture.</summary>
    public bool Play(string? name) => throw new NotImplementedException();

    /// <summary>Plays an animation; an unknown name changes nothing.</summary>
    public bool TryPlay(string? name) => throw new NotImplementedException();

    public bool ChangeBundle(QvSpriteBundle? bundle, string? name = null) => throw new NotImplementedException();
    public bool HasSprite(string? name) => throw new NotImplementedException();

    /// <summary>Calls back at a frame event of the animation; an empty name means every event.</summary>
    public void Event(string? name, QvSpriteEventCallback callback) => onAnimationChanged?.Invoke(this);

    public void Fps(float value) => throw new NotImplementedException();
    public void Speed(float value) => throw new NotImplementedException();
    public float GetTimePerFrame() => throw new NotImplementedException();
    public QvSpriteAnimationCookie? GetCookie() => throw new NotImplementedException();
    public Rect GetSpriteArea() => throw new NotImplementedException();
    public Rect GetSpriteArea(Vector2 scale, Vector2 offset) => throw new NotImplementedException();
    public void SetScaleOffset(Vector2 newScale, Vector2 newOffset) => throw new NotImplementedException();
    public void Preload() => throw new NotImplementedException();
    public void ChangeMaterial(Material? material, bool shared) => throw new NotImplementedException();
    public void PushMaterial(Material? material, bool shared) => throw new NotImplementedException();
    public void PopMaterial() => throw new NotImplementedException();
    public void Apply() => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
