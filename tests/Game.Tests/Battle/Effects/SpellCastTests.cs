/*
 * Casts spells by name on a small battlefield and compares a text of all that changed with a
 * table. The table test places four fighters, prepares the spell, collects the tiles it can
 * target, casts it on the last one and joins the reports on losses, movement, stacks and traps.
 * Describe and Fight find changes that only show in combat by exchanging trial blows with a
 * temporary enemy. Another test compares the table's names with the spell palette. The remaining
 * tests use Cast, which prepares a spell in the same way.
 */
using System.Reflection;

namespace Hexbanner.Tests;

/// <summary>Each spell of the game, cast at its second level by a hero of level 1.</summary>
public class SpellCastTests : ActionTest
{
    /// <summary>The damage of 8 fighters to a stack of the same kind.</summary>
    private const int Usual = 71;

    /// <summary>
    /// Our fighters stand on 1,1, whose turn it is, and 0,1, a shooter; theirs on 3,1 and 3,2, a shooter. The spell is
    /// aimed at the last of its targets.
    /// </summary>
    [Theory]
    [InlineData("Ice.Shard", 3, "3,1 3,2", "3,2 -49; 3,2 speed 2")]
    [InlineData("Ice.Shield", 3, "0,1 1,1", "1,1 physical 25, magical 35, takes 60")]
    [InlineData("Ice.Trap", 3, "14 tiles", "5,3 IceTrap 73")]
    [InlineData("Ice.DestroyMagic", 4, "3,1 3,2", "3,2 magical factor 0.6")]
    [InlineData("Ice.Immobilize", 4, "3,1 3,2", "3,2 cantMove 1")]
    [InlineData("Fire.Arrow", 3, "3,1 3,2", "3,2 -58")]
    [InlineData("Fire.Shield", 3, "0,1 1,1", "1,1 throws back 21")]
    [InlineData("Fire.Trap", 3, "14 tiles", "5,3 FireTrap 102")]
    [InlineData("Fire.Golem", 5, "14 tiles", "5,3 +274; 5,3 2 GolemFire")]
    [InlineData("Fire.Infernal", 5, "4,3", "4,3 +258; 4,3 3 Infernal")]
    [InlineData("Fire.Rain", 5, "", "3,1 -35; 3,2 -35")]
    [InlineData("Courage.Boost", 2, "0,1 1,1", "1,1 initiative 7, speed 5")]
    [InlineData("Courage.Brew", 2, "0,1 1,1", "1,1 physical 20, magical 30, takes 64")]
    [InlineData("Courage.Cannon", 3, "3,1 3,2", "3,2 -65")]
    [InlineData("Courage.Bomb", 4, "3,1 3,2", "3,1 -29; 3,2 -58")]
    [InlineData("Courage.Counter", 3, "0,1", "0,1 CourageCounter")]
    [InlineData("Courage.Supply", 4, "0,1 1,1", "1,1 +84")]
    [InlineData("Darkness.BlackSpot", 3, "3,1 3,2", "3,2 takes 84")]
    [InlineData("Darkness.DestroyArmor", 3, "3,1 3,2", "3,2 physical factor 0.5, takes 75")]
    [InlineData("Darkness.Teleport", 3, "13 tiles", "to 4,3")]
    [InlineData("Darkness.Parcel", 5, "14 tiles", "5,3 +165; 5,3 5 Zombie")]
    [InlineData("Nature.Concentration", 2, "0,1 1,1", "1,1 NatureConcentration")]
    [InlineData("Nature.Slow", 3, "3,1 3,2", "3,2 damage 0.85, speed 1, deals 61")]
    [InlineData("Nature.Resurrect", 4, "0,1 1,1", "1,1 +73")]
    [InlineData("Nature.ResurrectMass", 5, "0,1 1,1", "1,1 +66; 0,1 +33")]
    [InlineData("Nature.Sleep", 4, "3,1 3,2", "3,2 skipTurn 1")]
    [InlineData("Rage.Furiosity", 3, "0,1 1,1", "1,1 damage 1.2, deals 86")]
    [InlineData("Rage.FuriosityOld", 3, "0,1 1,1", "1,1 RageFuriosityOld")]
    [InlineData("Rage.Berserk", 4, "3,1 3,2", "3,2 damage 1.2, berserk 1, deals 86")]
    [InlineData("Rage.Trance", 3, "1,1", "1,1 RageTrance")]
    [InlineData("Rage.Inspiration", 5, "",
        "1,1 damage 1.1, initiative 6, deals 79; 0,1 damage 1.1, initiative 6, deals 79")]
    [InlineData("Mystics.Poison", 3, "3,1 3,2", "3,2 -26; 3,2 Poison")]
    [InlineData("Mystics.Weakness", 3, "3,1 3,2", "3,2 damage 0.78, deals 56")]
    [InlineData("Mystics.Distraction", 3, "3,2", "3,2 MysticsDistraction")]
    [InlineData("Mystics.Phantom", 5, "0,1 1,1", "1,2 +294; 1,2 7 Footman")]
    public void EachSpellHasItsSpecificEffect(string name, int cost, string targets, string result)
    {
        // Fire.Infernal can only target this tile, so the point has to exist before the targets
        // are collected.
        MakeInfernalPoint("4,3");
        // Kept to see whether the spell moves the stack: Darkness.Teleport reports "to 4,3".
        var acting = scene.currentStack = Fighter("1,1", ours);
        // One shooter on each side gives spells a choice between kinds: Courage.Counter accepts
        // only 0,1 and Mystics.Distraction only 3,2.
        Fighter("0,1", ours).creature.isShooter = true;
        Fighter("3,1", theirs);
        Fighter("3,2", theirs).creature.isShooter = true;
        // Levels count from zero, so 1 is the second level.
        var spell = Spell.Instantiate(name, new SimpleSpellData(name, 1, 5), null, ours)!;
        // The spell is activated, initialized and updated before its cost and targets are read;
        // Cast keeps the same order.
        spell.gameObject.SetActive(true);
        spell.Initialize();
        spell.UpdateState();
        var found = new List<string>();
        foreach (var tile in field)
            if (spell.CanTarget(tile, false))
                found.Add(Name(tile));
        // Up to three targets are listed by name, more only by number, as in "14 tiles". This is
        // checked before the cast, which changes the field.
        Assert.Equal((cost, targets), (spell.runeCost, found.Count > 3 ? $"{found.Count} tiles" : string.Join(' ', found)));

        // Spells without a target tile, such as Fire.Rain, still need some tile for the call, so
        // they get 1,1.
        List<string> results = [Use(spell, found.Count > 0 ? found[^1] : "1,1")];
        if (Name(acting.tile) != "1,1")
            results.Add($"to {Name(acting.tile)}");
        // Loops over a copy, because describing a stack runs Fight, which changes aliveCreatures.
        // The losses from the spell are already recorded by then, so the trial blows can't distort
        // them.
        foreach (var stack in scene.aliveCreatures.ToArray())
            results.Add(Describe(stack));
        // Traps aren't stacks and have to be looked up tile by tile.
        foreach (var tile in field)
            if (tile.GetActivatable() is Trap trap)
                results.Add($"{Name(tile)} {trap.name} {trap.damage.maxValue}");
        // Stacks without effects report an empty string and are left out.
        Assert.Equal(result, string.Join("; ", results.Where(one => one != "")));
    }

    [Fact]
    public void EverySpellHasATestCase()
    {
        // Reads the names from the attributes of the table test. Both lists are sorted and
        // compared in full, so a missing, a surplus and a repeated row each fail.
        var test = typeof(SpellCastTests).GetMethod(nameof(EachSpellHasItsSpecificEffect))!;
        var tested = test.GetCustomAttributes<InlineDataAttribute>().SelectMany(row => row.GetData(test))
            .Select(row => (string)row[0]);
        Assert.Equal(Spell.EnsurePalette().Select(spell => spell.name).Order(), tested.Order());
    }

    [Fact]
    public void TheBayonetSpellIncreasesAnArchersRetaliation()
    {
        var shot = Give<ActionRanged>("1,1", made => (made.damage, made.proximityDamageFactor) = (Damage(1), 0.8f));
        PutEnemies("2,1");
        // The shot has to count as a retaliation, as that is what the spell increases.
        scene.retaliation = shot;
        shot.UpdateState();
        // The same shot before and after the spell: the rise from 8 to 15 comes from the cast in
        // between.
        Assert.Equal("2,1 -8", Use(shot, "2,1"));
        Cast("Courage.Counter", "1,1");
        Assert.Equal("2,1 -15", Use(shot, "2,1"));
    }

    /// <summary>The next cast removes the previous copy, also when there is no tile for a new one.</summary>
    [Fact]
    public void ASecondPhantomReplacesTheFirst()
    {
        Fighter("1,1", ours);
        var spell = Cast("Mystics.Phantom", "1,1");
        // Assert.Single also returns the phantom, which is needed after the second cast to see
        // that it died.
        var phantom = Assert.Single(scene.aliveCreatures, stack => stack.isPhantom);
        // Fills the free tiles that the tile of 1,1 yields, so the next cast finds no place for a
        // copy. The phantom's own tile is occupied and skipped.
        foreach (var tile in At("1,1"))
            if (tile.creature == null)
                Fighter(Name(tile), theirs);
        Use(spell, "1,1");
        Assert.True(phantom.isDead);
        Assert.DoesNotContain(scene.aliveCreatures, stack => stack.isPhantom);
    }

    /// <summary>
    /// Returns the spell after one use, so that a test can cast the same object again.
    /// </summary>
    private Spell Cast(string name, string target)
    {
        var spell = Spell.Instantiate(name, new SimpleSpellData(name, 1, 5), null, ours)!;
        spell.gameObject.SetActive(true);
        spell.Initialize();
        spell.UpdateState();
        Use(spell, target);
        return spell;
    }

    /// <summary>
    /// The table depends on these values: 8 creatures with damage 10 against a physical defence of
    /// 10 give the 71 of Usual. Changing one of them shifts many expected results.
    /// </summary>
    private CreatureStack Fighter(string tile, BattlePlayerBase side)
    {
        var stack = Stack(At(tile).tileX, At(tile).tileY, side, set: creature =>
        {
            creature.attributes.maxHitPoints = 100;
            creature.attributes.physicalDefense = 10;
            creature.attributes.magicalDefense = 20;
            creature.attributes.initiative = 5;
            creature.defaultAction = creature.gameObject.AddComponent<ActionMelee>(made => made.damage = Damage(10));
        });
        stack.count = 8;
        return stack;
    }

    private string Describe(CreatureStack stack)
    {
        // A summoned stack is described by its number and kind, as in "5,3 2 GolemFire", and takes
        // no part in a trial fight.
        if (stack.isSummoned)
            return $"{Name(stack.tile)} {stack.count} {stack.creature.metadata.className}";
        if (stack.effects.Count == 0)
            return "";
        // Each part from Fight starts with a comma, which has to go when no attribute changed: ",
        // takes 84" becomes "takes 84". If nothing measurable changed, the id of the first effect
        // shows that the spell worked.
        var changes = (Changes(stack) + Fight(stack)).TrimStart(',', ' ');
        return $"{Name(stack.tile)} {(changes != "" ? changes : stack.effects[0].id)}";
    }

    /// <summary>How the stack's attack and attributes have changed; an empty string without a change.</summary>
    private string Fight(CreatureStack stack)
    {
        // The foe is on the enemy side even when the described stack is too; the blows are dealt
        // directly. Tile 0,0 has to be free.
        var foe = Fighter("0,0", theirs);
        var dealt = Strike(stack, foe, out _);
        var taken = Strike(foe, stack, out var thrownBack);
        // Clears the tile and the list by hand, so that the next description can use 0,0 again and
        // no foe is left to be described.
        Tile(0, 0).creature = null;
        scene.aliveCreatures.Remove(foe);
        return (dealt != Usual ? $", deals {dealt}" : "") + (taken != Usual ? $", takes {taken}" : "")
            + (thrownBack != 0 ? $", throws back {thrownBack}" : "");
    }

    /// <summary>
    /// Returns the loss of the victim. Damage thrown back falls within the same call, so the
    /// attacker's hit points are also noted beforehand and their drop is thrownBack.
    /// </summary>
    private static int Strike(CreatureStack attacker, CreatureStack victim, out int thrownBack)
    {
        var (own, others) = (attacker.totalHitPoints, victim.totalHitPoints);
        victim.TakeActionDamage(attacker, attacker.creature.defaultAction, Damage(10), Fix64.One, null);
        thrownBack = own - attacker.totalHitPoints;
        return others - victim.totalHitPoints;
    }
}
