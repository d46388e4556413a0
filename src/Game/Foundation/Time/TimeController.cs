namespace Hexbanner;

/// <summary>A temporary factor on a clock; 0 stops it.</summary>
public sealed class TimeControllerEffect
{
    public float TimeScale;
}

/// <summary>A clock for effects: what reads it is paused, slowed and sped up with it.</summary>
public sealed partial class TimeController
{
    private static readonly Stack<TimeControllerEffect> effectsCache = new();

    internal bool processed;

    public bool localIsPaused;
    public float localTimeScale = 1;

    /// <summary>Seconds of this clock in the current frame.</summary>
    public float dt { get; private set; }

    /// <summary>All its seconds.</summary>
    public float total { get; private set; }

    /// <summary>Whose pause and pace this clock follows as well.</summary>
    public TimeController? parent;

    public readonly List<TimeControllerEffect> effects = [];

    public bool IsPaused { get; private set; }

    public float TimeScale { get; private set; }

    /// <summary>Stretches the clock until <see cref="RemoveEffect"/>.</summary>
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
