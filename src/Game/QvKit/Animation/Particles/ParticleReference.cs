namespace Hexbanner;

/// <summary>
/// Plays and stops a particle effect: an object of the scene, or a template that is instantiated when it is first needed. Within
/// the opacity tree the effect only runs while it is fully visible.
/// </summary>
public class ParticleReference : Component, IQvOpacityControllable
{
    /// <summary>The object of the effect, or one of its components.</summary>
    public EngineObject? reference;

    /// <summary>The position of an instantiated template, relative to this object.</summary>
    public Vector3 offset;

    public bool playOnAwake;
    public QvOpacityController? opacityController;

    private ParticleSystem[] _particles = [];
    private bool _objectsLoaded;
    private bool _playing;
    private bool _visible = true;
    private bool _shouldClear;

    /// <summary>It was visible since it was started; an effect that has ended while hidden isn't restarted.</summary>
    private bool hasStarted;

    /// <summary>It is playing and visible.</summary>
    protected bool _effectivePlaying { get; private set; }

    public IReadOnlyList<ParticleSystem> particles
    {
        get
        {
            Load();
            return _particles;
        }
    }

    public void Play()
    {
        Load();
        _playing = true;
        hasStarted = _effectivePlaying = _visible;
        if (_visible)
            PlayInternal();
    }

    /// <summary>Existing particles continue.</summary>
    public void Stop()
    {
        Load();
        _playing = _effectivePlaying = false;
        StopInternal();
    }

    /// <summary>Removes all existing particles.</summary>
    public void Clear()
    {
        Load();
        ClearInternal();
        _playing = _effectivePlaying = false;
    }

    public bool IsAlive()
    {
        Load();
        return Array.Exists(_particles, static system => system != null && system.IsAlive());
    }

    public void ControllerOpacityChanged(float value)
    {
        _visible = value >= 1;
        if (!_objectsLoaded)
            return;
        if (_playing && hasStarted && !IsAliveOrLoop())
        {
            _playing = false;
            ClearInternal();
        }
        var shallPlay = _playing && _visible;
        if (shallPlay != _effectivePlaying)
        {
            _effectivePlaying = shallPlay;
            _shouldClear = !shallPlay;
            hasStarted |= shallPlay;
            if (shallPlay)
                PlayInternal();
            else
                StopInternal();
        }
        if (value > 0 || !_shouldClear)
            return;
        _shouldClear = false;
        ClearInternal();
    }

    protected override void WhenStarted() => Load();

    protected override void WhenDestroyed()
    {
        _objectsLoaded = false;
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private void Load()
    {
        // In an inactive object the components of the effect can't be found.
        if (_objectsLoaded || reference == null || !gameObject.activeInHierarchy)
            return;
        if (opacityController != null)
            opacityController.Register(this);
        _objectsLoaded = true;
        _playing |= playOnAwake;
        hasStarted = _effectivePlaying = _playing && _visible;
        var effect = ObjectOf(reference);
        LoadObjects(effect.transform.parent is null && !effect.activeInHierarchy ? Copy(reference) : reference);
        LoadSetPlaying();
    }

    private EngineObject Copy(EngineObject template)
    {
        var copy = Instantiate(template, transform.position + offset, transform.angle);
        var effect = ObjectOf(copy);
        effect.transform.SetParent(transform);
        foreach (var part in effect.GetComponentsInChildren<Component>(includeInactive: true))
            part.gameObject.layer = gameObject.layer;
        effect.SetActive(true);
        return copy;
    }

    private static GameObject ObjectOf(EngineObject effect) => effect as GameObject ?? ((Component)effect).gameObject;

    /// <summary>All components of a type in an effect; a single component is returned itself.</summary>
    protected static T[] Collect<T>(EngineObject effect) where T : Component => effect switch
    {
        GameObject all => [.. all.GetComponentsInChildren<T>()],
        T single => [single],
        _ => [],
    };

    protected virtual void LoadObjects(EngineObject effect) => _particles = Collect<ParticleSystem>(effect);

    /// <summary>Starts or stops the loaded effect, which may have started automatically.</summary>
    protected virtual void LoadSetPlaying()
    {
        foreach (var system in _particles)
        {
            if (system.playOnAwake == _effectivePlaying)
                continue;
            if (_effectivePlaying)
                system.Play();
            else
                system.Stop();
        }
    }

    protected virtual void PlayInternal()
    {
        foreach (var system in _particles)
        {
            if (system == null)
                continue;
            if (!system.isPlaying)
                system.Simulate(0.00001f, restart: true);
            system.Play();
        }
    }

    protected virtual void StopInternal()
    {
        foreach (var system in _particles)
            if (system != null)
                system.Stop();
    }

    protected virtual void ClearInternal()
    {
        foreach (var system in _particles)
            if (system != null)
                system.Clear();
    }

    protected virtual bool IsAliveOrLoop() =>
        Array.Exists(_particles, static system => system != null && (system.loop || system.IsAlive()));
}
