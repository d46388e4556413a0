namespace Hexbanner;

/// <summary>Affects one random stack, and also the first other stack of creature level 1.</summary>
public sealed class ActionBuffRandomWulfLeader : ActionBuffRandom
{
    // Constants that the description of the ability shows.
    public int minTargets => 1;
    public new int maxTargets => 2;

    public override bool AppliesTo(CreatureStack stack) => base.AppliesTo(stack) && !IsImmune(stack);

    private bool IsImmune(CreatureStack stack) => effects is [{ effect: { } builder }, ..] && stack.Refuses(builder);

    public override void GetTargets(List<FieldTile> list)
    {
        var stacks = BattleScene.current.aliveCreatures.FindAll(AppliesTo);
        if (stacks.Count == 0)
            return;
        var random = BattleScene.current.random;
        var first = stacks[random.Range(0, stacks.Count)];
        list.Add(first.tile);
        if (stacks.Find(stack => stack != first && stack.creature.metadata.level == 1) is not { } companion)
            return;
        // There is only one candidate, but the sequence of the battle's random numbers has to stay the same.
        random.Range(0, 1);
        list.Add(companion.tile);
    }
}
