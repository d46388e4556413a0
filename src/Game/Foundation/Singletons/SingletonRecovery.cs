namespace Hexbanner;

/// <summary>A helper component that can save and restore its singleton.</summary>
public interface ISingletonRecovery
{
    void Save();
    void Load();
}

/// <summary>
/// Owns the two parent objects of all singletons, and restores a singleton after its helper component was serialized and
/// deserialized.
/// </summary>
public sealed class SingletonRecovery : Component
{
    private static Transform? _globalSingletonContainer;
    private static Transform? _autoSingletonContainer;

    private ISingletonRecovery? _recovery;
    private string? _recoveryType;

    /// <summary>The parent of singletons that survive changes of the scene.</summary>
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

    /// <summary>The parent of singletons that are destroyed with the scene.</summary>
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

    /// <summary>Call it before this component is serialized.</summary>
    public void BeforeSerialize() => _recovery?.Save();

    /// <summary>Call it after this component was deserialized.</summary>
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
