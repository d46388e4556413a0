namespace Hexbanner;

/// <summary>Summons a stack of a certain creature.</summary>
public sealed class SpellSpawnInfernalApplicator : SpellSummonApplicatorBase
{
    public Creature creature;

    /// <summary>The stack doesn't act in the current round.</summary>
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
