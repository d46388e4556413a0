namespace Hexbanner;

/// <summary>Affects a random selection of the valid targets.</summary>
public class ActionBuffRandom : ActionBuffMass
{
    public int maxTargets = 1;

    protected override int limit => maxTargets;

    public override void GetTargets(List<FieldTile> list)
    {
        var stacks = BattleScene.current.aliveCreatures.FindAll(AppliesTo);
        BattleScene.SortByInitiative(stacks);
        PickTargets(stacks, list);
    }

    /// <summary>Removes random stacks until few enough remain. The rest keep their order.</summary>
    protected void PickTargets(List<CreatureStack> stacks, List<FieldTile> list)
    {
        while (stacks.Count > Math.Max(0, maxTargets))
            stacks.RemoveAt(BattleScene.current.random.Range(0, stacks.Count));
        foreach (var stack in stacks)
            list.Add(stack.tile);
    }
}
