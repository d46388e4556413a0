namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The value counts once for each creature of the healer, if there is one.</summary>
    public void TakeHealing(
        CreatureStack? healer, ActionBase? action, int value, CreatureStackHealing mode,
        AnimationSequence? animationSequence) => throw new NotImplementedException();

    /// <summary>What a healing would restore.</summary>
    public int CalculateHealingValue(CreatureStack? healer, ActionBase? action, HealingInput input) =>
        throw new NotImplementedException();
}
