namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The action with which the stack may strike back, or null.</summary>
    public CreatureAction? CheckRetaliate(CreatureStack? retaliationTarget, bool checkProximity, bool checkConsumed) =>
        throw new NotImplementedException();

    /// <summary>Grants and counts a retaliation: the action to run, or null.</summary>
    public CreatureAction? Retaliate(CreatureStack retaliationTarget, bool checkConsumed) =>
        throw new NotImplementedException();
}
