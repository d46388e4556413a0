namespace Hexbanner;

/// <summary>An optional detail of a node, such as a sprite, that can be switched on and off.</summary>
public abstract class NodeScript : Component
{
    public bool startEnabled = true;

    /// <summary>The position relative to the node.</summary>
    public Vector2 offset;

    /// <summary>The script's part of the world-map record; null until something is written to it.</summary>
    public JObject? config { get; private set; }

    public Node node { get; internal set; }

    /// <summary>True after the map was shown for the first time.</summary>
    public bool isActivated { get; private set; }

    /// <summary>The last value that was passed to <see cref="SetEnabled"/>.</summary>
    public bool effectiveEnabled { get; private set; }

    public bool isEnabled
    {
        get => config.Bool("enabled", startEnabled);
        set
        {
            if (value == isEnabled)
                return;
            config ??= node.configW.EnsureObject("scripts").EnsureObject(name)!;
            config["enabled"] = value;
            Refresh();
        }
    }

    /// <summary>Creates the sprites. Called once, before the scene is activated.</summary>
    internal virtual void AddLook() { }

    public virtual void Configure(JObject? record) => config = record;

    public virtual void SetEnabled(bool on) { }

    /// <summary>An additional condition. The states of the script and its node are checked elsewhere.</summary>
    public virtual bool CheckEnabled() => true;

    /// <summary>Applies the initial state; later changes go through <see cref="Refresh"/>.</summary>
    public void Activate()
    {
        if (isActivated)
            return;
        isActivated = true;
        effectiveEnabled = node.isEnabled && isEnabled && CheckEnabled();
        SetEnabled(effectiveEnabled);
    }

    public void Refresh()
    {
        if (!isActivated)
            return;
        var on = node.isEnabled && isEnabled && CheckEnabled();
        if (on == effectiveEnabled)
            return;
        effectiveEnabled = on;
        SetEnabled(on);
    }
}
