namespace Hexbanner;

/// <summary>
/// Shows one frame of a bundle's animation, or plays it. A request to play takes effect at the sprite's next
/// step, never at the call; what is asked about the animation looks at the request first. A sprite that was
/// switched off and on again shows nothing until it is played again: hide it by its opacity instead.
/// </summary>
public partial class QvSprite : ControllableVisualObject
{
    public const string StartedEvent = "@started";
    public const string FinishedEvent = "@finished";
    public const string StoppedEvent = "@stopped";

    public QvSpriteBundle? spriteBundle;

    /// <summary>Played when the sprite starts, unless something else was asked for before.</summary>
    public string startSprite = "";

    public Vector2 startScale = Vector2.One;
    public Vector2 startOffset;
    public Color startColor = Color.white;
    public Material? baseMaterial;

    /// <summary>The sprite draws with a copy of <see cref="baseMaterial"/> that nobody else uses.</summary>
    public bool baseMaterialInstance;

    private QvSpriteInfo? _sprite;
    private QvSpriteAtlas? _atlas;
    private QvSpriteMesh? _mesh;
    private MeshRenderer? _meshRenderer;
    private QvSpritePlayState? _state;
    private QvSpritePlayState? _newState;

    /// <summary>Its place in the sprite manager; -1 for none.</summary>
    internal int updateSlot = -1;

    /// <summary>Raised whenever a request to play is made.</summary>
    public event Action<QvSprite>? onAnimationChanged;

    /// <summary>The request that counts: what will be shown next, or what is shown.</summary>
    private QvSpritePlayState? effectiveState => _newState ?? _state;

    public QvSpriteAnimation? currentAnimation => effectiveState?.Animation;

    public int currentFrame => effectiveState?.CurrentFrame ?? 0;

    /// <summary>Plays an animation; an unknown name clears the picture.</summary>
    public bool Play(string? name)
    {
        if (TryPlay(name))
            return true;
        Request(null);
        return false;
    }

    /// <summary>Plays an animation; an unknown name changes nothing.</summary>
    public bool TryPlay(string? name)
    {
        if (!HasSprite(name, out var animation))
            return false;
        Request(animation);
        return true;
    }

    /// <summary>True when it is another bundle than before; the animation is played in any case.</summary>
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

    /// <summary>Calls back at a frame event of the animation; an empty name means every event.</summary>
    public void Event(string? name, QvSpriteEventCallback callback) => effectiveState?.AddEvent(name, callback);

    public void Fps(float value)
    {
        if (value > 0 && effectiveState is { } state)
            state.FrameTime = 1 / value;
    }

    /// <summary>0 freezes the animation.</summary>
    public void Speed(float value)
    {
        if (value >= 0 && effectiveState is { } state)
            state.PlaySpeed = value;
    }

    /// <summary>Goes on from another frame of the animation.</summary>
    public void SkipTo(int frame)
    {
        if (effectiveState is { } state)
            state.CurrentFrame = frame;
    }

    public float GetTimePerFrame() => effectiveState is { } state ? state.FrameTime / state.PlaySpeed : 0;

    /// <summary>To wait for the end of the animation; null when nothing was ever played.</summary>
    public QvSpriteAnimationCookie? GetCookie() => effectiveState?.GetCookie();

    /// <summary>Starts loading the texture of what is about to show.</summary>
    public void Preload()
    {
        if (effectiveState is { } state)
            state.Animation?.atlas.PreloadMaterial();
        else if (spriteBundle != null && startSprite != "")
            spriteBundle.PreloadAnimation(startSprite);
    }

    /// <summary>Shows what was asked for now instead of later in this frame.</summary>
    public void Apply()
    {
        EnsureStarted();
        DoLateUpdate();
    }

    public static void RegisterForUpdate(QvSprite sprite) => QvSpriteManager.current.RegisterForUpdate(sprite);

    public static void UnregisterForUpdate(QvSprite sprite) => QvSpriteManager.current.UnregisterForUpdate(sprite);
}
