using System.Collections;

namespace Hexbanner;

/// <summary>What happens on a node of the map. The first one that is enabled represents the node.</summary>
public abstract partial class NodeEvent : Component
{
    public bool startEnabled = true;

    /// <summary>The hero can't pass while this event represents the node: he can only go back.</summary>
    public bool isBlocking;

    /// <summary>The hero walks on without a stop, and the event waits for a tap.</summary>
    public bool isPassable;

    /// <summary>Whatever the event shows; without one its parts are found when it is created.</summary>
    public QvOpacityController? visuals;

    /// <summary>An enabled event can be seen although another one represents the node.</summary>
    public bool visibleWhenNotActive;

    /// <summary>Shows when it would hide, and the other way round.</summary>
    public bool invertVisibility;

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

    public bool isVisible { get; private set; }

    /// <summary>The battle that the event starts, if it starts one.</summary>
    public virtual AdventureBattleInfo GetAdventureBattleInfo() => default;

    public virtual void Configure(JObject? record) => config = record;

    public virtual IEnumerator? Fire() => null;

    /// <summary>Told the results of its battles, one after the other.</summary>
    public virtual IEnumerator? ProcessNotification(JValue notification) => null;

    /// <summary>Whether the event represents its node.</summary>
    public virtual void SetActive(bool active)
    {
        isVisible = (active || (visibleWhenNotActive && isEnabled)) != invertVisibility;
        if (visuals != null)
            visuals.opacity = isVisible ? 1 : 0;
    }

    public virtual void SetHasHero(bool hasHero) { }

    /// <summary>The look of the node's spot.</summary>
    public virtual string GetSpotSprite() => "spot_active";
}
