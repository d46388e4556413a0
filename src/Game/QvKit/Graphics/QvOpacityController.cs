/*
 * Passes an opacity down a tree. A controller combines its parent's value with its own through
 * Mul01 and hands the result to its members, and a nested controller takes it as its parent value.
 * Until DoStart has run, changes are only stored; from then on a new value from either side runs
 * Recalculate. Registering or removing a member notifies it at once, so it need not wait for the
 * next change.
 */
namespace Hexbanner;

/// <summary>
/// A node of the opacity tree: whatever is registered with it fades with it, and so do the nodes below.
/// </summary>
public class QvOpacityController : Component, IQvOpacityControllable, IQvOpaque
{
    public float startOpacity = 1;
    public QvOpacityController? opacityController;

    /// <summary>Members that the template lists; others register themselves.</summary>
    public Component?[] controllables = [];

    private readonly List<IQvOpacityControllable?> _controllables = [];
    private bool _started;
    private bool _opacityChanged;
    private float _opacity = 1;
    private float _parentOpacity = 1;
    private float _effectiveOpacity = 1;

    public virtual float opacity
    {
        // Before the start an untouched controller reports the clamped startOpacity, which DoStart
        // then adopts; an assigned value takes precedence, even one equal to the default of 1.
        get => _started || _opacityChanged ? _opacity : Math.Clamp(startOpacity, 0, 1);
        set
        {
            _opacityChanged = true;
            value = Math.Clamp(value, 0, 1);
            if (value == _opacity)
                return;
            _opacity = value;
            if (_started)
                Recalculate();
        }
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        if (_started)
            Recalculate();
    }

    public void Register(IQvOpacityControllable? member)
    {
        if (member is null || _controllables.Contains(member))
            return;
        _controllables.Add(member);
        member.ControllerOpacityChanged(_effectiveOpacity);
    }

    /// <summary>A member without a node shows its own opacity.</summary>
    public void Unregister(IQvOpacityControllable? member)
    {
        if (member is not null && _controllables.Remove(member))
            member.ControllerOpacityChanged(1);
    }

    protected override void WhenStarted() => DoStart();

    protected virtual void DoStart()
    {
        if (_started)
            return;
        if (!_opacityChanged)
            opacity = startOpacity;
        foreach (var component in controllables)
            if (component != null)
                Register((IQvOpacityControllable)component);
        // The parent answers a new registration by calling ControllerOpacityChanged, which only
        // stores the value because _started is still false; the single Recalculate below then
        // covers both opacities.
        if (opacityController != null)
            opacityController.Register(this);
        Recalculate();
        _started = true;
    }

    protected override void WhenDestroyed()
    {
        foreach (var member in _controllables)
            if (IsThere(member))
                member!.ControllerOpacityChanged(1);
        _controllables.Clear();
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private static bool IsThere(IQvOpacityControllable? member) =>
        member is EngineObject shown ? IsAlive(shown) : member is not null;

    /// <summary>From the last to the first, because a member may leave when it is told.</summary>
    private void Recalculate()
    {
        _effectiveOpacity = QvUtilities.Mul01(_parentOpacity, _opacity);
        for (var i = _controllables.Count - 1; i >= 0; i--)
        {
            // One callback may remove several members: with three, if the call at index 2 leaves
            // only one, index 1 is past the end and is skipped.
            if (i >= _controllables.Count)
                continue;
            if (IsThere(_controllables[i]))
                _controllables[i]!.ControllerOpacityChanged(_effectiveOpacity);
            else
                _controllables.RemoveAt(i);
        }
    }
}
