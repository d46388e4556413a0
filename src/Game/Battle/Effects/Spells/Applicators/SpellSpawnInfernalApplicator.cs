namespace Hexbanner;

/// <summary>Summons a stack of a fixed kind.</summary>
public sealed class SpellSpawnInfernalApplicator : SpellSummonApplicatorBase
{
    public Creature creature;

    /// <summary>It doesn't act in the round of its coming.</summary>
    public bool summonSkipTurn;

    public int GetCount() => Math.Max(1, Summons.CountFor(_leadership, creature));

    public override void Apply(FieldTile? tile)
    {
        if (Summons.FindPlace(tile, creature) is not { } place)
            return;
        KillLast();
        var stack = BattleScene.current.InstantiateCreature(
            creature, spell.player, place, GetCount(), null, summonSkipTurn, false);
        if (stack != null)
            Present(stack, stack.creature.opaque, 1);
    }
}
