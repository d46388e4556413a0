namespace Hexbanner.Engine;

/// <summary>
/// Animates values with keyframes and calls methods at certain times. Set up by templates: <code>timeline.Move(value =>
/// sprite.opacity = value, (0, 0), (0.2f, 1)).Call(0.2f, "Finished");</code> Values are applied after the coroutines of a frame
/// and before the late updates.
/// </summary>
public sealed class Timeline : Component
{
    private sealed record TimedCall(float time, Action run);

    private static readonly List<Timeline> playing = [];

    private readonly List<Action<float>> tracks = [];
    private readonly List<TimedCall> timedCalls = [];
    private readonly List<string> methods = [];
    private int nextTimedCall;
    private int run;
    private bool isFresh;

    /// <summary>Starts automatically when the object is activated.</summary>
    public bool playAutomatically;

    public bool loops;

    /// <summary>A multiple of the scaled clock's speed.</summary>
    public float speed = 1;

    /// <summary>In seconds; by default until the last keyframe or call.</summary>
    public float duration { get; set; }

    public float time { get; private set; }

    public bool isPlaying { get; private set; }

    /// <summary>The methods that are called by name, so that a check can verify them.</summary>
    public IReadOnlyList<string> calledMethods => methods;

    /// <summary>Animates a value smoothly between keyframes, with a speed of 0 at each of them.</summary>
    public Timeline Move(Action<float> write, params (float Time, float Value)[] keys) =>
        Move(write, keys, static (from, to, part) => from + (to - from) * part);

    public Timeline Move(Action<Vector3> write, params (float Time, Vector3 Value)[] keys) =>
        Move(write, keys, Vector3.Lerp);

    public Timeline Move(Action<Color> write, params (float Time, Color Value)[] keys) =>
        Move(write, keys, Color.Lerp);

    private Timeline Move<T>(Action<T> write, (float Time, T Value)[] keys, Func<T, T, float, T> between)
    {
        duration = Math.Max(duration, keys[^1].Time);
        tracks.Add(at => write(ValueAt(at, keys, between)));
        return this;
    }

    private static T ValueAt<T>(float at, (float Time, T Value)[] keys, Func<T, T, float, T> between)
    {
        if (at <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (at >= keys[i].Time)
                continue;
            var part = (at - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time);
            return between(keys[i - 1].Value, keys[i].Value, part * part * (3 - 2 * part));
        }
        return keys[^1].Value;
    }

    /// <summary>Calls a method by name on the components of this object.</summary>
    public Timeline Call(float at, string method, object? argument = null)
    {
        methods.Add(method);
        return Call(at, () => gameObject.SendMessage(method, argument));
    }

    /// <summary>Calls at the same time are executed in the order in which they were added.</summary>
    public Timeline Call(float at, Action action)
    {
        duration = Math.Max(duration, at);
        var place = timedCalls.FindIndex(moment => moment.time > at);
        timedCalls.Insert(place < 0 ? timedCalls.Count : place, new TimedCall(at, action));
        return this;
    }

    /// <summary>Plays from the start; the first values are applied in this frame.</summary>
    public void Play()
    {
        if (!isActiveAndEnabled)
            return;
        run++;
        time = 0;
        nextTimedCall = 0;
        isFresh = true;
        isPlaying = true;
        if (!playing.Contains(this))
            playing.Add(this);
    }

    /// <summary>Keeps the current values.</summary>
    public void Stop()
    {
        run++;
        isPlaying = false;
    }

    protected internal override void WhenEnabled()
    {
        if (playAutomatically)
            Play();
    }

    protected internal override void WhenDisabled() => Stop();

    internal static void StepAll()
    {
        for (var i = 0; i < playing.Count; i++)
        {
            var timeline = playing[i];
            try
            {
                if (timeline.isPlaying)
                    timeline.Step();
            }
            catch (Exception error)
            {
                Log.ExceptionOnce(error, timeline);
            }
        }
        playing.RemoveAll(static timeline => !timeline.isPlaying);
    }

    private void Step()
    {
        time += isFresh ? 0 : Time.delta * speed;
        isFresh = false;
        while (loops && duration > 0 && time >= duration)
        {
            if (!RunTimedCalls(duration))
                return;
            time -= duration;
            nextTimedCall = 0;
        }
        time = Math.Min(time, duration);
        foreach (var write in tracks)
            write(time);
        if (RunTimedCalls(time) && !loops && time >= duration)
            isPlaying = false;
    }

    /// <summary>False when one of the calls has stopped or restarted this timeline.</summary>
    private bool RunTimedCalls(float until)
    {
        var own = run;
        while (nextTimedCall < timedCalls.Count && timedCalls[nextTimedCall].time <= until)
        {
            timedCalls[nextTimedCall++].run();
            if (run != own)
                return false;
        }
        return true;
    }

    internal static void Reset() => playing.Clear();
}
