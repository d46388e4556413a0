namespace Hexbanner;

/// <summary>A temporary factor on a clock; 0 stops it.</summary>
public sealed class TimeControllerEffect
{
    public float TimeScale;
}

/// <summary>A clock that can be paused, slowed down and sped up, together with all animations that use it.</summary>
public sealed partial class TimeController
{
    private static readonly Stack<TimeControllerEffect> effectsCache = new();

    internal bool processed;

    public bool localIsPaused;
    public float localTimeScale = 1;

    /// <summary>Seconds by which this clock has advanced in the current frame.</summary>
    public float dt { get; private set; }

    /// <summary>Seconds since it was created.</summary>
    public float total { get; private set; }

    /// <summary>The clock whose pauses and speed also apply to this one.</summary>
    public TimeController? parent;

    public readonly List<TimeControllerEffect> effects = [];

    public bool IsPaused { get; private set; }

    public float TimeScale { get; private set; }

    /// <summary>Changes the speed of the clock until <see cref="RemoveEffect"/>.</summary>
    public TimeControllerEffect AddEffect(float timeScale)
    {
        var effect = effectsCache.TryPop(out var used) ? used : new TimeControllerEffect();
        effect.TimeScale = timeScale;
        effects.Add(effect);
        return effect;
    }

    public void RemoveEffect(TimeControllerEffect effect)
    {
        if (effects.Remove(effect))
            effectsCache.Push(effect);
    }

    public void Process()
    {
        processed = true;
        IsPaused = localIsPaused;
        TimeScale = localTimeScale;
        foreach (var effect in effects)
        {
            TimeScale *= effect.TimeScale;
            if (effect.TimeScale == 0)
            {
                IsPaused = true;
                break;
            }
        }
        if (parent is not null)
        {
            if (!parent.processed)
                parent.Process();
            IsPaused |= parent.IsPaused;
            TimeScale *= parent.TimeScale;
        }
        if (IsPaused)
            TimeScale = 0;
        dt = TimeScale * Time.delta;
        total += dt;
    }
}
