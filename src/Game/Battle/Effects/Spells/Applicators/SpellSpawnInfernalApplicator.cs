namespace Hexbanner;

/// <summary>Summons a stack. The next cast replaces it.</summary>
public sealed partial class SpellSpawnInfernalApplicator : SpellApplicatorBase
{
    public Creature? creature;

    /// <summary>The leadership of what comes.</summary>
    public SpellLevelDamageValue[] levels = [];

    public bool markSummoned = true;

    /// <summary>It doesn't act in the round of its coming.</summary>
    public bool summonSkipTurn;
}
