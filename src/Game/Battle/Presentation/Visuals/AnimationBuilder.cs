namespace Hexbanner;

/// <summary>
/// Builds the animation of an ability, as children of the ability's object. It is created once and played in place. The ability
/// always takes effect at the event <see cref="Act"/>.
/// </summary>
internal sealed partial class AnimationBuilder(Transform at)
{
    /// <summary>The label in a clip at the moment of the hit.</summary>
    public const string Act = "act";

    private static readonly Vector2 chest = new(0, BattleArt.Chest);

    private readonly List<AnimationBase> starts = [];
    private readonly List<AnimationChainEvent> events = [];
    private readonly List<AnimationChainTimeEvent> times = [];

    /// <param name="moments">The events at which the ability takes effect.</param>
    public AnimationChain Build(params string[] moments) =>
        Build(Array.ConvertAll(moments, moment => new AnimationChainEventOutput(moment, Act)));

    /// <summary>Only fires an event, to which other animations react.</summary>
    public AnimationChain BuildSignal(string name, string outputName = "") => Build([new AnimationChainEventOutput(name, outputName)]);

    private AnimationChain Build(AnimationChainEventOutput[] output)
    {
        var chain = at.gameObject.AddComponent<AnimationChain>();
        chain.startAnimations = [.. starts];
        chain.events = [.. events];
        chain.timeEvents = [.. times];
        chain.output = output;
        return chain;
    }

    public AnimationBuilder Start(AnimationBase animation)
    {
        starts.Add(animation);
        return this;
    }

    /// <summary>Starts an animation at an event.</summary>
    public AnimationBuilder When(string name, AnimationBase animation)
    {
        events.Add(new(name, animation));
        return this;
    }

    /// <summary>Fires an event some seconds after the start.</summary>
    public AnimationBuilder After(float seconds, string name)
    {
        times.Add(new(name, seconds));
        return this;
    }

    private T Add<T>(string name, Action<T>? set = null) where T : Component, new() =>
        Kit.Group(at, name).gameObject.AddComponent<T>(it => set?.Invoke(it));

    /// <summary>Plays a clip of the owner's creature.</summary>
    public CreatureAnimation Clip(string name, params CreatureAnimationSoundEvent[] sounds) =>
        Add<CreatureAnimation>(name, it => (it.animationName, it.sounds) = (name, sounds));

    /// <summary>Leans the owner's figure towards the target during the attack.</summary>
    public LungeAnimation Lunge(string moment = Act) => Add<LungeAnimation>("lunge", it => it.strikeEvent = moment);

    public SoundAnimation Sound(string name) => Add<SoundAnimation>(name, it => it.sound = name);

    /// <summary>An effect on the target. It is a child of the owner, and is mirrored with him.</summary>
    public CreatureStackAnimation Mark(string name, float scale = 1) =>
        Add<CreatureStackAnimation>(name, it => (it.animation, it.zOffset) = (EffectSprite(it.transform, name, scale), -5));

    /// <summary>The same, but never mirrored, so that letters and icons stay readable.</summary>
    public AnimationBase Effect(string name, float scale = 1)
    {
        var mark = Mark(name, scale);
        mark.orientation = CreatureStackAnimationOrientation.AsOwner;
        return mark;
    }

    /// <summary>An additional effect for which the battle doesn't wait.</summary>
    public OneShotEffectAnimation OneShotEffect(string name, EffectPlace place = EffectPlace.Target, string sound = "", float scale = 1) =>
        Add<OneShotEffectAnimation>(name, it =>
        {
            it.effect = name;
            it.place = place;
            it.sound = sound;
            it.scale = scale;
        });

    /// <summary>Area effects are also shown on the neighbouring tiles, and shake the camera.</summary>
    public AnimationBuilder Spread(string moment, string effect) => effect == ""
        ? this
        : When(moment, OneShotEffect(effect, EffectPlace.AroundTarget)).When(moment, Add<CameraShakeAnimation>("jolt"));

    private static SimpleSpriteAnimation EffectSprite(Transform parent, string name, float scale)
    {
        if (QvSpriteBundle.Load(BattleArt.Effects) is not { } bundle
            || !bundle.FindAnimation(name, out var animation) || animation.loop)
            throw new ArgumentException($"\"{name}\" is no effect that ends: the battle would wait for it for ever.");
        var sprite = Kit.Sprite(parent, "", 0, 0, bundle: BattleArt.Effects);
        sprite.startScale = new Vector2(BattleArt.EffectScale * scale);
        sprite.startOffset = chest;
        return sprite.gameObject.AddComponent<SimpleSpriteAnimation>(
            it =>
            {
                it.sprite = sprite;
                it.animationName = name;
                it.changeAnimationOnStop = true;
            });
    }

    /// <summary>An effect that is instantiated for every target, with its own event.</summary>
    public static AnimationBase EffectForEach(string name, float scale = 1) =>
        ForEach(name, builder => builder.Start(builder.Effect(name, scale)).Build("apply"));

    /// <summary>An animation that is instantiated for each use, and destroys itself.</summary>
    public static AnimationBase ForEach(string name, Func<AnimationBuilder, AnimationChain> build) => Templates.Of(() =>
    {
        var chain = build(new AnimationBuilder(new GameObject(name).transform));
        chain.destroyOnFinish = true;
        return chain;
    });

    /// <summary>Moves the owner's figure to the target between two events of its current clip.</summary>
    public CreatureMoveAnimation Leap(string until) => Add<CreatureMoveAnimation>(
        "leap", it => (it.syncSpeedEvent, it.easing) = (until, EasingType.linear));

    /// <summary>Runs the owner's figure to the target, and reports whether there was an enemy.</summary>
    public CreatureMoveAnimationSpeed Run(string met, string stopped) => Add<CreatureMoveAnimationSpeed>(
        "run", it => (it.outputEventWithTarget, it.outputEventWithoutTarget) = (met, stopped));

    /// <summary>The same, but also reports each enemy that it passes.</summary>
    public CreatureMoveAnimationSpeedDamage RunOver(string passed, string arrived) =>
        Add<CreatureMoveAnimationSpeedDamage>("flight", it =>
        {
            it.outputEventWithTarget = arrived;
            it.outputEventWithoutTarget = arrived;
            it.outputEventDamage = passed;
        });
}
