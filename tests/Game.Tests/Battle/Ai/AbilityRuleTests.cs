/*
 * Checks which special ability the AI considers in small situations, and where it would use it.
 * Each test places stacks from texts such as "Footman:10@4,3", lets Weigh run one AI decision for
 * the acting stack, and searches the logged options for a line. These lines are what the AI
 * weighs, not what it finally chooses, so an ability can be found here without being the decision.
 */
namespace Hexbanner.Tests;

public class AbilityRuleTests : AiTest
{
    /// <summary>
    /// Expected texts name the ability, its target and the target's tile; "from" adds the tile
    /// where the stack stands when it acts. A leading number is the weight of the option. It is
    /// left out where it depends on the creatures' strength, which works because only the end of
    /// the line is compared.
    /// </summary>
    [Theory]
    // In a line or in a chain.
    [InlineData("Barbarian:10@0,0", "Footman:10@4,3 Footman:10@5,3", "BarbarianFireWave on nobody at (3, 3) from (1, 3)")]
    [InlineData("Champion:10@0,0", "Footman:10@4,3 Footman:10@5,3", "ChampionSwoop on Footman at (4, 3) from (2, 1)")]
    [InlineData("Wizard:10@0,0", "Footman:10@4,3 Footman:10@5,3", "500 WizardLightningBolt on Footman at (4, 3)")]
    // Somewhere else.
    [InlineData("Monk:10@0,0", "Footman:10@5,3", "1000 MonkTeleport on nobody at (4, 2)")]
    [InlineData("DragonBlack:10@0,0", "Footman:500@2,1 Footman:500@2,2", "1000 DragonTeleportDamage on nobody at (2, 3) from (2, 0)")]
    [InlineData("DragonRed:10@0,0", "Footman:500@2,1 Footman:500@2,2", "1000 DragonTeleportWave on nobody at (1, 1) from (0, 0)")]
    [InlineData("GhostShooter:10@0,0", "Footman:500@1,1 Footman:500@2,2", "1000 GhostShooterTeleport on nobody at (5, 3) (1,1,1,0,0,7)")]
    [InlineData("PirateGirl:10@0,0", "Footman:500@1,1 Footman:500@2,2", "1000 PirateGirlJump on nobody at (3, 2) (1,1,1,0,0,7)")]
    // For itself.
    [InlineData("Arbalester:10@0,0", "Footman:500@4,3", "500 ChargeShot on Arbalester at (0, 0)")]
    [InlineData("Goblin:10@0,0", "Footman:5@5,3", "500 GoblinBoot on Goblin at (0, 0)")]
    [InlineData("Mercenary:10@0,0", "Footman:5@5,3", "500 MercenaryBurst on Mercenary at (0, 0)")]
    [InlineData("Patrolman:10@0,0", "Footman:5@3,1", "500 PatrolmanBuff on Patrolman at (0, 0)")]
    // On the field.
    [InlineData("OrcShaman:10@0,0", "Footman:10@4,3 Archer:10@3,0", "500 OrcShamanSummon on nobody at (1, 0)")]
    [InlineData("Cyclops:10@0,0", "Footman:500@3,1 Footman:500@2,2", "SpawnCyclopsStone on nobody at (2, 1)")]
    [InlineData("Artificer:10@0,0", "Footman:500@3,1 Footman:500@2,2", "500 ArtieferTrapSpawn on nobody at (1, 1)")]
    [InlineData("ToughGuy:10@0,0", "Footman:500@1,1 Footman:500@2,2", "ToughGuyCry on nobody at (2, 1) from (2, 1)")]
    // Against others.
    [InlineData("ThiefKing:10@0,0", "Footman:5@1,1 Footman:5@2,2", "500 ThiefKingControl on Footman at (2, 2)")]
    [InlineData("SeaDevil:10@0,0", "Footman:5@2,2 Monk:5@3,0", "500 SeaDevilSilence on Monk at (3, 0)")]
    [InlineData("Shipboy:10@0,0", "Footman:5@3,1 Archer:5@2,2", "1000 ShipboyShot on Archer at (2, 2)")]
    [InlineData("Elementalist:10@0,0 Archer:3@3,0", "Footman:5@5,3 Footman:4@3,1", "200 ElementalistRoots on Footman at (3, 1) from (0, 0)")]
    [InlineData("Hunter:10@0,0 Archer:3@3,0", "Footman:5@5,3 Golem:4@3,1", "200 HunterVulner on Golem at (3, 1)")]
    [InlineData("Undertaker:10@0,0", "Footman:5@5,3 Golem:4@2,1", "UndertakerBlind on Golem at (2, 1) from (1, 0)")]
    // For friends.
    [InlineData("Neophyte:10@0,0", "Footman:500@4,3", "1200 NeophyteBuff on Neophyte at (0, 0)")]
    [InlineData("Brigadier:10@0,0 Peasant:50@1,0", "Monk:5@3,0", "500 BrigadierMotivation on Peasant at (1, 0)")]
    [InlineData("Orc:10@0,0 Orc:3@3,0", "Footman:5@5,3", "500 OrcCry on Orc at (0, 0)")]
    public void TheAiUsesAnAbilityWhereItIsUseful(string own, string others, string expected)
    {
        // The first stack in the text is the one that acts. Others on its side, such as the Archer
        // beside the Elementalist, only shape the situation.
        var mover = Put(ours, own)[0];
        Put(theirs, others);
        // What depends on the balance of the creatures is left out.
        Assert.Contains(Weigh(mover), line => line.EndsWith(expected));
    }

    [Fact]
    public void ACurseHelpsStacksThatAttackAgainInTheNextRound()
    {
        // The Hunter is put down separately to keep its turn, while the loop ends the turns of the
        // rest. Nobody else can profit from the curse in this round, yet the enemy at 5,3, next to
        // our 100 Footmen, is still worth it.
        var mover = Put(ours, "Hunter:10@0,0")[0];
        foreach (var stack in Put(ours, "Footman:100@4,3").Concat(Put(theirs, "Footman:500@2,0 Footman:500@5,3")))
            stack.FinishTurn();
        Assert.Contains(Weigh(mover), line => line.EndsWith("HunterVulner on Footman at (5, 3)"));
    }

    /// <summary>
    /// Several rows are counterparts of useful cases above: the Monk's enemy is already near, the
    /// ThiefKing faces a single enemy, the Goblin has one beside it, the Arbalester's target is
    /// small and the Orc has no second Orc. The Healer's friends are unhurt. For OrcCry only the
    /// weight 500 is excluded, so the ability may still be listed with another one.
    /// </summary>
    [Theory]
    [InlineData("Monk:10@0,0", "Footman:10@2,1", "MonkTeleport")]
    [InlineData("ThiefKing:10@0,0", "Footman:5@1,1", "ThiefKingControl")]
    [InlineData("Goblin:10@0,0", "Footman:5@5,3 Footman:5@1,1", "GoblinBoot")]
    [InlineData("Healer:10@0,0 Footman:10@1,0", "Footman:10@5,3", "HealerHeal")]
    [InlineData("Arbalester:10@0,0", "Footman:5@4,3", "ChargeShot")]
    [InlineData("Orc:10@0,0", "Footman:10@5,3", "500 OrcCry")]
    public void TheAiSavesAnAbilityWhenItIsNotUseful(string own, string others, string ability)
    {
        var mover = Put(ours, own)[0];
        Put(theirs, others);
        Assert.DoesNotContain(Weigh(mover), line => line.Contains(ability));
    }

    [Fact]
    public void TheAiUsesAnAbilityOnlyWithinItsRange()
    {
        var mover = Put(ours, "Pyromancer:10@0,0")[0];
        // The Archers are 2 tiles away, the Footmen 5. With a minimum range of 4 only the Footmen
        // remain as a target, although they are the smaller stack.
        Put(theirs, "Archer:50@2,0 Footman:10@5,3");
        ((ActionBuff)mover.creature.specialActions![0]!).rangeMin = 4;
        Assert.Contains(Weigh(mover), line => line.EndsWith("PyroBurn on Footman at (5, 3)"));
    }

    [Theory]
    [InlineData(20, 47)]
    [InlineData(1, 300)]
    public void TheAiHealsOnlyWhenTheFullAmountIsNeeded(int lost, int expected)
    {
        // The amount of healing is set to the first number. A Titan that lacks 19 of 20 gives the
        // low weight 47; one that lacks exactly the 1 that is healed gives 300.
        var stacks = Put(ours, "Healer:1@0,0 Titan:1@1,0");
        Put(theirs, "Footman:10@5,3");
        var heal = (ActionHeal)stacks[0].creature.specialActions![0]!;
        // 19 hit points of 20 are just not enough.
        (heal.value, stacks[1].hitPoints) = (lost, stacks[1].hitPoints - (lost == 20 ? 19 : lost));
        // Here the whole line has to match, including the weight, because that is what tells the
        // two cases apart.
        Assert.Contains($"{expected} HealerHeal on Titan at (1, 0)", Weigh(stacks[0]));
    }

    [Fact]
    public void TheAiIgnoresAbilitiesOfAnUnexpectedType()
    {
        var mover = Put(ours, "Archer:10@0,0")[0];
        Put(theirs, "Footman:10@3,0");
        // The rule for an ability is found by its class name. The Archer's own action now claims
        // to be a lightning bolt but is built differently, so the AI has to leave it out instead
        // of failing.
        mover.creature.specialActions![0]!._className = "WizardLightningBolt";
        Assert.DoesNotContain(Weigh(mover), line => line.Contains("Wizard"));
        // Even after a second decision there is just one message to take.
        Weigh(mover);
        Assert.Equal("The AI can't use WizardLightningBolt: its parts don't fit its name.", TakeErrors());
    }
}
