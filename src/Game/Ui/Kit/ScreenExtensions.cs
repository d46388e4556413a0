using System.Collections;

namespace Hexbanner;

/// <summary>Helpers for screens and popups.</summary>
public static class ScreenExtensions
{
    /// <summary>Seconds between two attempts to follow a server that doesn't answer.</summary>
    private const float LongestPause = 60;

    /// <summary>Adds a handler that is removed when the component is destroyed.</summary>
    public static void Listen(this Component owner, Event source, Action handler)
    {
        source.AddListener(handler);
        owner.AtEnd(() => source.RemoveListener(handler));
    }

    /// <inheritdoc cref="Listen(Component, Event, Action)"/>
    public static void Listen<T>(this Component owner, Event<T> source, Action<T> handler)
    {
        source.AddListener(handler);
        owner.AtEnd(() => source.RemoveListener(handler));
    }

    /// <inheritdoc cref="Listen(Component, Event, Action)"/>
    public static void Listen<T0, T1>(this Component owner, Event<T0, T1> source, Action<T0, T1> handler)
    {
        source.AddListener(handler);
        owner.AtEnd(() => source.RemoveListener(handler));
    }

    /// <summary>
    /// Runs a coroutine that communicates with the server, unless the previous one of this object is still running: a second tap
    /// has no effect. It ends with the component. False when it wasn't started, also because the component no longer exists: a
    /// question can stay open longer than the window that asked it.
    /// </summary>
    public static bool StartRequest(this Component owner, IEnumerator steps)
    {
        if (owner == null || !owner.isActiveAndEnabled)
            return false;
        var gate = owner.GetComponent<RequestGate>() ?? owner.gameObject.AddComponent<RequestGate>();
        if (gate.current is { isDone: false })
            return false;
        gate.current = owner.StartCoroutine(steps);
        return true;
    }

    /// <summary>
    /// Shows what other players change meanwhile: repeats a request while the component exists, and passes on the results. The player
    /// notices neither the requests nor their errors. A reply that crosses with a request of his own is outdated, and ignored.
    /// </summary>
    public static void Follow(this Component owner, float seconds, Func<RemoteRequest> ask, Action<JObject?> show) =>
        owner.StartCoroutine(Repeat(owner, seconds, ask, show));

    private static IEnumerator Repeat(Component owner, float seconds, Func<RemoteRequest> ask, Action<JObject?> show)
    {
        var pause = seconds;
        while (true)
        {
            yield return new WaitUnscaledSeconds(pause);
            var own = owner.GetComponent<RequestGate>()?.current;
            if (own is { isDone: false })
                continue;
            using var request = ask();
            yield return request;
            if (owner is PopupBase { isFinished: true })
                yield break;
            pause = request.status == RemoteRequestStatus.OK ? seconds : Math.Min(2 * pause, LongestPause);
            if (request.status == RemoteRequestStatus.OK && owner.GetComponent<RequestGate>()?.current == own)
                show(request.result);
        }
    }

    private sealed class RequestGate : Component
    {
        public Routine? current;
    }
}
