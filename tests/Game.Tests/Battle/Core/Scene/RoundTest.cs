using System.Collections;

namespace Hexbanner.Tests;

/// <summary>
/// Two sides whose stacks execute the decisions that the test has queued, one per turn. A stack without one defends itself.
/// </summary>
public abstract class RoundTest : BattleTest
{
    private readonly Dictionary<CreatureStack, Queue<BattleDecision>> orders = [];

    /// <summary>The names of the stacks, in the order in which they decided.</summary>
    protected readonly List<string> turns = [];

    protected readonly BattlePlayerBase ours;
    protected readonly BattlePlayerBase theirs;

    protected RoundTest()
    {
        scene.defenseSpell = BattleArena.MakeDefenseSpell(scene.transform);
        var mind = new Obedient(this);
        scene.userPlayer = ours = Add("Ours", PlayerSide.Player, PlayerLocation.Left, mind);
        scene.cpuPlayer = theirs = Add("Theirs", PlayerSide.Enemy, PlayerLocation.Right, mind);
    }

    private BattleCpuPlayer Add(string name, PlayerSide role, PlayerLocation location, BattleStateBase mind)
    {
        var side = new GameObject(name).AddComponent<BattleCpuPlayer>(made => (made.side, made.location) = (role, location));
        side.Setup(null, mind);
        scene.players.Add(side);
        return side;
    }

    /// <summary>A stack whose creatures deal 1 damage each.</summary>
    protected CreatureStack Fighter(string name, int x, int y, BattlePlayerBase side, int initiative = 5)
    {
        var stack = Stack(x, y, side, set: creature =>
        {
            creature.attributes.initiative = initiative;
            creature.defaultAction = creature.gameObject.AddComponent<ActionMelee>(hit =>
                hit.damage = new ActionDamage { minValue = 1, maxValue = 1 });
        });
        stack.name = name;
        return stack;
    }

    protected void Order(CreatureStack stack, params BattleDecision[] decisions) => orders[stack] = new(decisions);

    /// <summary>Plays the first rounds, and stops before anything happens in the next one.</summary>
    protected void PlayRounds(int rounds = 1)
    {
        scene.scripts = [new GameObject("Stop").AddComponent<Stop>(made => made.lastRound = rounds)];
        scene.StartCoroutine(scene.Logic());
        Assert.True(HeadlessHost.RunUntil(() => scene.currentRound > rounds || scene.isOver));
    }

    private sealed class Stop : BattleSceneScript
    {
        public int lastRound;

        protected override IEnumerator? OnStartRound()
        {
            while (BattleScene.current.currentRound > lastRound)
                yield return null;
        }
    }

    private sealed class Obedient(RoundTest test) : BattleStateBase
    {
        public override IEnumerator Logic(bool newCreature)
        {
            test.turns.Add(scene.actingStack.name);
            var queue = test.orders.GetValueOrDefault(scene.actingStack);
            scene.SetDecision(queue is { Count: > 0 } ? queue.Dequeue() : BattleDecision.Defend);
            yield break;
        }
    }
}
