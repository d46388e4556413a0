namespace Hexbanner;

/// <summary>What a player is about to choose: an action whose target is still unknown.</summary>
public struct BattlePlayerDecision(BattleDecisionType type, ActionBase? action)
{
    public BattleDecisionType type = type;
    public ActionBase? action = action;
    public FieldTile? target;
    public bool cancel;
}
