namespace Hexbanner.Engine;

/// <summary>
/// Moves values along keys and calls methods at times. Templates set it up:
/// <code>timeline.Move(value => sprite.opacity = value, (0, 0), (0.2f, 1)).Call(0.2f, "Finished");</code>
/// Values are written after the routines of a frame and before the late steps.
/// </summary>
public sealed class Timeline : Component
{
    /// <summary>Starts by itself when the object appears.</summary>
    public bool playAutomatically;

    public bool loops;

    /// <summary>1 is real time on the scaled clock.</summary>
    public float speed = 1;

    /// <summary>Seconds up to the last key or call, unless it is set.</summary>
    public float duration { get; set; }

    public float time { get; private set; }

    public bool isPlaying { get; private set; }

    public Timeline Move(Action<float> write, params (float Time, float Value)[] keys) => this;

    public Timeline Move(Action<Vector3> write, params (float Time, Vector3 Value)[] keys) => this;

    public Timeline Move(Action<Color> write, params (float Time, Color Value)[] keys) => this;

    /// <summary>Calls a method by name on the components of this object.</summary>
    public Timeline Call(float time, string method, object? argument = null) => this;

    public Timeline Call(float time, Action action) => this;

    /// <summary>Plays from the start.</summary>
    public void Play() => isPlaying = true;

    /// <summary>Leaves the values where they are.</summary>
    public void Stop() => isPlaying = false;
}
