namespace Hexbanner;

/// <summary>Advances the numbered clocks of a scene: 0 is the default, 1 is for fly-out texts, 2 for projectiles.</summary>
public sealed class TimeManager : AutoSingletonBehaviour<TimeManager>
{
    private readonly List<TimeController?> controllers = [];
    private TimeController? defaultController;

    public TimeController DefaultController => defaultController ??= GetController(0);

    public TimeController GetController(int number)
    {
        while (controllers.Count <= number)
            controllers.Add(null);
        return controllers[number] ??= new TimeController();
    }

    protected override void EachFrame()
    {
        foreach (var controller in controllers)
            if (controller is not null)
                controller.processed = false;
        for (var i = controllers.Count - 1; i >= 0; i--)
            if (controllers[i] is { processed: false } controller)
                controller.Process();
    }
}

/// <summary>Sets the clock that the animations of its game object use.</summary>
public abstract class TimeControlledBehaviour : Component
{
    public abstract TimeController time { get; }
}
