namespace Hexbanner;

/// <summary>
/// An event that calls its listeners in the order in which they subscribed. Listeners may subscribe and unsubscribe during
/// the calls, and those of destroyed engine objects are removed.
/// </summary>
public abstract class EventBase<TListener, TData> where TListener : Delegate
{
    private List<TListener>? _events;

    // The listeners that are still to be called. A listener that fires the event again appends to the same list.
    private List<TListener>? _currentEvents;

    protected abstract void FireHandler(TListener listener, TData data);

    /// <summary>False for null, and for a listener that is subscribed already.</summary>
    public bool AddListener(TListener? listener)
    {
        if (listener is null)
            return false;
        _events ??= new List<TListener>(1);
        if (_events.Contains(listener))
            return false;
        _events.Add(listener);
        return true;
    }

    public bool RemoveListener(TListener? listener)
    {
        if (listener is null || _events is null || !_events.Remove(listener))
            return false;
        _currentEvents?.Remove(listener);
        return true;
    }

    public void RemoveAllListeners()
    {
        _events?.Clear();
        _currentEvents?.Clear();
    }

    public void RemoveDeadListeners() => _events?.RemoveAll(IsDead);

    protected void FireData(TData data)
    {
        if (_events is not { Count: > 0 })
            return;
        _currentEvents ??= new List<TListener>(_events.Count);
        RemoveDeadListeners();
        _currentEvents.AddRange(_events);
        try
        {
            while (_currentEvents.Count > 0)
            {
                var next = _currentEvents[0];
                _currentEvents.RemoveAt(0);
                FireHandler(next, data);
            }
        }
        catch
        {
            // Otherwise the next Fire would also call the rest of this list, including listeners that were destroyed since.
            _currentEvents.Clear();
            throw;
        }
    }

    private static bool IsDead(TListener listener) => listener.Target is EngineObject target && target == null;
}

public sealed class Event : EventBase<Action, ValueTuple>
{
    public void Fire() => FireData(default);

    protected override void FireHandler(Action listener, ValueTuple data) => listener();
}

public sealed class Event<T> : EventBase<Action<T>, T>
{
    public void Fire(T t) => FireData(t);

    protected override void FireHandler(Action<T> listener, T data) => listener(data);
}

public readonly record struct EventData<T0, T1>(T0 t0, T1 t1);

public sealed class Event<T0, T1> : EventBase<Action<T0, T1>, EventData<T0, T1>>
{
    public void Fire(T0 t0, T1 t1) => FireData(new(t0, t1));

    protected override void FireHandler(Action<T0, T1> listener, EventData<T0, T1> data) => listener(data.t0, data.t1);
}

public readonly record struct EventData2<T0, T1, T2>(T0 t0, T1 t1, T2 t2);

public sealed class Event<T0, T1, T2> : EventBase<Action<T0, T1, T2>, EventData2<T0, T1, T2>>
{
    public void Fire(T0 t0, T1 t1, T2 t2) => FireData(new(t0, t1, t2));

    protected override void FireHandler(Action<T0, T1, T2> listener, EventData2<T0, T1, T2> data) =>
        listener(data.t0, data.t1, data.t2);
}
