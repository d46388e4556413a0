namespace Hexbanner;

/// <summary>Lays a trap. The next cast takes it up again.</summary>
public sealed partial class SpellSpawnTrapApplicator : SpellApplicatorBase
{
    public Trap? trapPrototype;

    /// <summary>The damage of the trap.</summary>
    public SpellLevelDamageValue[] levels = [];
}
