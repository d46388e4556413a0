using System.Collections;

namespace Hexbanner;

/// <summary>Something that happens on a node of the map. A node's first enabled event is its current one.</summary>
public abstract partial class NodeEvent : Component
{
    public bool startEnabled = true;

    /// <summary>While this is the current event, the hero can only go back the way he came.</summary>
    public bool isBlocking;

    /// <summary>The hero walks past without stopping; the event starts only when its node is clicked.</summary>
    public bool isPassable;

    /// <summary>The opacity controller of everything the event shows. If it isn't set, it is created.</summary>
    public QvOpacityController? visuals;

    /// <summary>Whether an enabled event stays visible while another one is the current event.</summary>
    public bool visibleWhenNotActive;

    /// <summary>Inverts the visibility.</summary>
    public bool invertVisibility;

    /// <summary>The event that is running now.</summary>
    public static NodeEvent? current { get; internal set; }

    /// <summary>The event's part of the world-map record; null until something is written to it.</summary>
    public JObject? config { get; private set; }

    public Node node { get; internal set; }

    /// <summary>Set by a running event to keep the node's next event from starting automatically.</summary>
    public bool stopExecution;

    public JObject configW => config ??= node.configW.EnsureObject("events").EnsureObject(name)!;

    public bool isEnabled
    {
        get => config.Bool("enabled", startEnabled);
        set => configW["enabled"] = value;
    }

    /// <summary>Whether the event starts by itself when the hero arrives.</summary>
    public virtual bool isAutoActivated => true;

    public bool isVisible { get; private set; }

    /// <summary>The battle that the event starts; empty if it starts none.</summary>
    public virtual AdventureBattleInfo GetAdventureBattleInfo() => default;

    public virtual void Configure(JObject? record) => config = record;

    public virtual IEnumerator? Fire() => null;

    /// <summary>Processes a battle result. Called for one notification after the other.</summary>
    public virtual IEnumerator? ProcessNotification(JValue notification) => null;

    /// <summary>Called when the event becomes the current one of its node, or stops being it.</summary>
    public virtual void SetActive(bool active)
    {
        isVisible = (active || (visibleWhenNotActive && isEnabled)) != invertVisibility;
        if (visuals != null)
            visuals.opacity = isVisible ? 1 : 0;
    }

    public virtual void SetHasHero(bool hasHero) { }

    /// <summary>The sprite of the node's spot.</summary>
    public virtual string GetSpotSprite() => "spot_active";
}
