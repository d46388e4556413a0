/*
 * Lets Whim play battles of drawn armies by random but legal decisions, then repeats each from its
 * record and expects the same record again. Start derives both armies from the seed, so the battle
 * and its replay differ just in who decides and in how the frames pass.
 */
using System.Collections;

namespace Hexbanner.Tests;

/// <summary>Battles of any creatures, in which everybody does whatever comes to mind.</summary>
public class WildBattleTests : GameTest
{
    /// <summary>Uses any special ability on any target; else strikes, walks or defends itself.</summary>
    private sealed class Whim(int seed) : BattleStateBase
    {
        /// <summary>
        /// Seeded, so that a failing battle can be repeated with the same choices.
        /// </summary>
        private readonly Random random = new(seed);
        private readonly List<BattleDecision> choices = [];

        public override IEnumerator Logic(bool newCreature)
        {
            choices.Clear();
            var creature = scene.actingStack.creature;
            // Without special actions the length is null, the comparison is false and the loop
            // ends at once. The lambda captures the loop variable itself, which is fine because
            // AddUses calls it before the next increment.
            for (var i = 0; i < creature.specialActions?.Length; i++)
                AddUses(creature.specialActions[i], tile => BattleDecision.SpecialAction(i, tile));
            // The choices come in ranks: the default action counts if no special one is possible,
            // and a move if neither is. If nothing is left, the stack defends itself.
            if (choices.Count == 0)
                AddUses(creature.defaultAction, BattleDecision.DefaultAction);
            if (choices.Count == 0)
                foreach (var tile in scene.field)
                    AddIfPossible(BattleDecision.Move(tile.index));
            scene.SetDecision(choices.Count > 0 ? choices[random.Next(choices.Count)] : BattleDecision.Defend);
            yield break;
        }

        private void AddUses(CreatureAction? action, Func<IntVector2, BattleDecision> decide)
        {
            if (action == null)
                return;
            action.UpdateState();
            foreach (var tile in scene.field)
                AddIfPossible(decide(tile.index));
        }

        private void AddIfPossible(BattleDecision decision)
        {
            if (decision.IsPossible(scene))
                choices.Add(decision);
        }
    }

    private static SimulatedBattle Start(int seed, BattleStateBase mind, float? seenFrame = null)
    {
        // The left army is drawn before the right one from the same generator. Changing the order
        // or number of draws changes the battle of each seed.
        var random = new BattleRandom(seed);
        return new SimulatedBattle(seed, BattleArmy.Draw(random, 400), BattleArmy.Draw(random, 400), mind, seenFrame);
    }

    /// <summary>With creatures that walk, strike and fall, at the usual speed and at the highest.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3.8f)]
    public void RandomBattlesHaveTheSameOutcomeWithRendering(float speed)
    {
        for (var seed = 101; seed <= 108; seed++)
        {
            World.Reset();
            var battle = Start(seed, new Whim(seed));
            battle.Run();
            // The frame lasts a multiple of the normal step, so at 3.8 one frame has to cover
            // several steps without changing a decision.
            var seen = Start(seed, new BattleReplay(battle.record), speed * Time.Step);
            seen.scene.hideWinPopup = true;
            seen.Run();
            // The seed stands on both sides so that a failure message names the battle.
            Assert.Equal((seed, -1), (seed, battle.record.FindDifference(seen.record)));
        }
    }

    /// <summary>A replay asks no creature what it could do, and every fifth one is played frame by frame.</summary>
    [Fact]
    public void QueriesAndFrameRateDoNotChangeRandomBattles()
    {
        for (var seed = 1; seed <= 60; seed++)
        {
            var battle = Start(seed, new Whim(seed));
            Assert.NotEqual(SimulationEnd.Undecided, battle.Run());
            var replay = Start(seed, new BattleReplay(battle.record));
            if (seed % 5 == 0)
                Assert.True(HeadlessHost.RunUntil(() => replay.scene.isOver, 1_000_000));
            else
                replay.Run();
            Assert.Equal((seed, -1), (seed, battle.record.FindDifference(replay.record)));
        }
    }
}
