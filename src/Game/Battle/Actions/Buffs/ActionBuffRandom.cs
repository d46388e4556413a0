namespace Hexbanner;

/// <summary>Hits a few of those who qualify.</summary>
public class ActionBuffRandom : ActionBuffMass
{
    public int maxTargets = 1;

    public override void GetTargets(List<FieldTile> list)
    {
        var stacks = BattleScene.current.aliveCreatures.FindAll(AppliesTo);
        BattleScene.SortByInitiative(stacks);
        DrawTargets(stacks, list);
    }

    /// <summary>Draws who is left out until few enough remain. They keep their order.</summary>
    protected void DrawTargets(List<CreatureStack> stacks, List<FieldTile> list)
    {
        while (stacks.Count > Math.Max(0, maxTargets))
            stacks.RemoveAt(BattleScene.current.random.Range(0, stacks.Count));
        foreach (var stack in stacks)
            list.Add(stack.tile);
    }
}
