/*
 * Checks how the hero grows: factions, skins, experience, levels, leadership and spells. Adding a
 * faction always brings its creatures, but its spells only when the hero is bought, so many tests
 * begin with AddFaction. Spells and Army turn the player's lists into short text for comparison.
 * Rules set by the server can lower the highest level or open locked factions, and must be set
 * before the call they affect.
 */
namespace Hexbanner.Tests;

public class HeroTests : PlayerTest
{
    /// <summary>
    /// Writes each spell as its name, then local slices plus parcel slices, such as "Nature.Slow
    /// 0+2".
    /// </summary>
    private static string Spells() =>
        string.Join(",", player.spells.Select(spell => $"{spell.name} {spell.sliceLocal}+{spell.sliceParcel}"));

    private static string Army() => string.Join(",", player.unitsAvailable.Select(unit => $"{unit.name} {unit.amount}"));

    [Fact]
    public void AFactionComesWithItsPeopleAndTheHeroWithHisSpells()
    {
        var undead = player.AddFaction(CreatureFaction.Undead, true)!;
        Assert.Equal("Skeleton 30,SkeletonArcher 25,Zombie 18", Army());
        Assert.Equal(("UndeadCommon", CreatureFaction.Undead), (player.skinId, player.faction));
        Assert.Equal(2, player.spells.Count);
        Assert.Equal(1, player.GetAvailableSpellNew(Tables.GetFaction(CreatureFaction.Undead).startSpell!)!.sliceParcel);
        // A second call returns the same object and must not give the creatures again.
        Assert.Same(undead, player.AddFaction(CreatureFaction.Undead, true));
        Assert.Equal("Skeleton 30,SkeletonArcher 25,Zombie 18", Army());
        Assert.Null(player.AddFaction(CreatureFaction.Unknown, true));
    }

    [Fact]
    public void AHeroIsHiredForDiamonds()
    {
        TestSprites.Camera();
        var orcs = player.AddFaction(CreatureFaction.Orcs, false)!;
        // The creatures come even though the hero is not bought, but there are no spells yet.
        Assert.Equal((false, "", "GoblinSling 25,Goblin 25"), (orcs.isBought, Spells(), Army()));
        player.diamonds = 1000;
        var (hired, buys) = (Count(player.onBuyHero), 0);
        orcs.BuyHero(() => buys++);
        // A refusal leaves the diamonds alone and runs no callback, so the counter is still 0 when
        // the purchase is asked for again.
        Prompts.Answer(false);
        Assert.Equal((false, 1000, 0), (orcs.isBought, player.diamonds, buys));
        orcs.BuyHero(() => buys++);
        Prompts.Answer(true);
        var price = Tables.GetFaction(CreatureFaction.Orcs).diamondCost;
        Assert.Equal((true, 1000 - price, 1, 1), (orcs.isBought, player.diamonds, buys, hired()));
        Assert.Equal([1, 1], player.spells.Select(spell => spell.sliceLocal));
        // The hero is already bought, so the callback runs at once, with no question and no second
        // payment.
        orcs.BuyHero(() => buys++);
        Assert.Equal((1000 - price, 2), (player.diamonds, buys));
    }

    [Fact]
    public void LevelsOpenFactionsUnlessTheServerLocksThem()
    {
        var locked = Array.Find(Tables.Factions, row => !string.IsNullOrEmpty(row.unlockKey));
        player.level = 60;
        player.RefreshFactions();
        // Level 60 opens each faction without an unlock key, in table order and apart from the
        // first row. One with a key stays closed until the rules contain that key.
        Assert.Equal(
            Tables.Factions.Skip(1).Where(row => string.IsNullOrEmpty(row.unlockKey)).Select(row => row.Id),
            player.factions.Select(owned => owned.faction));
        if (locked.unlockKey is not { } key)
            return;
        SetRules($$"""{"{{key}}":true}""");
        player.RefreshFactions();
        Assert.NotNull(player.GetFaction(locked.Id));
    }

    [Fact]
    public void TheOwnFactionIsRestoredAfterATemporaryOne()
    {
        player.AddFaction(CreatureFaction.Knights, true);
        player.AddFaction(CreatureFaction.Pirates, true);
        // Remembers Knights, the current faction even after Pirates was added. The first revert
        // uses this up, so the second finds nothing to restore and leaves Pirates in place.
        player.FreezeFaction();
        player.ChangeFaction(CreatureFaction.Pirates);
        player.TryRevertFaction();
        Assert.Equal(CreatureFaction.Knights, player.faction);
        player.ChangeFaction(CreatureFaction.Pirates);
        player.TryRevertFaction();
        Assert.Equal(CreatureFaction.Pirates, player.faction);
    }

    [Fact]
    public void SkinsOfUnknownNamesAreLeftOut()
    {
        var undead = new PlayerFactionData(CreatureFaction.Undead, null, true, true);
        // The number, the empty text and the name that is no skin of this faction are dropped, and
        // the others keep their order. Adding an owned skin again is refused, and changing to a
        // skin that is not owned leaves none chosen.
        undead.SkinsFromJson(["UndeadDeath", 5, "", "Emperor", "UndeadCommon"]);
        Assert.Equal("""["UndeadDeath","UndeadCommon"]""", undead.SkinsToJson().ToJson());
        Assert.False(undead.AddSkin(SkinMetadata.Find("UndeadDeath")));
        undead.ChangeSkin(SkinMetadata.Find("KnightsCommon"));
        Assert.Null(undead.currentSkinId);
    }

    /// <summary>
    /// Experience one short of Levels[3] has passed the marks of levels 1 and 2, which is worth two
    /// levels to a player on level 1. A highest level of 2 leaves room for one. 99 is cut to 60,
    /// the end of the table, when the total is limited.
    /// </summary>
    [Theory]
    [InlineData(30, 3, 2)]
    [InlineData(2, 3, 1)]
    [InlineData(99, 3, 2)]
    public void ExperienceIsWorthLevelsUpToTheHighest(int maxLevel, int reached, int levels)
    {
        SetRules($$$"""{"restrictions":{"maxLevel":{{{maxLevel}}}}}""");
        var changes = Count(player.onXPChanged);
        player.AddXP(0);
        player.AddXP(Tables.Levels[reached].XP - 1);
        Assert.Equal((1, levels), (changes(), player.ShouldLevelUp()));
        // The total stops at the mark of the highest level, so even this amount must not overflow.
        player.AddXP(int.MaxValue);
        Assert.Equal(Tables.Levels[Math.Min(maxLevel, 60)].XP, player.xp);
    }

    [Fact]
    public void ALevelIsTakenOnlyBelowTheHighest()
    {
        SetRules("""{"restrictions":{"maxLevel":2}}""");
        var changes = Count(player.onLevelChanged);
        // The first call goes from 1 to 2, the highest level allowed. The refused second call must
        // raise no event and write no log line.
        Assert.True(player.LevelUp());
        Assert.False(player.LevelUp());
        Assert.Equal((2, 1), (player.level, changes()));
        Assert.Equal("""{"level":"2"}""", Assert.Single(TakeLog()).Object("parameters")!.ToJson());
    }

    [Fact]
    public void LeadershipComesFromLevelBlessingAndEquipment()
    {
        player.level = 10;
        // Reads every attribute for equipment preset 0, in table order.
        int[] Leadership() => [.. Tables.PlayerAttributes.Select(attribute => player.GetAttributeValue(attribute, 0))];
        Assert.Equal([650, 650, 650, 650, 650], Leadership());
        var weapon = Item.Find("WeaponDagger")!;
        weapon.attributes =
        [
            new() { attribute = PlayerAttribute.LeadershipBase, baseValue = 40 },
            new() { attribute = PlayerAttribute.LeadershipMages, baseValue = 25 },
        ];
        // The base value of 40 raises all five numbers to 690, and the 25 for mages only the
        // fourth, to 715. Preset 1 has no dagger and stays at 650. The blessing then adds 100 to
        // each.
        player.SetEquippedItem(weapon.slot, player.AddItem(weapon, ItemSource.Craft), 0);
        Assert.Equal([690, 690, 690, 715, 690], Leadership());
        Assert.Equal(650, player.GetLeadership(CreatureProfession.Mage, 1));
        Bless((BlessBonusType.ExtraLeadership, 100));
        Assert.Equal([790, 790, 790, 815, 790], Leadership());
    }

    [Fact]
    public void NewSpellsBringRunesForTheHeroWhoCanCastThem()
    {
        player.AddFaction(CreatureFaction.Knights, false);
        Assert.NotNull(player.AddSpellNew("Nature.Slow", 2, SpellSource.Parcel));
        Assert.NotNull(player.AddSpellNew("Courage.Cannon", 1, SpellSource.Local));
        Assert.NotNull(player.AddSpellNew("Mystics.Poison", 1, SpellSource.Local));
        // Refused in turn: a spell already owned, an unknown name and a count of 0. The slices
        // stay at 2 + 1 + 1 = 4, and the list is not in the order of adding.
        Assert.Null(player.AddSpellNew("Nature.Slow", 2, SpellSource.Parcel));
        Assert.Null(player.AddSpellNew("Nature.Nonsense", 2, SpellSource.Parcel));
        Assert.Null(player.AddSpellNew("Ice.Shard", 0, SpellSource.Parcel));
        Assert.Equal("Courage.Cannon 1+0,Mystics.Poison 1+0,Nature.Slow 0+2", Spells());
        Assert.Equal((2, 4), (player.runes, player.allCountSlice));
        var slow = player.GetAvailableSpellNew("Nature.Slow")!;
        slow.UpdateSlice(3, SpellSource.Parcel);
        // A negative amount is ignored, so the spell has 2 + 3 = 5 slices and the total is 4 + 3 =
        // 7. The spell's level must follow the new count.
        slow.UpdateSlice(-1, SpellSource.Local);
        Assert.Equal((5, 7, Spell.Find("Nature.Slow")!.GetLevelSpell(5)), (slow.sliceCount, player.allCountSlice, slow.level));
        // Owning the spell is not enough for GetAvailableSpell: it returns null at level 4 and the
        // same object from level 5.
        player.level = 4;
        Assert.Null(player.GetAvailableSpell("Nature.Slow"));
        player.level = 5;
        Assert.Same(slow, player.GetAvailableSpell("Nature.Slow"));
    }
}
