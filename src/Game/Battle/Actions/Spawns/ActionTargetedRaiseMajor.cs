namespace Hexbanner;

/// <summary>Raises a body as what it was.</summary>
public sealed class ActionTargetedRaiseMajor : ActionTargetedSpawnBase
{
    // What one summoner can raise.
    public int defaultSpawnLeadership = 70;

    /// <summary>For wolves.</summary>
    public int specialSpawnLeadership = 140;

    public override void OnSuccess(FieldTile target) => TakePlaceOfBody(target);

    public override int GetCount(FieldTile? target)
    {
        if (owner == null || target?.GetTopDeadCreature() is not { } body)
            return 0;
        var leadership = body.IsInGroup("wulfs") ? specialSpawnLeadership : defaultSpawnLeadership;
        return Math.Min(body.startCount, Math.Max(1, Summons.CountFor(owner.count * leadership, body.creature)));
    }

    /// <summary>The creature as it comes, without what the battle made of it.</summary>
    public override Creature? GetCreature(FieldTile? target) =>
        target?.GetTopDeadCreature() is { } body
            ? CreatureMetadata.Find(body.creature.metadata.className)?.creature
            : null;
}
