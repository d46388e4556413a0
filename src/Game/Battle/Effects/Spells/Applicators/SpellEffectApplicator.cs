namespace Hexbanner;

/// <summary>Puts an effect on the target.</summary>
public sealed partial class SpellEffectApplicator : SpellApplicatorBase
{
    public ActionEffect effect;

    /// <summary>Sets the effect's strength for the spell's level.</summary>
    public SpellEffectConfigurator? effectConfigurator;

    public override int order => 1;
}
