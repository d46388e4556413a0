/*
 * Checks effects that one stack spreads to others: who receives them, whether equal ones add up
 * and when they vanish. An aura is spread when its owner's attributes are computed, so the tests
 * read GetEffectiveAttributes on the owner before they look at the receivers. After an owner's
 * death the receivers must lose the bonus, even if another owner could still grant it.
 */
namespace Hexbanner.Tests;

public class AuraTests : EffectTest
{
    /// <summary>
    /// Only marks the stack dead and tells its effects, without the work of CreatureStack.Die on
    /// tiles and armies. The mark comes first, so the effects already see a dead owner; the copy
    /// allows them to leave the list meanwhile.
    /// </summary>
    private void Die(CreatureStack dying)
    {
        dying.isDead = true;
        foreach (var effect in dying.effects.ToArray())
            effect.OnDeath(null, null, null, out _, out _);
    }

    [Fact]
    public void TheBoneDragonSlowsOnlyEnemiesWithLessLeadership()
    {
        stack.creature.metadata.leadership = 20;
        var dragon = Kind(3, 1, theirs);
        stack.initialEnemy = dragon;
        Give<InitiativeFeatureDragonBone>(dragon, made =>
        {
            made.maxLevel = 3;
            made.lead = 20;
            made.initiative = 2;
        });
        // Ten dragons slow the stack from 5 to 3, nine are too few, and ten again bring the
        // penalty back.
        foreach (var (left, expected) in new[] { (10, "initiative 3"), (9, ""), (10, "initiative 3") })
        {
            dragon.count = left;
            // The count is assigned directly, so the dragon must be marked dirty before reading
            // its attributes evaluates the aura again.
            dragon.SetAttributesDirty();
            dragon.GetEffectiveAttributes();
            Assert.Equal(expected, Changes(stack));
        }
        Die(dragon);
        Assert.Equal("", Changes(stack));
    }

    [Fact]
    public void AFactionAuraIsAppliedOncePerAlly()
    {
        stack.creature.metadata.faction = CreatureFaction.Academy;
        stack.creature.metadata.className = "Skeleton";
        var skeleton = stack.creature.metadata;
        // Both leaders carry the same two auras, but the ally gets each once: damage 1.08 instead
        // of 1.16, and 5 points of defence instead of 10.
        var leaders = new[] { Kind(2, 1, ours), Kind(3, 1, ours) };
        foreach (var leader in leaders)
        {
            Give<AlliesFactionDamageFeature>(leader, made => (made.faction, made.factor) = (CreatureFaction.Academy, 8));
            Give<NecroAuraFeature>(leader, made => (made.creatures, made.factor) = ([skeleton], 5));
        }
        // Shares faction and class name with the strengthened ally, so only its side can exclude
        // it.
        var enemy = Kind(3, 2, theirs, kind => (kind.faction, kind.className) = (CreatureFaction.Academy, "Skeleton"));
        foreach (var leader in leaders)
            leader.GetEffectiveAttributes();
        const string strengthened = "damage 1.08, physical 15, magical 25";
        Assert.Equal((strengthened, ""), (Changes(stack), Changes(enemy)));
        Die(leaders[0]);
        Assert.Equal("", Changes(stack));
        // The death of one leader took the whole bonus away; it returns when the surviving
        // leader's attributes are computed.
        leaders[1].GetEffectiveAttributes();
        Assert.Equal(strengthened, Changes(stack));
    }

    [Fact]
    public void AnAuraStrengthensAlliesWheneverTheyEnterTheBattle()
    {
        CreatureStack Summon(string kind, int x) => scene.InstantiateCreature(
            CreatureMetadata.Find(kind)!.creature, ours, Tile(x, 0), 10, null, false, false)!;
        // The owner of the aura comes second, so one ally is already there and the other arrives
        // later. Both reach 108 percent, while she stays at 100.
        CreatureStack[] allies = [Summon("Student", 0), Summon("Illusionistess", 1), Summon("Student", 2)];
        string Percent() => string.Join(' ', allies.Select(ally => Fix64.Round(ally.GetEffectiveAttributes().damageFactor * 100)));
        Assert.Equal("108 100 108", Percent());
        allies[0].Die(null, null, null, null, ActionDamageFlags.None);
        // Death removes the bonus along with the other effects, and resurrection must bring it
        // back.
        allies[0].Resurrect(5);
        Assert.Equal("108 100 108", Percent());
        // Losing the control effect at her death refreshes all auras, but not her own.
        Apply(new ControlEffect(), allies[1], theirs);
        // Reading the attributes puts the change of side into force before she dies.
        allies[1].GetEffectiveAttributes();
        allies[1].Die(null, null, null, null, ActionDamageFlags.None);
        Assert.Equal("100 100 100", Percent());
    }

    [Fact]
    public void TheArchdemonProtectsWeakerAlliesFromControl()
    {
        var demon = Kind(2, 1, ours);
        // Each of these fails one condition: the first has level 4, the second is already
        // controlled, though by its own side, and the third is an enemy.
        CreatureStack strong = Kind(3, 1, ours, kind => kind.level = 4), taken = Kind(2, 2, ours), enemy = Kind(3, 2, theirs);
        Apply(new ControlEffect { _className = "ThiefKingControl" }, taken, ours);
        Give<ArchdemonFeatureAnticontrol>(demon);
        demon.GetEffectiveAttributes();
        Assert.Equal([demon, null, null, null, null], new[] { stack, strong, taken, enemy, demon }.Select(one => one.patron));
        Die(demon);
        Assert.Null(stack.patron);
    }

    /// <summary>The number of allies of the same kind, without the stack itself.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(2, "damage 1.06, initiative 7")]
    [InlineData(6, "damage 1.15, initiative 8")]
    public void AnimalAndDemonBonusesCountOtherStacksOfTheirKind(int allies, string expected)
    {
        // Two allies give damage 1.06 and initiative 5 + 2 = 7. At that rate six would give 1.18
        // and 11, but the bonuses stop at 1.15 and 8.
        Give<InitiativeFeatureAnimal>(stack);
        Give<DamageFeatureDemons>(stack);
        // Six allies fill columns 1 to 3 of rows 2 and 3, so no two share a tile.
        for (var i = 0; i < allies; i++)
            Kind(1 + i % 3, 2 + i / 3, ours, kind => (kind.className, kind.faction) = ("Wulf", CreatureFaction.Demons));
        stack.SetAttributesDirty();
        Assert.Equal(expected, Changes(stack));
    }
}
