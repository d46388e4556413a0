using System.Collections;

namespace Hexbanner;

/// <summary>A dungeon for which a routine of the map's script sets further data.</summary>
public abstract class ScriptedDungeonEvent : DungeonEvent
{
    /// <summary>The name of that routine. It runs before the start popup or a battle result needs the data.</summary>
    public string onConfigure = "";

    /// <summary>The routine has run.</summary>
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
