/*
 * Checks what the player's army does when creatures are added, given away or put into squads. Own
 * and Pick prepare the shared player, and Squad turns a preset back into text for comparison. A
 * squad has five slots, numbered from 0, and preset 0 is used unless a test names another.
 * Creatures must be owned before they are picked, since a squad leaves out the others.
 */
namespace Hexbanner.Tests;

public class ArmyTests : PlayerTest
{
    private static void Own(params string[] names)
    {
        foreach (var name in names)
            player.AddUnits(Creature(name), 10);
    }

    /// <summary>
    /// An empty slot becomes empty text between commas, so "Footman,,Archer,," has creatures in
    /// slots 0 and 2.
    /// </summary>
    private static string Squad(int preset = 0) => string.Join(",", player._unitsPicked[preset].Select(unit => unit?.name));

    private static void Pick(string names, int preset = 0) =>
        player.SetSquad([.. names.Split(',').Select(CreatureMetadata.Find)], preset);

    [Fact]
    public void CreaturesCountTheirSources()
    {
        // One event reports a new kind of creature and the other each change of amount. Adding 0
        // returns null and raises neither, and the refill of 3 raises just the second, because
        // Footman is already owned.
        var (kinds, amounts) = (Count(player.onUnitsAvailableChanged), new List<int>());
        player.onUnitsCountChanged.AddListener((_, change) => amounts.Add(change.amountDelta));
        Assert.Null(player.AddUnits(Creature("Footman"), 0));
        var owned = player.AddUnits(Creature("Footman"), 10)!;
        player.AddUnits(Creature("Footman"), 3, Player.CreatureSource.Refill);
        Assert.Equal((13, 10, 3), (owned.amount, owned.amountChest, owned.amountRefill));
        Assert.Equal(1, kinds());
        Assert.Equal([10, 3], amounts);
    }

    [Fact]
    public void OneCreatureOfEachKindStaysAtHome()
    {
        var owned = player.AddUnits(Creature("Footman"), 10)!;
        // Giving away all 10 would leave none, so it is refused, while 9 leaves the one that must
        // stay. The 4 gifted back raise the amount from 1 to 5 and lower the gifted count from 9
        // to 5.
        Assert.False(player.GiftUnits(Creature("Footman"), 10));
        Assert.True(player.GiftUnits(Creature("Footman"), 9));
        Assert.Equal((1, 9), (owned.amount, owned.giftedAmount));
        player.AddUnits(Creature("Footman"), 4, Player.CreatureSource.Gift, gifted: true);
        Assert.Equal((5, 5), (owned.amount, owned.giftedAmount));
    }

    [Fact]
    public void OnlyTheCurrentSquadReportsItsCreatures()
    {
        Own("Footman", "Archer");
        Pick("Archer", 3);
        Pick("Footman");
        // Counting begins after both squads are picked, so that the picks themselves are not
        // counted. Archer stands only in preset 3, which is not the current one.
        var changes = Count(player.onUnitsPickedChanged);
        player.AddUnits(Creature("Archer"), 1);
        Assert.Equal(0, changes());
        player.AddUnits(Creature("Footman"), 1);
        Assert.Equal(1, changes());
    }

    /// <summary>
    /// The first two rows differ only in the creature that joins, so the limit on stars decides
    /// between them. In the third, Zombie takes the first free slot. The last two are refused
    /// because Footman is already in the squad and Bat is not owned.
    /// </summary>
    [Theory]
    [InlineData("ThiefKing,Captain,Undertaker", "Peon", true)]
    [InlineData("ThiefKing,Captain,Undertaker", "Zombie", false)]
    [InlineData("Footman,,Archer,,Peon", "Zombie", true, "Footman,Zombie,Archer,,Peon")]
    [InlineData("Footman", "Footman", false)]
    [InlineData("Footman", "Bat", false)]
    public void ASquadHasRoomForFifteenStars(string squad, string joining, bool fits, string? after = null)
    {
        Own("ThiefKing", "Captain", "Undertaker", "Peon", "Zombie", "Footman", "Archer");
        Pick(squad);
        Assert.Equal(fits, player.AddUnitToSquad(Creature(joining)));
        if (after is not null)
            Assert.Equal(after, Squad());
    }

    [Theory]
    [InlineData("Footman,Archer,Bat,Peon,Zombie", "Footman,Archer,Peon,Zombie,Monk")]
    [InlineData("Footman,Footman,Archer", "Footman,Archer,,,Monk")]
    [InlineData("Monk,,Archer", "Monk,,Archer,,")]
    public void CreaturesThatCannotJoinASquadAreLeftOut(string wanted, string squad)
    {
        Own("Footman", "Archer", "Peon", "Zombie", "Monk");
        // Monk fills slot 4 first, to show what a shorter list leaves in place. Bat is not owned
        // and the second Footman is a duplicate, so both are dropped and the creatures behind them
        // move up. A gap that was asked for stays, and Monk leaves slot 4 when picked for slot 0.
        Pick(",,,,Monk");
        Pick(wanted);
        Assert.Equal(squad, Squad());
    }

    [Fact]
    public void MoraleComesWithTheHero()
    {
        Own("Footman", "Peon");
        Pick("Footman,Peon");
        // Without a hero's faction the morale is 0 in all five slots. Slot 5 is past the end and
        // gives null with morale 0 instead of an exception.
        Assert.Equal([0, 0, 0, 0, 0], player._unitsMorale[0]);
        player.AddFaction(CreatureFaction.Knights, true);
        player.GetPickedUnit(0, out var friend);
        player.GetPickedUnit(1, out var foe);
        Assert.True(friend > foe, $"{friend} {foe}");
        Assert.Null(player.GetPickedUnit(5, out var nobody));
        Assert.Equal(0, nobody);
    }

    [Fact]
    public void SquadsHaveTheirOwnEquipmentWhileThePlayerIsBlessed()
    {
        // The value is stored at once but reads as 0 until the blessing is active. Presets -1 and
        // 20 read as 0 even then.
        player.SetPresetEquip(5, 2);
        Assert.Equal(0, player.GetPresetEquip(5));
        Bless((BlessBonusType.ExtraEquip, null));
        Assert.Equal((2, 0, 0), (player.GetPresetEquip(5), player.GetPresetEquip(-1), player.GetPresetEquip(20)));
    }

    /// <summary>PirateGirl is rare and costs 20: 50 of them are 20 times the divisor.</summary>
    [Theory]
    [InlineData(50, 25)]
    [InlineData(1, 10)]
    [InlineData(5, 13)]
    [InlineData(2_000_000_000, 113)]
    public void ArmyStrengthGrowsLogarithmicallyWithTheAmount(int amount, long strength)
    {
        // The rows agree with 10 plus 5 times the natural logarithm of the ratio, rounded: ln 20
        // is about 3, which gives 25, and ln 2 is about 0.69, which gives 13. A ratio below 1
        // stays at 10. In the last row amount times cost is 40 billion, more than an int can hold.
        player.AddUnits(Creature("PirateGirl"), amount);
        Assert.Equal(strength, player.CalculateTotalStrengthArmy());
    }

    [Fact]
    public void LotteryAttemptsAreKeptForEachCreature()
    {
        player.RefreshSpecialUnits("Leach", 3);
        // This second entry with the same name goes straight into the list. One removal must still
        // leave 3 attempts to be read, and a creature without an entry has 0.
        player._specialUnits.Add(new("Leach", 7));
        player.RemoveSpecialUnit("Leach");
        Assert.Equal((3, 0), (player.GetSpecialUnitAttempts("Leach"), player.GetSpecialUnitAttempts("Bat")));
    }
}
