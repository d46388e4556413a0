using System.Collections;

namespace Hexbanner;

/// <summary>What happens on a node of the map. The first one that is enabled represents the node.</summary>
public abstract class NodeEvent : Component
{
    public bool startEnabled = true;

    /// <summary>The hero can't pass while this event represents the node: he can only go back.</summary>
    public bool isBlocking;

    /// <summary>The hero walks on without a stop, and the event waits for a tap.</summary>
    public bool isPassable;

    /// <summary>The one that is happening now.</summary>
    public static NodeEvent? current { get; internal set; }

    /// <summary>The event's part of the world-map record; null until something is written to it.</summary>
    public JObject? config { get; private set; }

    public Node node { get; internal set; }

    /// <summary>Set while the event happens, so that the next one of the node doesn't follow at once.</summary>
    public bool stopExecution;

    public JObject configW => config ??= node.configW.EnsureObject("events").EnsureObject(name)!;

    public bool isEnabled
    {
        get => config.Bool("enabled", startEnabled);
        set => configW["enabled"] = value;
    }

    /// <summary>Whether the event happens by itself when the hero arrives.</summary>
    public virtual bool isAutoActivated => true;

    public virtual void Configure(JObject? record) => config = record;

    public virtual IEnumerator? Fire() => null;

    /// <summary>Told the results of its battles, one after the other.</summary>
    public virtual IEnumerator? ProcessNotification(JValue notification) => null;

    public virtual void SetActive(bool active) { }

    public virtual void SetHasHero(bool hasHero) { }

    /// <summary>The look of the node's spot.</summary>
    public virtual string GetSpotSprite() => "spot_active";
}
