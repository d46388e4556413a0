namespace Hexbanner;

/// <summary>Summons a stack beside the owner.</summary>
public sealed class ActionSpawn : LegacyCreatureAction, IAnimation
{
    public int spawnCountPercent;
    public int spawnLeadershipPercent;
    public int spawnLeadership;
    public int spawnCount;
    public Creature? creature;
    public bool markSummoned = true;
    public string summonAnimation = "";
    public string summonSound = "";

    // The fade-in is an animation of the action's own sequence.
    public bool isFinished => throw new NotImplementedException();
    public string? currentEvent => null;
    public void SetAnimationSequence(AnimationSequence sequence) { }
    void IAnimation.SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void ReleaseAnimationSequence(AnimationSequence sequence) { }
    public void Play() => throw new NotImplementedException();
    public void Stop() { }

    public int GetCount() => throw new NotImplementedException();

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
