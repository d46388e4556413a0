namespace Hexbanner;

/// <summary>A node of the opacity tree: fades all registered members, including nodes below it.</summary>
public class QvOpacityController : ControllableVisualObject
{
    /// <summary>Members defined by the template; others register themselves.</summary>
    public Component?[] controllables = [];

    private readonly List<IQvOpacityControllable?> _controllables = [];

    public void Register(IQvOpacityControllable? member)
    {
        if (member is null || _controllables.Contains(member))
            return;
        _controllables.Add(member);
        member.ControllerOpacityChanged(_effectiveOpacity);
    }

    /// <summary>A member without a node uses only its own opacity.</summary>
    public void Unregister(IQvOpacityControllable? member)
    {
        if (member is not null && _controllables.Remove(member))
            member.ControllerOpacityChanged(1);
    }

    protected override void OnStart()
    {
        foreach (var component in controllables)
            if (component != null)
                Register((IQvOpacityControllable)component);
    }

    protected override void WhenDestroyed()
    {
        foreach (var member in _controllables)
            if (IsThere(member))
                member!.ControllerOpacityChanged(1);
        _controllables.Clear();
        base.WhenDestroyed();
    }

    /// <summary>In reverse order, because a member may unregister itself in the callback.</summary>
    protected override void SetOpacity(float value)
    {
        for (var i = _controllables.Count - 1; i >= 0; i--)
        {
            if (i >= _controllables.Count)
                continue;
            if (IsThere(_controllables[i]))
                _controllables[i]!.ControllerOpacityChanged(value);
            else
                _controllables.RemoveAt(i);
        }
    }

    private static bool IsThere(IQvOpacityControllable? member) =>
        member is EngineObject shown ? IsAlive(shown) : member is not null;
}
