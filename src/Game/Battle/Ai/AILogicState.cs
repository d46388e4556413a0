using System.Collections;

namespace Hexbanner;

/// <summary>Decides for the computer.</summary>
public partial class AILogicState : BattleStateBase
{
    public static readonly AILogicState instance = new();

    /// <summary>Grows when a plan has become worthless, so that the next decision is planned anew.</summary>
    public static int reset;

    public override IEnumerator Logic(bool newCreature)
    {
        scene.SetDecision(BattleDecision.Defend);
        yield break;
    }
}
