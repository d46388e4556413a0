/*
 * Tries the special abilities of the creatures on a small prepared field and lists those that
 * change nothing. CanUse rebuilds the stage for every attempt, takes the next usable target from
 * FindTarget and compares the Describe text from before and after the use. An ability passes at
 * the first difference and fails when its targets run out.
 */
namespace Hexbanner.Tests;

public class CreatureAbilityTests : ActionTest
{
    /// <summary>
    /// Each special ability of each creature is used on a field with friends, enemies, corpses and free tiles, and must have an
    /// effect.
    /// </summary>
    [Fact]
    public void EveryAbilityOfEveryCreatureCanBeUsed()
    {
        MakeInfernalPoint("3,3");
        // The query is lazy and runs inside string.Join, so the infernal point must exist by then.
        // An ability is listed only when both positions of the enemy fail.
        var useless =
            from kind in CreatureMetadata.EnsurePalette()
            from index in Enumerable.Range(0, kind.creature.specialActions?.Length ?? 0)
                // Shooters need their enemies far away, others near.
            where !CanUse(kind.creature, index, "3,1") && !CanUse(kind.creature, index, "1,2")
            select $"{kind.className} {kind.creature.specialActions![index]!.className}";
        var all = string.Join("\n", useless);
        Assert.True(all == "", all);
    }

    private bool CanUse(Creature kind, int index, string enemy)
    {
        // The loop needs no bound of its own: once choice reaches the number of usable tiles,
        // FindTarget returns null and the method returns false.
        for (var choice = 0; ; choice++)
        {
            Clear();
            var action = SetStage(kind, enemy).creature.specialActions![index]!;
            if (action is ActionDummy)
                return true;
            for (var turn = 0; turn < 9; turn++)
                action.NewTurn();
            action.UpdateState();
            if (!action.IsAvailable() || FindTarget(action, choice) is not { } target)
                return false;
            // Taken after FindTarget, which may already have moved the owner, so that the walk
            // alone doesn't count as an effect.
            var before = Describe();
            Use(action, Name(target));
            if (Describe() != before)
                return true;
        }
    }

    private CreatureStack SetStage(Creature kind, string enemy)
    {
        var owner = Summon(kind, ours, "0,1");
        Summon(Kind("Peasant"), ours, "0,0");
        Summon(Kind("Skeleton"), ours, "2,3");
        Summon(Kind("Wulf"), theirs, enemy);
        Summon(Kind("Peasant"), theirs, "3,2");
        Summon(Kind("Footman"), theirs, "1,1").Die(null, null, null, null, ActionDamageFlags.None);
        foreach (var stack in scene.aliveCreatures)
        {
            // An effect, two of ten creatures missing and a lost hit point give abilities that
            // dispel, revive or heal something to change.
            Enchant<InspirationEffect>(stack);
            stack.count -= 2;
            stack.hitPoints--;
        }
        return scene.currentStack = owner;
    }

    private static Creature Kind(string name) => CreatureMetadata.Find(name)!.creature;

    private CreatureStack Summon(Creature kind, BattlePlayerBase side, string tile) =>
        scene.InstantiateCreature(kind, side, At(tile), 10, null, false, false)!;

    /// <summary>A tile on which the ability can be used, after a walk if necessary.</summary>
    private FieldTile? FindTarget(CreatureAction action, int choice)
    {
        foreach (var tile in field)
        {
            // Only usable tiles lower the count, because || stops early: with choice 1 the first
            // usable tile is passed over and the second is returned.
            var mark = action.CheckTarget(tile, false);
            if (mark is ActionTargetCheckInfo.None or ActionTargetCheckInfo.Hint || choice-- > 0)
                continue;
            if (mark == ActionTargetCheckInfo.MoveAndAction && action.GetDistanceToAct(tile, out var from) > 0)
                from!.AttachStack(action.owner!);
            return tile;
        }
        return null;
    }

    private string Describe()
    {
        // Effects count only by number, so swapping one for another would not show here.
        var stacks =
            from stack in scene.totalCreatures
            select $"{Name(stack.tile)} {stack.player!.side} {(stack.isDead ? 0 : stack.totalHitPoints)} {stack.effects.Count}";
        var objects = 0;
        foreach (var tile in field)
            objects += tile.placeables.Count;
        return $"{string.Join(' ', stacks)} {objects} {scene.initiativeLine.Count}";
    }
}
