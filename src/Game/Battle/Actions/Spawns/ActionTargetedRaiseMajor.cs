namespace Hexbanner;

/// <summary>Revives a body as the creature that it was.</summary>
public sealed class ActionTargetedRaiseMajor : ActionTargetedSpawnBase
{
    // The leadership that one creature of the owner can revive.
    public int defaultSpawnLeadership = 70;

    /// <summary>The same for wolves.</summary>
    public int specialSpawnLeadership = 140;

    public override void OnSuccess(FieldTile target) => ReplaceCorpse(target);

    public override int GetCount(FieldTile? target)
    {
        if (owner == null || target?.GetTopDeadCreature() is not { } body)
            return 0;
        var leadership = body.IsInGroup("wulfs") ? specialSpawnLeadership : defaultSpawnLeadership;
        return Math.Min(body.startCount, Math.Max(1, Summons.CountFor(owner.count * leadership, body.creature)));
    }

    /// <summary>The creature with its original values, without changes from the battle.</summary>
    public override Creature? GetCreature(FieldTile? target) =>
        target?.GetTopDeadCreature() is { } body
            ? CreatureMetadata.Find(body.creature.metadata.className)?.creature
            : null;
}
