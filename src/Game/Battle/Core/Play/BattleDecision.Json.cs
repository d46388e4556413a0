namespace Hexbanner;

public partial struct BattleDecision
{
    public static BattleDecision ReadJson(JObject json) => throw new NotImplementedException();

    /// <summary>True when the decision has more to tell than its type.</summary>
    public readonly bool WriteJson(JObject json) => throw new NotImplementedException();
}
