namespace Hexbanner;

/// <summary>Reaches a random stack, and the first of the weakest creatures with it.</summary>
public sealed class ActionBuffRandomWulfLeader : ActionBuffRandom
{
    // Fixed numbers, for the text of the ability.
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
        // There is only one to choose from, but the draw has its place in the battle's random numbers.
        random.Range(0, 1);
        list.Add(companion.tile);
    }
}
