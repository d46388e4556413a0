/*
 * Creates a stack for the owner's player on the target tile or a free neighbour, then fades it in.
 * Availability and Apply both rely on GetCount, which is worked out anew at each call. The sound
 * is requested on creation and released on destruction, so the two overrides must stay paired.
 */
namespace Hexbanner;

/// <summary>Summons a stack beside the owner.</summary>
public sealed class ActionSpawn : LegacyCreatureAction
{
    // The rules for the number of summoned creatures; the first one that yields any applies.
    public int spawnCountPercent;
    public int spawnLeadershipPercent;
    public int spawnLeadership;
    public int spawnCount;

    public Creature? creature;
    public bool markSummoned = true;
    public string summonAnimation = "";
    public string summonSound = "";

    private QvSound? _summonSound;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _summonSound = QvSoundManager.current.RequestSound(summonSound);
    }

    protected override void WhenDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_summonSound);
        base.WhenDestroyed();
    }

    public override bool IsAvailable() => base.IsAvailable() && GetCount() > 0;

    /// <summary>
    /// With an owner, a positive spawnCountPercent rules out spawnLeadershipPercent even if it
    /// yields 0: 50 percent of a starting stack of 1 rounds down to 0, and spawnLeadership is tried
    /// next, then spawnCount.
    /// </summary>
    public int GetCount() =>
        Summons.Count(owner, creature, spawnCountPercent, spawnLeadershipPercent, spawnLeadership, spawnCount);

    public override void Apply(FieldTile? target)
    {
        var count = GetCount();
        if (count < 1 || Summons.FindPlace(targetTile, creature) is not { } place)
            return;
        var stack = BattleScene.current.InstantiateCreature(creature, player, place, count, null, false, false);
        if (stack == null)
            return;
        stack.isSummoned = markSummoned;
        if (owner != null)
            stack.creature.Look(owner.creature.isLookingLeft);
        RunAlong(Summons.Appear(stack, animationSequence, summonAnimation, _summonSound));
    }
}
