/*
 * Starts a number animation by adding a ValueAnimation to the script's game object and returning
 * it; each call adds a component of its own.
 */
namespace Hexbanner;

public static class ComponentExtensions
{
    /// <summary>Animates a number and passes its values to the callback in each frame.</summary>
    public static ValueAnimation Animate(
        this Component script, float startValue, float stopValue, float duration,
        Action<ValueAnimation>? valueCallback = null, Action<ValueAnimation>? finalCallback = null,
        TimeController? time = null) =>
        script.gameObject.AddComponent<ValueAnimation>(animation =>
        {
            // A null clock and null callbacks are handed on unchanged; no default is put in here.
            animation.Time = time;
            animation.StartValue = startValue;
            animation.StopValue = stopValue;
            animation.Duration = duration;
            animation.ValueCallback = valueCallback;
            animation.FinalCallback = finalCallback;
        });
}
