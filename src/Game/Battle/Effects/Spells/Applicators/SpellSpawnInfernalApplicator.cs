namespace Hexbanner;

/// <summary>Summons a stack of a fixed kind.</summary>
public sealed class SpellSpawnInfernalApplicator : SpellSummonApplicatorBase
{
    public Creature creature;

    /// <summary>It doesn't act in the round of its coming.</summary>
    public bool summonSkipTurn;

    public int GetCount() => CountFor(_leadership, creature);

    public override void Apply(FieldTile? tile)
    {
        if (FindFree(tile) is not { } place)
            return;
        KillLast();
        var stack = BattleScene.current.InstantiateCreature(
            creature, spell.player, place, GetCount(), null, summonSkipTurn, false);
        if (stack != null)
            Present(stack, stack.creature.opaque, 1);
    }

    /// <summary>The tile, or the first free one around it.</summary>
    private FieldTile? FindFree(FieldTile? tile)
    {
        if (tile == null || tile.IsFreeForCreature(creature))
            return tile;
        foreach (var neighbour in tile)
            if (neighbour.IsFreeForCreature(creature))
                return neighbour;
        return null;
    }
}
