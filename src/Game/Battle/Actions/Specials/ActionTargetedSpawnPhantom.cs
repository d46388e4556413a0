namespace Hexbanner;

/// <summary>Copies a stack for a few turns.</summary>
public sealed class ActionTargetedSpawnPhantom : TargetedCreatureAction, IAnimation
{
    public bool markSummoned = true;
    public float opacityCreature = 0.7f;
    public int turnsToLive = 2;
    public int leadership = 45;

    /// <summary>Where the animation finds the phantom's tile.</summary>
    public ActionExtraParameter saveTarget;

    public Material? spriteMaterial;
    public GameObject? customIndicator;
    public string phantomDeathSound = "";

    // The fade-in is an animation of the action's own sequence.
    public bool isFinished => throw new NotImplementedException();
    public string? currentEvent => null;
    public void SetAnimationSequence(AnimationSequence sequence) { }
    void IAnimation.SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void ReleaseAnimationSequence(AnimationSequence sequence) { }
    public void Play() => throw new NotImplementedException();
    public void Stop() { }

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
