/*
 * Starts the winner's spell animation and the cheers of its living stacks together, then holds the
 * calling routine for a fixed time.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    private const float CheerSeconds = 1.1f;

    /// <summary>Everybody sees who has won, before the result covers the field.</summary>
    private static IEnumerator Celebrate(BattlePlayerBase winner)
    {
        winner.CastSpellAnimation();
        // Sprite creatures and clips without a cheer animation are skipped.
        foreach (var stack in winner.aliveArmy)
            if (stack.creature is CreatureClip { cheerAnimation: not "" } creature)
                creature.SetAction(creature.cheerAnimation, creature.SetIdle, GlobalRandom.Range(26f, 36f));
        yield return new WaitSeconds(CheerSeconds);
    }
}
