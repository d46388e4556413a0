/*
 * Writes the state of the battle into a JSON object that the caller supplies: round, initiative
 * order, acting side and stack, and the living army of each side. FillStateLog drives it, and Rows
 * turns each sequence into an array by way of one of the Describe methods. Sides and stacks are
 * sorted first, so that the rows don't depend on the order in which they are stored. Several keys
 * are left out in the usual case, so a missing key carries meaning too.
 */
namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>A snapshot of the battle that two devices compare.</summary>
    public void FillStateLog(JObject json)
    {
        json["round"] = currentRound;
        // Expired actors are skipped; the others keep the order of the initiative line.
        json["initiative"] = Rows(initiativeLine.Where(actor => !actor.expired), DescribeActor);
        json["player"] = currentPlayer != null ? currentPlayer.location.ToString() : null;
        json["stack"] = currentStack != null ? DescribeCurrentStack(currentStack) : null;
        json["players"] = Rows(players.OrderBy(side => side.location), DescribeSide);
    }

    private static JArray Rows<T>(IEnumerable<T> values, Func<T, JObject> describe)
    {
        var rows = new JArray();
        foreach (var value in values)
            rows.Add(describe(value));
        return rows;
    }

    private static JObject DescribeActor(IBattleSceneActor actor)
    {
        var row = new JObject { ["n"] = actor.name, ["p"] = actor.startPlayer!.location.ToString() };
        // Written only while another side than the original one controls the actor.
        if (actor.player != actor.startPlayer)
            row["cp"] = actor.player!.location.ToString();
        row["i"] = actor.initiative;
        row["so"] = actor.speedOrder;
        row["po"] = actor.powerOrder;
        row["ro"] = actor.randomOrder;
        if (actor.isWaitingOrder)
            row["wo"] = 1;
        if (actor.type != BattleSceneActorType.Creature)
            row["t"] = (int)actor.type;
        return row;
    }

    private JObject DescribeCurrentStack(CreatureStack stack)
    {
        var row = new JObject { ["n"] = stack.creature.metadata.className };
        // Both sides are compared with the acting side, not with each other: a stack of side A
        // that B controls during B's turn gets p = A and no cp.
        if (stack.startPlayer != currentPlayer)
            row["p"] = stack.startPlayer!.location.ToString();
        if (stack.player != currentPlayer)
            row["cp"] = stack.player!.location.ToString();
        row["c"] = stack.count;
        row["thp"] = stack.totalHitPoints;
        return row;
    }

    private static JObject DescribeSide(BattlePlayerBase side) => new()
    {
        ["p"] = side.location.ToString(),
        ["mana"] = side.runes,
        ["army"] = Rows(InLogOrder(side.aliveArmy), DescribeStack),
    };

    private static CreatureStack[] InLogOrder(List<CreatureStack> army)
    {
        // Sorts a copy, so that the list of the side keeps its order.
        var stacks = army.ToArray();
        QvUtilities.BubbleSort(stacks, CompareForLog);
        return stacks;
    }

    /// <summary>By army slot; stacks without one come last.</summary>
    private static int CompareForLog(CreatureStack a, CreatureStack b)
    {
        // A missing slot counts as int.MaxValue: slots 2, none and 0 become 0, 2, none. Equal
        // slots, or two missing ones, are decided by initiative.
        var order = (a.originalIndex ?? int.MaxValue).CompareTo(b.originalIndex ?? int.MaxValue);
        return order != 0 ? order : CompareCreatureInitiative(a, b);
    }

    private static JObject DescribeStack(CreatureStack stack)
    {
        var row = new JObject
        {
            ["n"] = stack.creature.metadata.className,
            ["x"] = stack.tile.tileX,
            ["y"] = stack.tile.tileY,
        };
        if (stack.player != stack.startPlayer)
            row["cp"] = stack.player!.location.ToString();
        row["c"] = stack.count;
        row["sc"] = stack.startCount;
        row["hp"] = stack.hitPoints;
        row["thp"] = stack.totalHitPoints;
        return row;
    }
}
