namespace Hexbanner;

/// <summary>The side of this device, when nobody sits there. The others can't tell.</summary>
public sealed class PvpLocalAIBattlePlayer : PvpLocalBattlePlayer
{
    public BattleStateBase mind = AILogicState.instance;

    public override BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) =>
        requireAi ? base.GetDecisionState(scene, stack, requireAi) : mind;
}
