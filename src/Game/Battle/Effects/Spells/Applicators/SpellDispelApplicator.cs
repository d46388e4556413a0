namespace Hexbanner;

/// <summary>Takes away what others have cast on the target.</summary>
public sealed partial class SpellDispelApplicator : SpellApplicatorBase
{
    public override int order => -1;
}
