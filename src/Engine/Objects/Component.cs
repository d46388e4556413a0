using System.Collections;

namespace Hexbanner.Engine;

/// <summary>
/// Behaviour and data of an object. The callbacks of its lifecycle are called in this order: <see cref="WhenCreated"/> (once, at
/// the first activation), <see cref="WhenEnabled"/>, <see cref="WhenStarted"/> (once, before its first frame), <see
/// cref="EachFrame"/>, <see cref="LateInFrame"/>, <see cref="WhenDisabled"/>, <see cref="WhenDestroyed"/>. Only overridden ones
/// cost anything.
/// </summary>
public abstract class Component : EngineObject
{
    private bool isSwitchedOn = true;

    internal ComponentSteps lifeSteps;
    internal bool wasCreated;
    internal bool isRunning;
    internal bool wasStarted;
    internal int frameSlot = -1;
    internal int lateSlot = -1;
    internal int clipSlot = -1;
    internal RoutineList? routines;
    internal List<Action>? endings;

    public GameObject gameObject { get; internal set; } = null!;

    public Transform transform => gameObject.transform;

    public override string name
    {
        get => gameObject is null ? GetType().Name : gameObject.name;
        set => gameObject.name = value;
    }

    /// <summary>A disabled component isn't updated; its coroutines continue.</summary>
    public bool enabled
    {
        get => isSwitchedOn;
        set
        {
            if (isSwitchedOn == value)
                return;
            isSwitchedOn = value;
            if (gameObject is not null && gameObject.activeInHierarchy && wasCreated)
                World.Refresh(this);
        }
    }

    public bool isActiveAndEnabled => isSwitchedOn && !isDestroyed && gameObject.activeInHierarchy;

    protected internal virtual void WhenCreated() { }
    protected internal virtual void WhenEnabled() { }
    protected internal virtual void WhenStarted() { }
    protected internal virtual void EachFrame() { }
    protected internal virtual void LateInFrame() { }

    /// <summary>Called after the late updates of all components; clip players advance here.</summary>
    protected internal virtual void AfterLateInFrame() { }

    protected internal virtual void WhenDisabled() { }
    protected internal virtual void WhenDestroyed() { }
    protected internal virtual void WhenPaused(bool isPaused) { }
    protected internal virtual void WhenQuitting() { }

    /// <summary>
    /// Called with the exception that has ended one of its coroutines. True if it was handled; otherwise it is logged as an
    /// error.
    /// </summary>
    protected internal virtual bool WhenRoutineFailed(Exception error) => false;

    public T? GetComponent<T>() where T : class => gameObject.GetComponent<T>();
    public List<T> GetComponents<T>() where T : class => gameObject.GetComponents<T>();
    public T? GetComponentInParent<T>() where T : class => gameObject.GetComponentInParent<T>();
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        gameObject.GetComponentInChildren<T>(includeInactive);
    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        gameObject.GetComponentsInChildren<T>(includeInactive);

    public void SendMessage(string method, object? argument = null) => gameObject.SendMessage(method, argument);
    public void SendMessageUpwards(string method, object? argument = null) =>
        gameObject.SendMessageUpwards(method, argument);

    /// <summary>Calls an action when this component is destroyed, after <see cref="WhenDestroyed"/>.</summary>
    public void AtEnd(Action action) => (endings ??= []).Add(action);

    /// <summary>Starts a coroutine that ends with this component. Its first step is executed immediately.</summary>
    public Routine StartCoroutine(IEnumerator steps) => Routines.Start(this, steps, null);

    /// <summary>Starts the coroutine that a method of this component returns, by the method's name.</summary>
    public Routine StartCoroutine(string method, object? argument = null) =>
        Routines.Start(this, Messages.CallRoutine(this, method, argument), method);

    public void StopCoroutine(Routine? routine) => Routines.Stop(routine);

    /// <summary>Stops all coroutines of this component that were started by this name.</summary>
    public void StopCoroutine(string method) => Routines.StopNamed(this, method);

    public void StopAllCoroutines() => Routines.StopAll(this);

    internal override void DestroyNow()
    {
        if (isDestroyed)
            return;
        World.Retire(this);
        gameObject.RemoveComponent(this);
    }
}
