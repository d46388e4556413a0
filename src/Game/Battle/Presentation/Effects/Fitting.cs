namespace Hexbanner;

/// <summary>Fits the picture of a lasting effect to the creature on which it hangs.</summary>
public sealed class Fitting : Component
{
    /// <summary>The pictures are drawn for somebody of this height.</summary>
    private const float UsualHeight = 95;

    /// <summary>It grows with the creature; signs above the head don't.</summary>
    public bool isAroundBody;

    /// <summary>The clip that the creature shows meanwhile, instead of standing as usual.</summary>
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
        // Letters and signs stay readable, whichever way the creature looks.
        var size = isAroundBody ? Math.Max(0.85f, creature.visualHeight / UsualHeight) : 1;
        transform.localScale = new Vector3(creature.isLookingLeft ? -size : size, size, 1);
        // Another effect's pose has to end first: two would start each other's clip anew in every frame.
        if (pose != "" && creature.pose == creature.idleAnimation)
            creature.SetIdleAnimation(pose, "");
    }

    protected override void WhenDestroyed()
    {
        if (creature != null && creature.pose == pose)
            creature.SetIdleAnimation(creature.idleAnimation, CreatureDresser.RareClip);
    }
}
