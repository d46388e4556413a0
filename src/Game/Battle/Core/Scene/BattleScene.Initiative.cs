namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// Negative when <paramref name="a"/> acts before <paramref name="b"/>. Among those who wait, every key counts
    /// the other way round. The differences may wrap around, and do so on all devices alike.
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

    /// <summary>The order of a new round.</summary>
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

    /// <summary>Drops who can't act any more and restores the order.</summary>
    public void UpdateInitiativeLine()
    {
        for (var i = initiativeLine.Count - 1; i >= 0; i--)
            if (initiativeLine[i].expired)
                initiativeLine.RemoveAt(i);
        SortByInitiative(initiativeLine);
    }

    // Wrapped differences can contradict each other, so the result depends on the way of sorting: a library's
    // sort would not do. The line is nearly in order between turns.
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

    /// <summary>Lets a newcomer act in the running round, if its turn hasn't passed. Phantoms always may.</summary>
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
