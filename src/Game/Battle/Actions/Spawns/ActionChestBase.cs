namespace Hexbanner;

/// <summary>Drops a chest of gold on the field.</summary>
public abstract class ActionChestBase : LegacyCreatureAction, IAnimation
{
    public FieldChest? chestPrototype;
    public bool orientAsOwner;
    public bool animateOpacity = true;
    public bool waitForTextures = true;

    // The fade-in is an animation of the action's own sequence.
    public bool isFinished => throw new NotImplementedException();
    public string? currentEvent => null;
    public void SetAnimationSequence(AnimationSequence sequence) { }
    void IAnimation.SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void ReleaseAnimationSequence(AnimationSequence sequence) { }
    public void Play() => throw new NotImplementedException();
    public void Stop() { }

    /// <summary>False when there is no chest.</summary>
    public abstract bool GetReward(out int coins);

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
