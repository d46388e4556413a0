namespace Hexbanner;

/// <summary>Bodies, but for some kinds.</summary>
public sealed class ActionTargetingRaiseCreature : ActionTargetingPlaceCreature
{
    /// <summary>Beginnings of class names that can't be raised.</summary>
    public string[]? ignorePrefixes;

    protected override FieldTileAccent? targetAccent => FieldTileAccent.Neutral;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        target.GetTopDeadCreature() is { } body && !IsIgnored(body.creature.metadata.className)
            ? base.CheckTarget(target)
            : ActionTargetCheckInfo.None;

    private bool IsIgnored(string className) =>
        Array.Exists(ignorePrefixes ?? [], prefix => className.StartsWith(prefix, StringComparison.Ordinal));
}
