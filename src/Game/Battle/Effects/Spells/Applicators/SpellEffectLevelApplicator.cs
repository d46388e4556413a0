namespace Hexbanner;

/// <summary>Puts an effect on the target, unless the creature is above the spell's reach.</summary>
public sealed partial class SpellEffectLevelApplicator : SpellApplicatorBase
{
    public ActionEffect effect;

    /// <summary>Sets the effect's strength for the spell's level.</summary>
    public SpellEffectConfigurator? effectConfigurator;

    /// <summary>For each level of the spell the highest creature that it reaches.</summary>
    public int[] maxLevels = [];

    public override int order => 1;
}
