namespace Hexbanner;

public abstract partial class Creature
{
    /// <summary>The opacity of a dead body.</summary>
    public const float DeadOpacity = 0.45f;

    /// <summary>The height above the tile at which numbers are shown.</summary>
    public float visualHeight = 100;

    public QvOpacityController? opacityController;

    public string idleAnimation = "";
    public string moveAnimation = "";
    public string moveStartAnimation = "";
    public string moveEndAnimation = "";
    public string damagedAnimation = "";
    public string deathAnimation = "";
    public string rareAnimation = "";

    /// <summary>The event of the move animation at which the creature leaves its tile.</summary>
    public string moveStartEvent = "";

    /// <summary>The event of the idle animation at which the rare one may begin.</summary>
    public string activeRareEvent = "";

    /// <summary>World units per second.</summary>
    public float moveSpeed = 150;

    public float moveFps;
    public string deathSound = "";
    public string moveStartSound = "";
    public string moveEndSound = "";

    /// <summary>The average number of seconds between rare animations, and the share by which it varies.</summary>
    public float rareInterval;
    public float rareDelta;

    /// <summary>The figure is never mirrored.</summary>
    public bool fixedOrientation;

    /// <summary>Waiting and defending have no animation.</summary>
    public bool hideWaitAndDefend;

    public CustomAnimation[]? customAnimations;
    public SpriteAnimationProperty[]? spriteAnimationProperties;
    public QvSpriteBundle?[]? preloadSpriteBundles;
    public string[]? preloadSounds;

    /// <summary>Overrides the figure's own animation of this name.</summary>
    public struct CustomAnimation
    {
        public string name;
        public AnimationBase? animation;
    }

    public struct SpriteAnimationProperty
    {
        public string name;
        public float fps;
    }

    public bool isLookingLeft { get; protected set; }

    // Implemented by the kinds of figures (clip, sprite).
    public abstract IQvOpaque opaque { get; }
    public abstract void Play(string name);
    public abstract void SetFps(float fps);
    public abstract void SetOpacityController(QvOpacityController? controller);
    public abstract void SetMaterial(Material? material);
    public abstract IAnimation? GetAnimation();
    public abstract void SetFinishedEvent();
    public abstract void OnAwake();
    public abstract void OnStart();
    public abstract float opacityPhantom { get; }
    public abstract void Look(bool left);
    public abstract float GetStartOpacity();

    /// <summary>Marks the figure as friend or enemy while no plate shows it.</summary>
    public virtual void ShowSide(bool isEnemy) { }

    /// <summary>Another clip from the creature's own set, such as a projectile.</summary>
    public virtual ClipAsset? FindClip(string name) => null;

    protected override void WhenCreated()
    {
        OnAwake();
        foreach (var custom in customAnimations ?? [])
            if (!string.IsNullOrEmpty(custom.name) && custom.animation != null)
                SetCustomAnimation(custom.name, custom.animation);
        RequestSounds();
        for (var i = (preloadSpriteBundles?.Length ?? 0) - 1; i >= 0; i--)
            if (preloadSpriteBundles![i] is { } bundle)
                bundle.Preload();
    }

    protected override void WhenStarted()
    {
        OnStart();
        startOpacity = GetStartOpacity();
    }

    protected override void EachFrame()
    {
        WaitForRareAnimation();
        FinishAnimation();
    }

    protected override void WhenDestroyed()
    {
        ReleaseSounds();
        Release(ref currentAnimation);
        Release(ref playedIdleAnimation);
    }

    /// <summary>Faces the default direction of the stack's side.</summary>
    public void LookDefault()
    {
        if (stack.player != null)
            Look(stack.player.lookLeft);
    }

    /// <summary>How far a large figure is drawn behind its row; see <see cref="Field.LargestRecess"/>.</summary>
    protected virtual float recess => 0;

    /// <summary>The z coordinate of its row; a flying creature in motion is drawn in front.</summary>
    public void SetZ(float value, bool up) =>
        transform.position = transform.position with { Z = up && moveType == MoveType.Fly ? value - 10 : value + recess };
}
