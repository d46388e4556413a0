namespace Hexbanner;

/// <summary>
/// Puts the animation of an ability together, below the object of the ability. They are made once and played in place.
/// Whatever happens in it, the ability takes effect at <see cref="Act"/>.
/// </summary>
internal sealed class Choreography(Transform at)
{
    /// <summary>The label that clips have at the moment of a blow.</summary>
    public const string Act = "act";

    private const string Landed = "landed";

    /// <summary>Effects are drawn around the chest of their target.</summary>
    private const float Chest = 30;

    private const float EffectScale = 0.55f;

    /// <summary>Where shots leave, seen from the middle of the tile and an archer who looks to the right.</summary>
    private static readonly Vector2 hand = new(26, 34);

    private readonly List<AnimationBase> starts = [];
    private readonly List<AnimationChainEvent> events = [];
    private readonly List<AnimationChainTimeEvent> times = [];

    public AnimationChain Build(string moment = Act)
    {
        var chain = Add<AnimationChain>("chain");
        (chain.startAnimations, chain.events, chain.timeEvents) = ([.. starts], [.. events], [.. times]);
        chain.output = [new(moment, Act)];
        return chain;
    }

    public Choreography Start(AnimationBase animation)
    {
        starts.Add(animation);
        return this;
    }

    /// <summary>Lets something begin when an event occurs.</summary>
    public Choreography When(string name, AnimationBase animation)
    {
        events.Add(new(name, animation));
        return this;
    }

    /// <summary>Lets an event occur some seconds after the start.</summary>
    public Choreography After(float seconds, string name)
    {
        times.Add(new(name, seconds));
        return this;
    }

    private T Add<T>(string name, Action<T>? set = null) where T : Component, new() =>
        Kit.Group(at, name).gameObject.AddComponent<T>(it => set?.Invoke(it));

    /// <summary>The owner's creature plays a clip.</summary>
    public CreatureAnimation Clip(string name, params CreatureAnimationSoundEvent[] sounds) =>
        Add<CreatureAnimation>(name, it => (it.animationName, it.sounds) = (name, sounds));

    public SoundAnimation Sound(string name) => Add<SoundAnimation>(name, it => it.sound = name);

    /// <summary>A picture on the target, with its sound.</summary>
    public AnimationBase Effect(string name, float scale = 1) =>
        Add<CreatureStackAnimation>(name, it => (it.animation, it.zOffset) = (Picture(it.transform, name, scale), -5));

    private static SimpleSpriteAnimation Picture(Transform parent, string name, float scale)
    {
        var sprite = Kit.Picture(parent, "", 0, 0, 0, BattleArt.Effects);
        (sprite.startScale, sprite.startOffset) = (new Vector2(EffectScale * scale), new Vector2(0, Chest));
        return sprite.gameObject.AddComponent<SimpleSpriteAnimation>(
            it => (it.sprite, it.animationName, it.changeAnimationOnStop) = (sprite, name, true));
    }

    /// <summary>An effect that is copied for every target.</summary>
    public static AnimationBase EffectForEach(string name) => Templates.Of(() =>
    {
        var root = new GameObject(name);
        return new Choreography(root.transform).Effect(name);
    });

    /// <summary>Something flies to the target at a moment of the owner's clip, and the ability takes effect where it lands.</summary>
    public Choreography Throw(Shot shot, string moment = Act)
    {
        When(moment, Sound(shot.startSound));
        When(moment, shot.arc > 0 ? Lob(shot) : Fly(shot));
        return this;
    }

    public AnimationChain BuildShot(Shot shot) =>
        When(Landed, Sound(shot.hitSound)).When(Landed, Effect(shot.effect)).Build(Landed);

    private AnimationBase Fly(Shot shot) => Add<ProjectileAnimation>("flight", it =>
    {
        (it.projectile, it.projectileSpeed, it.finishEvent) = (Projectile(it.transform, shot), shot.speed, Landed);
        (it.projectileOffset, it.projectileTargetOffset) = (hand, new Vector2(0, Chest));
    });

    private AnimationBase Lob(Shot shot) => Add<ProjectileParabolaAnimation>("flight", it =>
    {
        (it.projectile, it.projectileSpeed, it.finishEvent) = (Projectile(it.transform, shot), shot.speed, Landed);
        (it.projectileOffset, it.projectileTargetOffset, it.height) = (hand, new Vector2(0, Chest), shot.arc);
        it.alignRotationWithDirection = false;
    });

    private static ProjectileBase Projectile(Transform flight, Shot shot)
    {
        var sprite = Kit.Picture(flight, "", 0, 0, 0, BattleArt.Effects);
        sprite.startScale = new Vector2(0.5f);
        return sprite.gameObject.AddComponent<SpriteProjectile>(it => it.spriteAnimation = shot.sprite);
    }

    /// <summary>The owner's picture moves to the target between two moments of the clip that it plays.</summary>
    public CreatureMoveAnimation Leap(string until) => Add<CreatureMoveAnimation>(
        "leap", it => (it.syncSpeedEvent, it.easing) = (until, EasingType.linear));

    /// <summary>The owner's picture runs to the target, and tells when it is there.</summary>
    public CreatureMoveAnimationSpeed Run(string arrived) => Add<CreatureMoveAnimationSpeed>(
        "run", it => (it.outputEventWithTarget, it.outputEventWithoutTarget) = (arrived, arrived));
}
