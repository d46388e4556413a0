namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// Negative when <paramref name="a"/> acts before <paramref name="b"/>. For waiting stacks all keys are reversed. The
    /// subtractions may overflow, with the same result on all devices.
    /// </summary>
    public static int CompareCreatureInitiative(IBattleSceneActor a, IBattleSceneActor b)
    {
        if (a.type != b.type)
            return a.type == BattleSceneActorType.InstantCreature ? -1 : 1;
        if (a.isWaitingOrder != b.isWaitingOrder)
            return a.isWaitingOrder ? 1 : -1;
        var difference = b.initiative - a.initiative;
        if (difference == 0)
            difference = b.speedOrder - a.speedOrder;
        if (difference == 0)
            difference = a.powerOrder - b.powerOrder;
        if (difference == 0)
            difference = a.randomOrder - b.randomOrder;
        return a.isWaitingOrder ? -difference : difference;
    }

    /// <summary>Sorts all stacks for a new round.</summary>
    public void MakeInitiativeLine()
    {
        initiativeLine.Clear();
        foreach (var side in players)
            foreach (var stack in side.totalArmy)
            {
                if (stack.isDead)
                    continue;
                stack.ResetTurn();
                initiativeLine.Add(stack);
            }
        SortByInitiative(initiativeLine);
    }

    /// <summary>Removes stacks that can no longer act, and sorts the line again.</summary>
    public void UpdateInitiativeLine()
    {
        for (var i = initiativeLine.Count - 1; i >= 0; i--)
            if (initiativeLine[i].expired)
                initiativeLine.RemoveAt(i);
        SortByInitiative(initiativeLine);
    }

    // A bubble sort of our own: differences that overflow can contradict each other, and then another algorithm, such as that of
    // a later .NET version, would give another order. Between turns the line is nearly sorted, so it takes one or two passes.
    public static void SortByInitiative<T>(List<T> line) where T : IBattleSceneActor
    {
        for (var i = 0; i < line.Count - 1; i++)
        {
            var isSorted = true;
            for (var j = line.Count - 1; j > i; j--)
            {
                if (CompareCreatureInitiative(line[j], line[j - 1]) >= 0)
                    continue;
                (line[j], line[j - 1]) = (line[j - 1], line[j]);
                isSorted = false;
            }
            if (isSorted)
                return;
        }
    }

    /// <summary>Adds a new stack to the current round, if its turn hasn't passed. Phantoms are always added.</summary>
    public void PlaceInLine(IBattleSceneActor actor)
    {
        if (!actor.isPhantom && HasMissedTurn(actor))
            return;
        var place = initiativeLine.FindIndex(entry => CompareCreatureInitiative(entry, actor) > 0);
        initiativeLine.Insert(place < 0 ? initiativeLine.Count : place, actor);
    }

    private bool HasMissedTurn(IBattleSceneActor actor) =>
        initiativeLine.Count == 0
        || (initiativeLine[0] is CreatureStack first && first == currentStack
            && CompareCreatureInitiative(first, actor) > 0);
}
