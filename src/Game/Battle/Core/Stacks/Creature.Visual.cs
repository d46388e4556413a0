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
    public virtual void ConfigureDeadVisual() => throw new NotImplementedException();
    public abstract float GetStartOpacity();

    public bool isVisible
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>Turns the way that the stack's side looks.</summary>
    public void LookDefault() => throw new NotImplementedException();

    /// <summary>The depth of its row; a flier on its way is drawn nearer.</summary>
    public void SetZ(float value, bool up) =>
        transform.position = transform.position with { Z = up && moveType == MoveType.Fly ? value - 10 : value };

    /// <summary>Plays an animation and returns it, or null when there is none; the idle one follows.</summary>
    public IAnimation? SetAction(string name) => SetAction(name, SetIdle);

    public IAnimation? SetAction(string name, Action? finished, float customFps = 0) =>
        throw new NotImplementedException();

    public IAnimation? SetMoving() => null;
    public IAnimation? SetMoveStart(bool playSound) => null;
    public IAnimation? SetMoveEnd(bool playSound) => null;
    public IAnimation? SetDamaged() => throw new NotImplementedException();
    public IAnimation? SetDead(bool playSound) => throw new NotImplementedException();
    public void SetIdle() { }
    public void SetIdleAnimation(string animation, string rareAnimation) => throw new NotImplementedException();

    /// <summary>Back from the dead.</summary>
    public void SetAlive() => throw new NotImplementedException();

    public void MakeInvisible(bool animate) => throw new NotImplementedException();

    /// <summary>Replaces an animation of the picture by another one; null gives it back.</summary>
    public void SetCustomAnimation(string name, AnimationBase? animation) => throw new NotImplementedException();

    public void SetDeathSound(string sound) => throw new NotImplementedException();
}
