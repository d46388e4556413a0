namespace Hexbanner;

/// <summary>What a person is about to choose: an action whose target isn't known yet.</summary>
public struct BattlePlayerDecision(BattleDecisionType type, ActionBase? action)
{
    public BattleDecisionType type = type;
    public ActionBase? action = action;
    public FieldTile? target;
    public bool cancel;
}
