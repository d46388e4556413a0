namespace Hexbanner;

// What an event shows fades as one.
public abstract partial class NodeEvent
{
    protected override void WhenCreated()
    {
        if (visuals == null)
            visuals = GatherVisuals();
    }

    /// <summary>Puts all parts below the event into one node of the opacity tree; null when there are none.</summary>
    private QvOpacityController? GatherVisuals()
    {
        visuals = GetComponent<QvOpacityController>();
        foreach (var sprite in GetComponentsInChildren<QvSprite>(true))
            if (EnsureOC() is var group && sprite.opacityController == null)
                sprite.opacityController = group;
        foreach (var particle in GetComponentsInChildren<ParticleReference>(true))
            if (particle.opacityController == null)
                particle.opacityController = EnsureOC();
        foreach (var inner in GetComponentsInChildren<QvOpacityController>(true))
            if (inner != visuals && inner.opacityController == null)
                inner.opacityController = EnsureOC();
        return visuals;
    }

    /// <summary>The node that holds everything the event shows, made when there is none.</summary>
    protected QvOpacityController EnsureOC() => visuals != null ? visuals : visuals = gameObject.AddComponent<WorldMapOpacityController>();
}
