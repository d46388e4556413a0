namespace Hexbanner;

/// <summary>Creates a stack on a chosen tile. One at a time: the next summons ends the last.</summary>
public abstract class ActionTargetedSpawnBase : TargetedCreatureAction, IAnimation
{
    public bool markSummoned = true;
    public string summonAnimation = "";
    public string summonSound = "";

    /// <summary>Neutral gives the stack to nobody; anything else to the action's side.</summary>
    public PlayerSide side;

    /// <summary>The stack doesn't act in the running round.</summary>
    public bool summonSkipTurn;

    // The fade-in is an animation of the action's own sequence.
    public bool isFinished => throw new NotImplementedException();
    public string? currentEvent => null;
    public void SetAnimationSequence(AnimationSequence sequence) { }
    void IAnimation.SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void ReleaseAnimationSequence(AnimationSequence sequence) { }
    public void Play() => throw new NotImplementedException();
    public void Stop() { }

    public abstract void OnSuccess(FieldTile target);
    public abstract int GetCount(FieldTile? target);
    public abstract Creature? GetCreature(FieldTile? target);

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
