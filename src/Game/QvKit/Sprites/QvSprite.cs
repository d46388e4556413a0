namespace Hexbanner;

/// <summary>
/// Shows one frame of a bundle's animation, or plays it. A request to play takes effect at the sprite's next update, not
/// immediately, but properties of the animation already refer to the request. A sprite that was disabled and enabled again stays
/// empty until it is played again; use its opacity to hide it.
/// </summary>
public partial class QvSprite : ControllableVisualObject
{
    public const string StartedEvent = "@started";
    public const string FinishedEvent = "@finished";
    public const string StoppedEvent = "@stopped";

    public QvSpriteBundle? spriteBundle;

    /// <summary>Played at the start, unless another animation was requested before.</summary>
    public string startSprite = "";

    public Vector2 startScale = Vector2.One;
    public Vector2 startOffset;
    public Color startColor = Color.white;
    public Material? baseMaterial;

    /// <summary>The sprite uses its own copy of <see cref="baseMaterial"/>.</summary>
    public bool baseMaterialInstance;

    private QvSpriteInfo? _sprite;
    private QvSpriteAtlas? _atlas;
    private QvSpriteMesh? _mesh;
    private MeshRenderer? _meshRenderer;
    private QvSpritePlayState? _state;
    private QvSpritePlayState? _newState;

    /// <summary>Its index in the sprite manager, or -1.</summary>
    internal int updateSlot = -1;

    /// <summary>Fired when an animation is requested.</summary>
    public event Action<QvSprite>? onAnimationChanged;

    /// <summary>The pending request, or the current animation.</summary>
    private QvSpritePlayState? effectiveState => _newState ?? _state;

    public QvSpriteAnimation? currentAnimation => effectiveState?.Animation;

    public int currentFrame => effectiveState?.CurrentFrame ?? 0;

    /// <summary>Plays an animation; an unknown name clears the sprite.</summary>
    public bool Play(string? name)
    {
        if (TryPlay(name))
            return true;
        Request(null);
        return false;
    }

    /// <summary>Plays an animation; unknown names are ignored.</summary>
    public bool TryPlay(string? name)
    {
        if (!HasSprite(name, out var animation))
            return false;
        Request(animation);
        return true;
    }

    /// <summary>True when the bundle was changed; the animation is played in any case.</summary>
    public bool ChangeBundle(QvSpriteBundle? bundle, string? name = null)
    {
        var isOther = spriteBundle != bundle;
        spriteBundle = bundle;
        Play(name);
        return isOther;
    }

    public bool HasSprite(string? name) => HasSprite(name, out _);

    private bool HasSprite(string? name, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out QvSpriteAnimation? found)
    {
        found = null;
        return !string.IsNullOrEmpty(name) && spriteBundle != null && spriteBundle.FindAnimation(name, out found);
    }

    private void Request(QvSpriteAnimation? animation)
    {
        _newState?.Cleanup();
        _newState = new QvSpritePlayState(animation, spriteBundle);
        onAnimationChanged?.Invoke(this);
        RegisterForUpdate(this);
    }

    /// <summary>Registers a callback for a frame event of the animation; an empty name means all events.</summary>
    public void Event(string? name, QvSpriteEventCallback callback) => effectiveState?.AddEvent(name, callback);

    public void Fps(float value)
    {
        if (value > 0 && effectiveState is { } state)
            state.FrameTime = 1 / value;
    }

    /// <summary>0 pauses the animation.</summary>
    public void Speed(float value)
    {
        if (value >= 0 && effectiveState is { } state)
            state.PlaySpeed = value;
    }

    /// <summary>Continues at another frame of the animation.</summary>
    public void SkipTo(int frame)
    {
        if (effectiveState is { } state)
            state.CurrentFrame = frame;
    }

    public float GetTimePerFrame() => effectiveState is { } state ? state.FrameTime / state.PlaySpeed : 0;

    /// <summary>Used to wait for the end of the animation; null when nothing was ever played.</summary>
    public QvSpriteAnimationCookie? GetCookie() => effectiveState?.GetCookie();

    /// <summary>Starts loading the texture of the requested animation.</summary>
    public void Preload()
    {
        if (effectiveState is { } state)
            state.Animation?.atlas.PreloadMaterial();
        else if (spriteBundle != null && startSprite != "")
            spriteBundle.PreloadAnimation(startSprite);
    }

    /// <summary>Applies the request immediately instead of later in this frame.</summary>
    public void Apply()
    {
        EnsureStarted();
        DoLateUpdate();
    }

    public static void RegisterForUpdate(QvSprite sprite) => QvSpriteManager.current.RegisterForUpdate(sprite);

    public static void UnregisterForUpdate(QvSprite sprite) => QvSpriteManager.current.UnregisterForUpdate(sprite);
}
