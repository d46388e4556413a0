namespace Hexbanner.Tests;

/// <summary>The default attack of each creature in the game data, on a field where it has a target.</summary>
public class CreatureAttackTests : ActionTest
{
    private static bool IsAttack(CreatureAction action) => action
        is ActionMelee or ActionRanged or ActionWave or ActionWaveSplash or ActionArea or ActionLightningBolt
        or ActionTeleportBase;

    [Fact]
    public void EveryAttackDealsDamageAndEveryJumpLands()
    {
        // Infernals leap between places of the arena.
        var points = new GameObject("Points");
        var landing = Tile(3, 1).transform.position;
        points.AddComponent<InfernalPointsSet>(made => made.locations = [new(landing.X, landing.Y)]);
        points.AddComponent<InfernalPoints>();

        List<string> idle = [];
        foreach (var kind in CreatureMetadata.EnsurePalette())
            for (var place = 0; place <= (kind.creature.specialActions?.Length ?? 0); place++)
                if (FindAttack(kind.creature, place) is { } attack
                    && !new[] { "2,1", "3,1", "0,1" }.Any(enemy => Hits(kind, place, enemy)))
                    idle.Add($"{kind.name}: {attack.className}");
        Assert.Empty(idle);
    }

    private static CreatureAction? FindAttack(Creature creature, int place)
    {
        var action = place == 0 ? creature.defaultAction : creature.specialActions![place - 1];
        return action != null && IsAttack(action) ? action : null;
    }

    /// <summary>Whether the attack changes any hit points when the enemy is on this tile.</summary>
    private bool Hits(CreatureMetadata kind, int place, string enemy)
    {
        Clear();
        scene.InstantiateCreature(CreatureMetadata.Find("Peasant")!.creature, theirs, At(enemy), 100, null, true, false);
        var stack = scene.InstantiateCreature(kind.creature, ours, Tile(1, 1), 10, null, true, false)!;
        scene.currentStack = stack;
        var attack = FindAttack(stack.creature, place)!;
        for (var turn = 0; turn < 5; turn++)
            attack.NewTurn();
        attack.UpdateState();
        if (!attack.IsAvailable())
            return false;
        foreach (var tile in field)
            if (attack.CanTarget(tile, false))
                return Use(attack, Name(tile)).Contains(" -", StringComparison.Ordinal) || stack.tile != Tile(1, 1);
        return false;
    }
}
