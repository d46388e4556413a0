namespace Hexbanner;

/// <summary>Puts an effect on the target, unless the creature's level is too high for the spell.</summary>
public sealed class SpellEffectLevelApplicator : SpellEffectApplicator
{
    /// <summary>The highest creature level that is affected, for each level of the spell.</summary>
    public int[] maxLevels = [];

    private int _maxLvl;

    public override void Configure(int level, BattlePlayerBase player)
    {
        base.Configure(level, player);
        _maxLvl = maxLevels.AtLevel(level);
    }

    protected override bool Reaches(CreatureStack stack) => stack.creature.metadata.level <= _maxLvl;

    /// <summary>The spell is never refused for a target: it may simply have no effect.</summary>
    public override ActionFilterTargetReason CanAffect(FieldTile? tile) => ActionFilterTargetReason.None;
}
