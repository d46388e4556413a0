namespace Hexbanner;

/// <summary>Carries the stack whose turn it is to the target.</summary>
public sealed partial class SpellTeleportCurrentApplicator : SpellApplicatorBase;
