/*
 * Reads and writes string preferences through one shared object, which passes each call on to its
 * provider. The provider is chosen in DoAwake, when the singleton is created, and the default one
 * forwards to Preferences. To store the strings elsewhere, derive another provider and create it
 * there; callers of the singleton stay as they are.
 */
namespace Hexbanner;

/// <summary>The storage of <see cref="QvPlayerPrefs"/>.</summary>
public abstract class QvPlayerPrefsProvider : IDisposable
{
    public abstract void DeleteKey(string key);
    public abstract string GetString(string key);
    public abstract bool HasKey(string key);
    public abstract void Save();
    public abstract void SetString(string key, string value);
    public virtual void Dispose() { }
}

public sealed class QvPLayerPrefsDefaultProvider : QvPlayerPrefsProvider
{
    public override void DeleteKey(string key) => Preferences.Delete(key);
    public override string GetString(string key) => Preferences.GetString(key);
    public override bool HasKey(string key) => Preferences.Has(key);
    public override void Save() => Preferences.Save();
    public override void SetString(string key, string value) => Preferences.SetString(key, value);
}

/// <summary>String preferences with an exchangeable storage.</summary>
public sealed class QvPlayerPrefs : GlobalSingleton<QvPlayerPrefs>
{
    /// <summary>
    /// Null until DoAwake has run, which GlobalSingleton.Load sees to before it returns a new
    /// instance.
    /// </summary>
    private QvPlayerPrefsProvider _provider = null!;

    public bool HasKey(string key) => _provider.HasKey(key);
    public string GetString(string key) => _provider.GetString(key);
    public void SetString(string key, string value) => _provider.SetString(key, value);
    public void DeleteKey(string key) => _provider.DeleteKey(key);
    public void Save() => _provider.Save();

    protected override void DoAwake() => _provider = new QvPLayerPrefsDefaultProvider();
}
