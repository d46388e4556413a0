/*
 * Checks which allies a random dungeon lends the player, given the creatures he owns. Draw
 * prepares a player of level 20 and a dungeon event on a map node, then builds one battle
 * configuration for each battle wanted. Describe turns each army into a sorted list of names, so
 * that equal armies are equal strings wherever their stacks stand.
 */
namespace Hexbanner.Tests;

public class RandomDungeonTests : GameTest
{
    /// <summary>What the player's army consists of in so many battles.</summary>
    private static List<string> Draw(int battles, string owned)
    {
        var player = Player.current;
        SampleGame.Begin(player, CreatureFaction.Knights);
        // The sample game brings units of its own, which would otherwise mix with the owned ones.
        player._unitsAvailable.Clear();
        player.level = 20;
        foreach (var name in owned.Split(' '))
            player.AddUnits(CreatureMetadata.Find(name), 1);
        var map = new GameObject("Map").AddComponent<AdventureWorldMap>();
        var node = new GameObject("node").AddComponent<Node>(it => it.map = map);
        var dungeon = new GameObject("Dungeon").AddComponent<RandomDungeonEvent>(it =>
        {
            it.node = node;
            it.campaignId = "c5";
            it.dungeonId = "5_2_1_dungeon";
        });
        return [.. Enumerable.Range(0, battles).Select(_ =>
            Describe(new RandomDungeonBattleConfiguration(dungeon.dungeonData!, dungeon, null)))];
    }

    private static string Describe(RandomDungeonBattleConfiguration battle) => string.Join(' ', Enumerable.Range(0, 7)
        .Select(slot => battle.GetPlayerSlot(slot, out var stack, out _) ? stack.creature!.className : "")
        .Where(name => name != "").Order());

    [Fact]
    public void AlliesMostlyComeFromThePlayersFactionGroup()
    {
        // A hundred draws may give only two different armies, one for each faction group, never a
        // mix. The player's own group should win about eighty times; the range leaves room for
        // chance.
        var armies = Draw(100, "Footman Archer Healer Bandit Orc").CountBy(army => army).ToDictionary();
        Assert.Equal(2, armies.Count);
        Assert.InRange(armies["Archer Footman Healer"], 70, 90);
        Assert.Equal(100 - armies["Archer Footman Healer"], armies["Bandit Orc"]);
    }

    [Fact]
    public void TheOtherFactionGroupFillsMissingCreatures() => Assert.All(Draw(10, "Bandit Orc"), army => Assert.Equal("Bandit Orc", army));

    [Fact]
    public void TheTotalCreatureLevelOfAnArmyIsLimited()
    {
        // For example, an army of five stacks may reach 10 + 4 = 14 levels.
        foreach (var army in Draw(50, "Titan Champion Captain DragonEmerald Unicorn Hunter Footman Peasant Archer Shipboy"))
        {
            var stars = army.Split(' ').Sum(name => CreatureMetadata.Find(name)!.level);
            // Ten, and one for each stack before the last.
            Assert.InRange(stars, 1, 14);
        }
    }
}
