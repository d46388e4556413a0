/*
 * Scripts the first battle as one sequence of steps in four parts: walking, striking, shooting and
 * ending a turn. Enemy moves are commanded, so that the stacks stand where the hints expect them,
 * while the player's turns alternate between texts to read and an arrow that stays until the
 * awaited decision. The parts share the creatures that the scene builder places, and check for
 * dead stacks before they point at them.
 */
using static Hexbanner.BattleTutorial;
using static Hexbanner.BattleTutorialDecisionPhase;

namespace Hexbanner;

/// <summary>The first battle of a new player. Teaches moving and attacking with peasants, then shooting with archers.</summary>
public sealed partial class StartTutorial : BattleTutorialLogic
{
    public const string EventName = "start_tutorial";

    // These tiles are at the end of the enemies' movement range, so that their turns end there.
    private static readonly IntVector2 ghostGoal = new(4, 3), skeletonGoal = new(6, 4);
    /// <summary>
    /// Next to ghostGoal (4, 3) in the same row, so the peasants end their walk beside the ghosts
    /// and can strike in the following part.
    /// </summary>
    private static readonly IntVector2 peasantGoal = new(3, 3);

    /// <summary>
    /// Assigned when the scene is built. The steps read the stack of each creature only when they
    /// run, so they see its current tile and count.
    /// </summary>
    public Creature peasant, peasant2, archer, ghost, skeletonClose, skeletonFar;

    /// <summary>
    /// Iterators run lazily: the checks at the start of a part happen only when the part before it
    /// has ended. A yield break skips the rest of its own part, and the next one still follows.
    /// </summary>
    public override IEnumerable<BattleTutorialState?> Logic() => Walk().Concat(Strike()).Concat(Shoot()).Concat(Rest());

    private IEnumerable<BattleTutorialState?> Walk()
    {
        PlatformExtrasManager.LogStartTutorial(EventName);
        yield return SkipUntil(ghost.stack);
        yield return Command(BattleDecision.Move(ghostGoal));
        yield return Command(BattleDecision.EndTurn);
        yield return SkipUntil(peasant.stack, SelectStart);
        yield return Read(ShowText(peasant.stack.tile, GetMessage("Tutorial.Basics.1", peasant.stack.count), down: false));
        yield return Read(ShowText(peasant.stack.tile, GetMessage("Tutorial.Basics.2"), down: false));
        var goal = scene.field.GetTileAtIndex(peasantGoal)!;
        yield return Read(ShowText(goal, GetMessage("Tutorial.Basics.3"), down: false));
        var arrow = Point(goal, GetMessage("Tutorial.Basics.4"));
        yield return WaitForUser(BattleDecisionType.Move, goal, true);
        arrow.Close();
    }

    private IEnumerable<BattleTutorialState?> Strike()
    {
        yield return SkipUntil(peasant.stack, SelectStart);
        yield return Read(ShowText(ghost.stack.tile, GetMessage("Tutorial.Basics.5"), down: false));
        var arrow = Point(ghost.stack.tile, GetMessage("Tutorial.Basics.6"));
        yield return WaitForUser(BattleDecisionType.DefaultAction, ghost.stack.tile, true);
        arrow.Close();
        // Wait until the attack has been carried out: the ghosts may be dead then.
        yield return SkipUntil(peasant.stack, BattleTutorialPhase.TurnEnd);
        // The next hints need both stacks: one to act, the other to be pointed at.
        if (ghost.stack.isDead || peasant2.stack.isDead)
            yield break;
        yield return SkipUntil(peasant2.stack, SelectStart);
        yield return Read(ShowText(ghost.stack.tile, GetMessage("Tutorial.Basics.7"), down: false));
        // From here on the player can act freely.
        arrow = Point(ghost.stack.tile, GetMessage("Tutorial.Basics.8"));
        // Unlike WaitForUser above, this names no action or tile, so the arrow closes after
        // whatever the player decides for this stack.
        yield return WaitUntil(peasant2.stack, SelectEnd);
        arrow.Close();
    }

    private IEnumerable<BattleTutorialState?> Shoot()
    {
        // The part moves one skeleton stack, points at both and lets the archers shoot, so it is
        // left out if one of the three is gone.
        if (archer.stack.isDead || skeletonClose.stack.isDead || skeletonFar.stack.isDead)
            yield break;
        yield return SkipUntil(skeletonClose.stack);
        yield return Command(BattleDecision.Move(skeletonGoal));
        yield return Command(BattleDecision.EndTurn);
        yield return SkipUntil(archer.stack, SelectStart);
        yield return Read(ShowText(archer.stack.tile, GetMessage("Tutorial.Ranged.1", archer.stack.count)));
        yield return Read(ShowText(skeletonFar.stack.tile, GetMessage("Tutorial.Ranged.2"), right: true));
        // Read only after the commanded move, so that the hints and the expected shot refer to the
        // new tile.
        var near = skeletonClose.stack.tile;
        yield return Read(scene.ShowTutorialMessageCenter(near, GetMessage("Tutorial.Ranged.3"), false));
        yield return Read(scene.ShowTutorialMessageCenter(near, GetMessage("Tutorial.Ranged.4"), false));
        var arrow = Point(near, GetMessage("Tutorial.Ranged.5"), right: true);
        yield return WaitForUser(BattleDecisionType.DefaultAction, near, true);
        arrow.Close();
    }

    /// <summary>Explains how to end a turn, which a stack with steps left needs.</summary>
    private IEnumerable<BattleTutorialState?> Rest()
    {
        // The wait can also end because the stack has died, hence the check before the last hint.
        yield return WaitUntil(peasant.stack, SelectStart);
        if (!peasant.stack.isDead)
            yield return Read(ShowText(scene.hud.defenseButton, GetMessage("Tutorial.Basics.9")));
    }
}
