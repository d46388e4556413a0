namespace Hexbanner;

// The opacity of everything that an event shows.
public abstract partial class NodeEvent
{
    protected override void WhenCreated()
    {
        if (visuals == null)
            visuals = GatherVisuals();
    }

    /// <summary>Groups all sprites below the event under one opacity controller; null if there are none.</summary>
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

    /// <summary>Returns the opacity controller of the event, and creates it if necessary.</summary>
    protected QvOpacityController EnsureOC() => visuals != null ? visuals : visuals = gameObject.AddComponent<WorldMapOpacityController>();
}
