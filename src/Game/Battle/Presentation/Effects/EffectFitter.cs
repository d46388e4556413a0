namespace Hexbanner;

/// <summary>Scales and positions the visual of a lasting effect for its creature.</summary>
public sealed class EffectFitter : Component
{
    /// <summary>The creature height for which the images are drawn.</summary>
    private const float UsualHeight = 95;

    /// <summary>Effects around the body are scaled with the creature; icons above the head aren't.</summary>
    public bool isAroundBody;

    /// <summary>The clip that the creature plays instead of its idle animation.</summary>
    public string pose = "";

    private Creature? creature;

    protected override void WhenStarted()
    {
        creature = GetComponentInParent<Creature>();
        EachFrame();
    }

    protected override void EachFrame()
    {
        if (creature == null)
            return;
        // Icons are mirrored back, so that letters stay readable whichever way the creature faces.
        var size = isAroundBody ? Math.Max(0.85f, creature.visualHeight / UsualHeight) : 1;
        transform.localScale = new Vector3(creature.isLookingLeft ? -size : size, size, 1);
        // Waits for the end of another effect's pose: otherwise the two would restart each other's clip in every frame.
        if (pose != "" && creature.pose == creature.idleAnimation)
            creature.SetIdleAnimation(pose, "");
    }

    protected override void WhenDestroyed()
    {
        if (creature != null && creature.pose == pose)
            creature.SetIdleAnimation(creature.idleAnimation, CreatureVisuals.RareClip);
    }
}
