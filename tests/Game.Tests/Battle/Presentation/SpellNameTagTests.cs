/*
 * Checks that a spell of the enemy side shows a SpellNameTag and that a trap shows none. Caster
 * decides for both sides in place of the usual AI and raises hasCast, which tells the test when to
 * start looking for the tag.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class SpellSignTests : GameTest
{
    /// <summary>The opponent casts a spell at any possible target; all other stacks defend themselves.</summary>
    private sealed class Caster(string spell) : BattleStateBase
    {
        public bool hasCast { get; private set; }

        public override IEnumerator Logic(bool newCreature)
        {
            var decision = BattleDecision.Defend;
            if (scene.actingSide.side == PlayerSide.Enemy && !hasCast)
            {
                var cast = scene.actingSide.FindSpell(spell)!;
                cast.UpdateState();
                // Each legal tile replaces the one before, so the last one in field order becomes
                // the target. Without any, the stack defends itself, yet hasCast is set all the
                // same.
                foreach (var tile in scene.field)
                    if (cast.CanTarget(tile, false))
                        decision = BattleDecision.SpellAction(spell, tile.index);
                hasCast = true;
            }
            scene.SetDecision(decision);
            yield break;
        }
    }

    [Theory]
    [InlineData("Ice.Shard", true)]
    [InlineData("Ice.Trap", false)]
    public void TheOpponentsSpellIsAnnouncedExceptForTraps(string spell, bool isTold)
    {
        var mind = new Caster(spell);
        BattleConfiguration.Await(new ArmyBattleConfiguration(
            1, BattleArmy.Parse("Footman:30"), BattleArmy.Parse("Orcs@30,Zombie:30"))
        { mind = mind });
        Scenes.Load("battle");
        Assert.True(HeadlessHost.RunUntil(() => mind.hasCast));
        var sign = false;
        // Looks in each of 120 frames and remembers a hit, since the tag may be gone again by the
        // end.
        for (var i = 0; i < 120; i++)
        {
            Run(1);
            sign |= EngineObject.FindObjectOfType<SpellNameTag>() != null;
        }
        Assert.Equal(isTold, sign);
    }
}
