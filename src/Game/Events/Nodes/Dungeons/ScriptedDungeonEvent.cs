using System.Collections;

namespace Hexbanner;

/// <summary>A dungeon with additional settings, which a map script routine creates.</summary>
public abstract class ScriptedDungeonEvent : DungeonEvent
{
    /// <summary>The name of that routine. It runs before the settings are needed for the first time.</summary>
    public string onConfigure = "";

    /// <summary>Whether the routine has created the settings.</summary>
    protected abstract bool isConfigured { get; }

    protected override IEnumerator FireUnlocked()
    {
        yield return EnsureConfigured();
        yield return base.FireUnlocked();
    }

    protected override IEnumerator? StartProcessNotification(JValue notification) => EnsureConfigured();

    private IEnumerator EnsureConfigured()
    {
        if (!isConfigured)
            yield return StartScript(onConfigure);
    }
}
