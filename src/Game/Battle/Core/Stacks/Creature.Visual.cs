namespace Hexbanner;

public abstract partial class Creature
{
    /// <summary>How much of a dead body is seen.</summary>
    public const float DeadOpacity = 0.45f;

    /// <summary>Height above the tile; numbers are shown there.</summary>
    public float visualHeight = 100;

    public QvOpacityController? opacityController;

    public string idleAnimation = "";
    public string moveAnimation = "";
    public string moveStartAnimation = "";
    public string moveEndAnimation = "";
    public string damagedAnimation = "";
    public string deathAnimation = "";
    public string rareAnimation = "";

    /// <summary>The moment of the move animation at which the creature leaves its place.</summary>
    public string moveStartEvent = "";

    /// <summary>The moment of the idle animation at which the rare one may begin.</summary>
    public string activeRareEvent = "";

    /// <summary>World units a second.</summary>
    public float moveSpeed = 150;

    public float moveFps;
    public string deathSound = "";
    public string moveStartSound = "";
    public string moveEndSound = "";

    /// <summary>Seconds between rare animations on average, and by what share they vary.</summary>
    public float rareInterval;
    public float rareDelta;

    /// <summary>The picture never turns.</summary>
    public bool fixedOrientation;

    /// <summary>Waiting and defending are shown without an animation.</summary>
    public bool hideWaitAndDefend;

    public CustomAnimation[]? customAnimations;
    public SpriteAnimationProperty[]? spriteAnimationProperties;
    public QvSpriteBundle?[]? preloadSpriteBundles;
    public string[]? preloadSounds;

    /// <summary>An animation that replaces the picture's own one of this name.</summary>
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

    // What the kinds of picture supply.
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

    /// <summary>Lets one see whose it is, also while no plate tells it.</summary>
    public virtual void ShowSide(bool isEnemy) { }

    /// <summary>Another picture from the creature's own set, like something that it throws.</summary>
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
        Drop(ref currentAnimation);
        Drop(ref playedIdleAnimation);
    }

    /// <summary>Turns the way that the stack's side looks.</summary>
    public void LookDefault()
    {
        if (stack.player != null)
            Look(stack.player.lookLeft);
    }

    /// <summary>The depth of its row; a flier on its way is drawn nearer.</summary>
    public void SetZ(float value, bool up) =>
        transform.position = transform.position with { Z = up && moveType == MoveType.Fly ? value - 10 : value };
}
