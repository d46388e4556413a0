/*
 * Goes through the attacks of all creatures in the palette and collects those that miss their
 * purpose, so that one run names every culprit. The first test wants each attack to change hit
 * points or move its owner from at least one enemy position; the second compares the damage dealt
 * with the preview. Both rely on Prepare, which clears the field, places the enemy and then the
 * attacker, and brings the attack to a usable state.
 */
namespace Hexbanner.Tests;

/// <summary>The default attack of each creature in the game data, on a field where it has a target.</summary>
public class CreatureAttackTests : ActionTest
{
    /// <summary>
    /// The patterns also match derived classes. Other special actions, such as heals, are left out
    /// of both tests.
    /// </summary>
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
        // Place 0 stands for the default action and place n for special action n - 1, hence the <=
        // in the loop. Any stops at the first enemy tile that works.
        foreach (var kind in CreatureMetadata.EnsurePalette())
            for (var place = 0; place <= (kind.creature.specialActions?.Length ?? 0); place++)
                if (FindAttack(kind.creature, place) is { } attack
                    && !new[] { "2,1", "3,1", "0,1" }.Any(enemy => Hits(kind, place, enemy)))
                    idle.Add($"{kind.name}: {attack.className}");
        Assert.Empty(idle);
    }

    [Theory]
    [InlineData("2,1")]
    [InlineData("4,1")]
    public void EveryAttackDealsTheDamageThatThePlayerExpects(string enemy)
    {
        List<string> wrong = [];
        foreach (var kind in CreatureMetadata.EnsurePalette())
            for (var place = 0; place <= (kind.creature.specialActions?.Length ?? 0); place++)
                if (CompareWithPreview(kind, place, enemy) is { } difference)
                    wrong.Add(difference);
        Assert.Empty(wrong);
    }

    private string? CompareWithPreview(CreatureMetadata kind, int place, string enemy)
    {
        // Several hits are rounded separately.
        const int rounding = 3;
        // The victim has 5000 creatures because a stack that died would lose fewer hit points than
        // the preview promises.
        var attack = Prepare(kind, place, enemy, 5000);
        // The victim is there even if the attack is null, as Prepare places the enemy before it
        // looks for the attack. The attacker may be used only after the null check below.
        var (attacker, victim) = (attack?.owner, At(enemy).creature!);
        if (attack == null || attack.GetTargetType() != ActionTargetType.Enemy || !attack.IsAvailable()
            || !attack.CanTarget(victim.tile, false))
            return null;
        // Calculated before the use, while both stacks are still in the state that the preview
        // describes.
        var damage = CreatureStack.CalculateDamageDataWithEffects(
            victim, attacker, attacker!.count, attack, attack.GetDamageInput(victim.tile));
        var (min, max) = damage.hasDamage ? (AsDealt(damage.minValue), AsDealt(damage.maxValue)) : (0, 0);
        var before = victim.totalHitPoints;
        // No critical hits.
        scene.random = new FixedRandom(Enumerable.Repeat(0.99f, 99));
        Use(attack, enemy);
        var dealt = before - victim.totalHitPoints;
        return dealt >= min - rounding && dealt <= max + rounding
            ? null
            : $"{kind.name}: {attack.className} deals {dealt}, not {min} to {max}";

        // The preview doesn't yet contain the effects that alter a finished damage value, so they
        // are added here to make it comparable with the lost hit points.
        int AsDealt(Fix64 value) =>
            CreatureStack.ProcessDamageValueEffects((int)value, victim, attacker, attack, false, damage.type);
    }

    private static CreatureAction? FindAttack(Creature creature, int place)
    {
        // The caller keeps place within the special actions; only the default action is checked
        // for null.
        var action = place == 0 ? creature.defaultAction : creature.specialActions![place - 1];
        return action != null && IsAttack(action) ? action : null;
    }

    /// <summary>Whether the attack changes any hit points when the enemy is on this tile.</summary>
    private bool Hits(CreatureMetadata kind, int place, string enemy)
    {
        var attack = Prepare(kind, place, enemy, 100)!;
        if (!attack.IsAvailable())
            return false;
        // Only the first tile that can be targeted is tried. A loss appears in the text as " -"; a
        // jump may do no damage and is recognised by the owner having left 1,1.
        foreach (var tile in field)
            if (attack.CanTarget(tile, false))
                return Use(attack, Name(tile)).Contains(" -", StringComparison.Ordinal) || attack.owner!.tile != Tile(1, 1);
        return false;
    }

    /// <summary>Puts a creature with the attack on 1,1, and enemies on another tile. Null when it has no such attack.</summary>
    private CreatureAction? Prepare(CreatureMetadata kind, int place, string enemy, int enemies)
    {
        Clear();
        scene.InstantiateCreature(CreatureMetadata.Find("Peasant")!.creature, theirs, At(enemy), enemies, null, true, false);
        var stack = scene.InstantiateCreature(kind.creature, ours, Tile(1, 1), 10, null, true, false)!;
        scene.currentStack = stack;
        // Taken from the stack's own creature and not from the palette, because the callers need
        // the owner of the attack.
        if (FindAttack(stack.creature, place) is not { } attack)
            return null;
        for (var turn = 0; turn < 5; turn++)
            attack.NewTurn();
        // Comes last, when the stacks are in place and five turns have run down the cooldowns.
        attack.UpdateState();
        return attack;
    }
}
