namespace Hexbanner;

/// <summary>Something small below a node that is switched on and off with the state of the map.</summary>
public abstract class NodeScript : Component
{
    public bool startEnabled = true;

    /// <summary>What the script shows stands so far from the node.</summary>
    public Vector2 offset;

    /// <summary>The script's part of the world-map record; null until something is written to it.</summary>
    public JObject? config { get; private set; }

    public Node node { get; internal set; }

    /// <summary>True once the map has shown the script for the first time.</summary>
    public bool isActivated { get; private set; }

    /// <summary>What <see cref="SetEnabled"/> was last told.</summary>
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

    /// <summary>Makes what the script shows, as its data names it. Called once, before the scene lives.</summary>
    internal virtual void AddLook() { }

    public virtual void Configure(JObject? record) => config = record;

    public virtual void SetEnabled(bool on) { }

    /// <summary>A condition of the script's own, beside its state and that of the node.</summary>
    public virtual bool CheckEnabled() => true;

    /// <summary>The first showing; later ones are <see cref="Refresh"/>.</summary>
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
