/*
 * Looks at the top body on a tile first and leaves the rest to the inherited check. The creature
 * tested for room is the configured one or the owner's, not the body.
 */
namespace Hexbanner;

/// <summary>Bodies, except of excluded creatures.</summary>
public sealed class ActionTargetingRaiseCreature : ActionTargetingPlaceCreature
{
    /// <summary>Prefixes of the class names that are excluded.</summary>
    public string[]? ignorePrefixes;

    protected override FieldTileAccent? targetAccent => FieldTileAccent.Neutral;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        target.GetTopDeadCreature() is { } body && !IsIgnored(body.creature.metadata.className)
            ? base.CheckTarget(target)
            : ActionTargetCheckInfo.None;

    /// <summary>
    /// Case counts: the prefix "Bone" excludes "BoneDragon" but not "boneDragon". Without prefixes
    /// nothing is excluded.
    /// </summary>
    private bool IsIgnored(string className) =>
        Array.Exists(ignorePrefixes ?? [], prefix => className.StartsWith(prefix, StringComparison.Ordinal));
}
