/*
 * Starts the winner's spell animation and the cheers of its living stacks together, then holds the
 * calling sequence for a fixed time, whether or not those animations have ended.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    private const float CheerSeconds = 1.1f;

    /// <summary>Plays the cheering of the winners before the result popup opens.</summary>
    private static IEnumerator Celebrate(BattlePlayerBase winner)
    {
        winner.CastSpellAnimation();
        foreach (var stack in winner.aliveArmy)
            if (stack.creature is CreatureClip { cheerAnimation: not "" } creature)
                creature.SetAction(creature.cheerAnimation, creature.SetIdle, GlobalRandom.Range(26f, 36f));
        yield return new WaitSeconds(CheerSeconds);
    }
}
