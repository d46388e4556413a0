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

    /// <param name="moments">The events at which the ability takes effect.</param>
    public AnimationChain Build(params string[] moments) =>
        Build(Array.ConvertAll(moments, moment => new AnimationChainEventOutput(moment, Act)));

    /// <summary>Only tells others of an event; they know what to do.</summary>
    public AnimationChain BuildSignal(string name) => Build([new AnimationChainEventOutput(name)]);

    private AnimationChain Build(AnimationChainEventOutput[] output)
    {
        var chain = at.gameObject.AddComponent<AnimationChain>();
        (chain.startAnimations, chain.events, chain.timeEvents) = ([.. starts], [.. events], [.. times]);
        chain.output = output;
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

    /// <summary>The owner throws his weight into the blow.</summary>
    public LungeAnimation Lunge(string moment = Act) => Add<LungeAnimation>("lunge", it => it.strikeEvent = moment);

    public SoundAnimation Sound(string name) => Add<SoundAnimation>(name, it => it.sound = name);

    /// <summary>A picture on the target, with its sound.</summary>
    public AnimationBase Effect(string name, float scale = 1) =>
        Add<CreatureStackAnimation>(name, it => (it.animation, it.zOffset) = (Picture(it.transform, name, scale), -5));

    private static SimpleSpriteAnimation Picture(Transform parent, string name, float scale)
    {
        if (QvSpriteBundle.Load(BattleArt.Effects) is not { } bundle
            || !bundle.FindAnimation(name, out var animation) || animation.loop)
            throw new ArgumentException($"\"{name}\" is no effect that ends: the battle would wait for it for ever.");
        var sprite = Kit.Picture(parent, "", 0, 0, 0, BattleArt.Effects);
        (sprite.startScale, sprite.startOffset) = (new Vector2(EffectScale * scale), new Vector2(0, Chest));
        return sprite.gameObject.AddComponent<SimpleSpriteAnimation>(
            it => (it.sprite, it.animationName, it.changeAnimationOnStop) = (sprite, name, true));
    }

    /// <summary>An effect that is copied for every target, with its own moment.</summary>
    public static AnimationBase EffectForEach(string name) =>
        ForEach(name, stage => stage.Start(stage.Effect(name)).Build("apply"));

    /// <summary>An animation that is copied for each use, and removes itself.</summary>
    public static AnimationBase ForEach(string name, Func<Choreography, AnimationChain> build) => Templates.Of(() =>
    {
        var chain = build(new Choreography(new GameObject(name).transform));
        chain.destroyOnFinish = true;
        return chain;
    });

    /// <summary>Something flies to the target at a moment of the owner's clip, and the ability takes effect where it lands.</summary>
    public Choreography Throw(Shot shot, string moment = Act)
    {
        When(moment, Sound(shot.startSound));
        When(moment, shot.arc > 0 ? Lob(shot) : Fly(shot));
        return this;
    }

    /// <summary>Something comes down on the target, from the side of the hero.</summary>
    public AnimationChain BuildFall(Shot shot, string moment, float scale) => When(moment, Add<ProjectileOutOfScreenAnimation>("fall", it =>
    {
        (it.projectile, it.finishEvent) = (Projectile(it.transform, shot.sprite, scale), Landed);
        (it.projectileSpeed, it.projectileAcceleration, it.projectileAngle) = (700, 25, 55);
        (it.offscreenOffset, it.projectileTargetOffset) = (60, new Vector2(0, Chest));
    })).BuildShot(shot, scale);

    public AnimationChain BuildShot(Shot shot, float scale = 1) =>
        When(Landed, Sound(shot.hitSound)).When(Landed, Effect(shot.effect, scale)).Build(Landed);

    private AnimationBase Fly(Shot shot) => Add<ProjectileAnimation>("flight", it =>
    {
        (it.projectile, it.projectileSpeed, it.finishEvent) = (Projectile(it.transform, shot.sprite), shot.speed, Landed);
        (it.projectileOffset, it.projectileTargetOffset) = (hand, new Vector2(0, Chest));
    });

    private AnimationBase Lob(Shot shot) => Add<ProjectileParabolaAnimation>("flight", it =>
    {
        (it.projectile, it.projectileSpeed, it.finishEvent) = (Projectile(it.transform, shot.sprite), shot.speed, Landed);
        (it.projectileOffset, it.projectileTargetOffset, it.height) = (hand, new Vector2(0, Chest), shot.arc);
        it.alignRotationWithDirection = false;
    });

    private static ProjectileBase Projectile(Transform flight, string name, float scale = 1)
    {
        var sprite = Kit.Picture(flight, "", 0, 0, 0, BattleArt.Effects);
        sprite.startScale = new Vector2(0.5f * scale);
        return sprite.gameObject.AddComponent<SpriteProjectile>(it => it.spriteAnimation = name);
    }

    /// <summary>The owner's picture moves to the target between two moments of the clip that it plays.</summary>
    public CreatureMoveAnimation Leap(string until) => Add<CreatureMoveAnimation>(
        "leap", it => (it.syncSpeedEvent, it.easing) = (until, EasingType.linear));

    /// <summary>The owner's picture runs to the target, and tells whether somebody is there.</summary>
    public CreatureMoveAnimationSpeed Run(string met, string stopped) => Add<CreatureMoveAnimationSpeed>(
        "run", it => (it.outputEventWithTarget, it.outputEventWithoutTarget) = (met, stopped));

    /// <summary>The same, and tells about each enemy whom it passes.</summary>
    public CreatureMoveAnimationSpeedDamage RunOver(string passed, string arrived) =>
        Add<CreatureMoveAnimationSpeedDamage>("flight", it =>
        {
            (it.outputEventWithTarget, it.outputEventWithoutTarget) = (arrived, arrived);
            it.outputEventDamage = passed;
        });

    /// <summary>A hook on a chain flies to the target and comes back with it.</summary>
    public Choreography ThrowHook(float leaves, string pullClip)
    {
        const float SecondsOfFlight = 0.32f;
        const float SecondsAtTarget = 0.25f;
        const string thrown = "thrown";
        const string caught = "caught";
        return After(leaves, thrown).When(thrown, Sound("throw")).When(thrown, Hook(SecondsOfFlight))
            .After(leaves + SecondsOfFlight + SecondsAtTarget, caught).When(caught, Clip(pullClip))
            .When(caught, Effect("blood")).When(caught, Add<TargetMoveAnimation>("pull", it => it.easing = EasingType.linear));
    }

    private HookAnimation Hook(float seconds) => Add<HookAnimation>("hook", it =>
    {
        (it.projectile, it.projectileTime, it.finishEvent) = (Projectile(it.transform, "hook"), seconds, "");
        (it.projectileOffset, it.projectileTargetOffset) = (hand, new Vector2(0, Chest));
        it.line = Add<LineRenderer>("chain", line =>
            (line.positionCount, line.startWidth, line.endWidth, line.startColor, line.endColor) =
                (2, 3, 3, Color.Hex("#6F6880"), Color.Hex("#6F6880")));
        it.line.gameObject.SetActive(false);
    });
}
