namespace Hexbanner.Engine;

/// <summary>
/// All existing objects and the phases of a frame: input, starts, updates, coroutines, timelines, late updates, clip players,
/// destruction.
/// </summary>
public static class World
{
    internal static readonly List<GameObject> roots = [];

    private static readonly Queue<Component> waitingToStart = new();
    private static readonly UpdateList frameSteps = new(ComponentSteps.Frame, c => c.EachFrame());
    private static readonly UpdateList lateSteps = new(ComponentSteps.Late, c => c.LateInFrame());
    private static readonly UpdateList clipSteps = new(ComponentSteps.AfterLate, c => c.AfterLateInFrame());
    private static readonly List<(EngineObject Value, double Due)> pendingDestruction = [];

    private static readonly List<Action> endOfFrameActions = [];

    /// <summary>Fired after all late updates, when clip players have advanced.</summary>
    public static event Action afterLate
    {
        add => endOfFrameActions.Add(value);
        remove => endOfFrameActions.Remove(value);
    }

    private static readonly List<Action> resetHandlers = [];

    /// <summary>
    /// Fired by every <see cref="Reset"/>: classes with static state reset it here. Adding the same method twice has no effect.
    /// </summary>
    public static event Action onReset
    {
        add
        {
            if (!resetHandlers.Contains(value))
                resetHandlers.Add(value);
        }
        remove => resetHandlers.Remove(value);
    }

    /// <summary>Runs one frame with the given duration in seconds.</summary>
    public static void StepFrame(float seconds)
    {
        Time.Advance(seconds);
        Scenes.isNew = false;
        Log.DeliverFromOtherThreads();
        Input.NextFrame();
        DebugLines.NextFrame();
        StartWaiting();
        frameSteps.Run();
        Routines.Step();
        Timeline.StepAll();
        StartWaiting();
        lateSteps.Run();
        clipSteps.Run();
        RunEndOfFrameActions();
        DestroyPending();
        Scenes.ChangeIfAsked();
    }

    private static void RunEndOfFrameActions()
    {
        for (var i = 0; i < endOfFrameActions.Count; i++)
        {
            try
            {
                endOfFrameActions[i]();
            }
            catch (Exception error)
            {
                Log.ExceptionOnce(error);
            }
        }
    }

    /// <summary>Runs the pending lifecycle callbacks of a component after a flag, parent or object has changed.</summary>
    internal static void Refresh(Component component)
    {
        var objectIsActive = component.gameObject.activeInHierarchy;
        if (objectIsActive && !component.wasCreated && !component.isDestroyed)
        {
            component.wasCreated = true;
            Call(component, ComponentSteps.Created, static c => c.WhenCreated());
        }
        var shouldRun = component.isActiveAndEnabled && component.wasCreated;
        if (shouldRun && !component.isRunning)
            SwitchOn(component);
        else if (!shouldRun && component.isRunning)
            SwitchOff(component);
        if (!component.gameObject.activeInHierarchy)
            Routines.StopAll(component);
    }

    private static void SwitchOn(Component component)
    {
        component.isRunning = true;
        Call(component, ComponentSteps.Enabled, static c => c.WhenEnabled());
        if (!component.isRunning)
            return;
        if (!component.wasStarted)
        {
            if ((component.lifeSteps & ComponentSteps.Start) != 0)
                waitingToStart.Enqueue(component);
            else
                component.wasStarted = true;
        }
        frameSteps.Add(component);
        lateSteps.Add(component);
        clipSteps.Add(component);
        if (component is Renderer renderer)
            Renderers.Add(renderer);
    }

    private static void SwitchOff(Component component)
    {
        component.isRunning = false;
        frameSteps.Remove(component);
        lateSteps.Remove(component);
        clipSteps.Remove(component);
        if (component is Renderer renderer)
            Renderers.Remove(renderer);
        Call(component, ComponentSteps.Disabled, static c => c.WhenDisabled());
    }

    private static void StartWaiting()
    {
        while (waitingToStart.TryDequeue(out var component))
        {
            if (!component.isRunning || component.wasStarted)
                continue;
            component.wasStarted = true;
            Call(component, ComponentSteps.Start, static c => c.WhenStarted());
        }
    }

    /// <summary>Destroys a component; its object removes it, or is destroyed too.</summary>
    internal static void Retire(Component component)
    {
        if (component.isDestroyed)
            return;
        if (component.isRunning)
            SwitchOff(component);
        Routines.StopAll(component);
        if (component.wasCreated)
        {
            // The callback may destroy its own object, which calls this method again.
            component.wasCreated = false;
            Call(component, ComponentSteps.Destroyed, static c => c.WhenDestroyed());
        }
        foreach (var ending in component.endings ?? [])
            RunSafely(component, _ => ending());
        component.endings = null;
        component.isDestroyed = true;
    }

    private static void Call(Component component, ComponentSteps step, Action<Component> call)
    {
        if ((component.lifeSteps & step) != 0)
            RunSafely(component, call);
    }

    private static void RunSafely(Component component, Action<Component> step)
    {
        try
        {
            step(component);
        }
        catch (Exception error)
        {
            Log.Exception(error, component);
        }
    }

    internal static void DestroyLater(EngineObject value, float delay) =>
        pendingDestruction.Add((value, delay <= 0 ? double.NegativeInfinity : Time.scaled + delay));

    private static void DestroyPending()
    {
        // Destroying objects may schedule others; those without a delay are destroyed in the same frame.
        for (var i = 0; i < pendingDestruction.Count; i++)
        {
            var (value, due) = pendingDestruction[i];
            if (due > Time.scaled)
                continue;
            pendingDestruction.RemoveAt(i--);
            if (!value.isDestroyed)
                value.DestroyNow();
        }
    }

    internal static void DestroyScene()
    {
        foreach (var root in roots.ToArray())
            if (!root.isPersistent)
                root.DestroyNow();
    }

    /// <summary>Notifies all components that the game is paused, resumed or quits.</summary>
    public static void Pause(bool isPaused) => ForEachComponent(component => component.WhenPaused(isPaused));

    public static void Quit()
    {
        ForEachComponent(component => component.WhenQuitting());
        Preferences.Save();
        ProtectedStore.Save();
    }

    private static void ForEachComponent(Action<Component> step)
    {
        foreach (var component in FindAll<Component>(false))
            RunSafely(component, step);
    }

    public static IReadOnlyList<GameObject> rootObjects => roots;

    internal static T? Find<T>(bool includeInactive) where T : class
    {
        foreach (var root in roots)
            if (root.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    internal static List<T> FindAll<T>(bool includeInactive) where T : class
    {
        var found = new List<T>();
        foreach (var root in roots)
            root.GetComponentsInChildren(found, includeInactive);
        return found;
    }

    /// <summary>An empty world at time 0, for tests and tools that run several games in one process.</summary>
    public static void Reset()
    {
        // A destroyed object may access a singleton, which is then created again and must be destroyed too.
        for (var round = 0; roots.Count > 0 && round < 9; round++)
            foreach (var root in roots.ToArray())
                root.DestroyNow();
        roots.Clear();
        waitingToStart.Clear();
        pendingDestruction.Clear();
        frameSteps.Clear();
        lateSteps.Clear();
        clipSteps.Clear();
        endOfFrameActions.Clear();
        Routines.Reset();
        Timeline.Reset();
        Input.Reset();
        Templates.Reset();
        Scenes.Reset();
        Time.Reset();
        Clock.Reset();
        Log.Reset();
        App.Reset();
        for (var i = 0; i < resetHandlers.Count; i++)
            resetHandlers[i]();
    }
}
