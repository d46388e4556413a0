namespace Hexbanner;

/// <summary>A helper component that can put its manager's state aside and bring the manager back.</summary>
public interface ISingletonRecovery
{
    void Save();
    void Load();
}

/// <summary>
/// Owns the two objects under which managers live, and restores a manager's helper where live
/// components are written out and read back.
/// </summary>
public sealed class SingletonRecovery : Component
{
    private static Transform? _globalSingletonContainer;
    private static Transform? _autoSingletonContainer;

    private ISingletonRecovery? _recovery;
    private string? _recoveryType;

    /// <summary>Survives every change of the scene.</summary>
    public static Transform GetGlobalSingletonContainer()
    {
        if (_globalSingletonContainer == null)
        {
            var container = Templates.Outside(() => new GameObject("Singletons"));
            DontDestroyOnLoad(container);
            _globalSingletonContainer = container.transform;
        }
        return _globalSingletonContainer;
    }

    /// <summary>Lives and dies with the scene.</summary>
    internal static Transform GetAutoSingletonContainer()
    {
        if (_autoSingletonContainer == null)
            _autoSingletonContainer = Templates.Outside(() => new GameObject("AutoSingletons")).transform;
        return _autoSingletonContainer;
    }

    internal static GameObject MakeHelperObject(string name) => new(name, GetGlobalSingletonContainer());

    public void Configure(ISingletonRecovery recovery)
    {
        _recovery = recovery;
        _recoveryType = recovery.GetType().AssemblyQualifiedName;
    }

    /// <summary>To be called before this component is written out.</summary>
    public void BeforeSerialize() => _recovery?.Save();

    /// <summary>To be called after this component has been read back.</summary>
    public void AfterDeserialize()
    {
        if (_recovery is not null || _recoveryType is null || Type.GetType(_recoveryType) is not { } type)
            return;
        if (gameObject.AddComponent(type) is not ISingletonRecovery recovery)
            return;
        _recovery = recovery;
        recovery.Load();
    }
}
