namespace Hexbanner;

/// <summary>
/// Puts the animation of an ability together, below the object of the ability. They are made once and played in place.
/// Whatever happens in it, the ability takes effect at <see cref="Act"/>.
/// </summary>
internal sealed partial class Choreography(Transform at)
{
    /// <summary>The label that clips have at the moment of a blow.</summary>
    public const string Act = "act";

    private static readonly Vector2 chest = new(0, BattleArt.Chest);

    private readonly List<AnimationBase> starts = [];
    private readonly List<AnimationChainEvent> events = [];
    private readonly List<AnimationChainTimeEvent> times = [];

    /// <param name="moments">The events at which the ability takes effect.</param>
    public AnimationChain Build(params string[] moments) =>
        Build(Array.ConvertAll(moments, moment => new AnimationChainEventOutput(moment, Act)));

    /// <summary>Only tells others of an event; they know what to do.</summary>
    public AnimationChain BuildSignal(string name, string heardAs = "") => Build([new AnimationChainEventOutput(name, heardAs)]);

    private AnimationChain Build(AnimationChainEventOutput[] output)
    {
        var chain = at.gameObject.AddComponent<AnimationChain>();
        chain.startAnimations = [.. starts];
        chain.events = [.. events];
        chain.timeEvents = [.. times];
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

    /// <summary>A picture on the target. It hangs on the owner, and so is drawn the way that he strikes.</summary>
    public CreatureStackAnimation Mark(string name, float scale = 1) =>
        Add<CreatureStackAnimation>(name, it => (it.animation, it.zOffset) = (Picture(it.transform, name, scale), -5));

    /// <summary>The same, but turned back when he looks to the left: letters and signs stay as they are.</summary>
    public AnimationBase Effect(string name, float scale = 1)
    {
        var mark = Mark(name, scale);
        mark.orientation = CreatureStackAnimationOrientation.AsOwner;
        return mark;
    }

    /// <summary>A picture beside the main thing, for which nobody waits.</summary>
    public FlourishAnimation Flourish(string name, FlourishPlace place = FlourishPlace.Target, string sound = "", float scale = 1) =>
        Add<FlourishAnimation>(name, it => (it.effect, it.place, it.sound, it.scale) = (name, place, sound, scale));

    /// <summary>What hits the neighbours too is seen on their tiles, and felt.</summary>
    public Choreography Spread(string moment, string effect) => effect == ""
        ? this
        : When(moment, Flourish(effect, FlourishPlace.AroundTarget)).When(moment, Add<JoltAnimation>("jolt"));

    private static SimpleSpriteAnimation Picture(Transform parent, string name, float scale)
    {
        if (QvSpriteBundle.Load(BattleArt.Effects) is not { } bundle
            || !bundle.FindAnimation(name, out var animation) || animation.loop)
            throw new ArgumentException($"\"{name}\" is no effect that ends: the battle would wait for it for ever.");
        var sprite = Kit.Picture(parent, "", 0, 0, 0, BattleArt.Effects);
        sprite.startScale = new Vector2(BattleArt.EffectScale * scale);
        sprite.startOffset = chest;
        return sprite.gameObject.AddComponent<SimpleSpriteAnimation>(
            it => (it.sprite, it.animationName, it.changeAnimationOnStop) = (sprite, name, true));
    }

    /// <summary>An effect that is copied for every target, with its own moment.</summary>
    public static AnimationBase EffectForEach(string name, float scale = 1) =>
        ForEach(name, stage => stage.Start(stage.Effect(name, scale)).Build("apply"));

    /// <summary>An animation that is copied for each use, and removes itself.</summary>
    public static AnimationBase ForEach(string name, Func<Choreography, AnimationChain> build) => Templates.Of(() =>
    {
        var chain = build(new Choreography(new GameObject(name).transform));
        chain.destroyOnFinish = true;
        return chain;
    });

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
            it.outputEventWithTarget = arrived;
            it.outputEventWithoutTarget = arrived;
            it.outputEventDamage = passed;
        });
}
