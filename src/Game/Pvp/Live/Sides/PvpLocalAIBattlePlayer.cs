namespace Hexbanner;

/// <summary>The local side led by an AI, whose decisions are sent like those of a player.</summary>
public sealed class PvpLocalAIBattlePlayer : PvpLocalBattlePlayer
{
    public BattleStateBase aiState = AILogicState.instance;

    public override BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) =>
        requireAi ? base.GetDecisionState(scene, stack, requireAi) : aiState;
}
