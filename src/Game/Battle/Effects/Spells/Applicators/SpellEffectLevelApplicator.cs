namespace Hexbanner;

/// <summary>Puts an effect on the target, unless the creature is above the spell's reach.</summary>
public sealed class SpellEffectLevelApplicator : SpellEffectApplicator
{
    /// <summary>For each level of the spell the highest creature that it reaches.</summary>
    public int[] maxLevels = [];

    private int _maxLvl;

    public override void Configure(int level, BattlePlayerBase player)
    {
        base.Configure(level, player);
        _maxLvl = maxLevels.AtLevel(level);
    }

    protected override bool Reaches(CreatureStack stack) => stack.creature.metadata.level <= _maxLvl;

    /// <summary>Such a spell is never refused beforehand: it may simply do nothing.</summary>
    public override ActionFilterTargetReason CanAffect(FieldTile? tile) => ActionFilterTargetReason.None;
}
