namespace Hexbanner;

/// <summary>Draws a random number of turns during which the AI doesn't use the creature's special actions.</summary>
public sealed class ConfigureAI : CreatureScript
{
    public int minSpecialDelay;
    public int maxSpecialDelay = 1;

    public override void Configure(CreatureStack stack)
    {
        base.Configure(stack);
        stack.specialsAIDelay = BattleScene.current!.random.Range(minSpecialDelay, maxSpecialDelay + 1);
    }
}
