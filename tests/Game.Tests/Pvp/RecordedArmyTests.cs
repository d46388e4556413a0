/*
 * Sends an army through the JSON made for other players and checks what the receiver gets.
 * DuelsConfiguration writes the current player's squad, DuelsEnemy.Read turns the JSON into an
 * enemy, and building a DuelBattleConfiguration on that enemy must leave an army within the star
 * limit and made of available creatures. The tests share the static current player, so each test
 * that sends an army opens the sample game before it changes a squad.
 */
namespace Hexbanner.Tests;

/// <summary>Armies that are sent to other players.</summary>
public class RecordedArmyTests : GameTest
{
    private static Player player => Player.current;

    private static DuelsEnemy Read(string json) => DuelsEnemy.Read(JValue.FromJson(json), adaptData: true);

    [Fact]
    public void TheSentArmyMatchesTheSquad()
    {
        // The squad has a gap at index 1 and two missing places at the end. The army that is read
        // has five entries, and an empty place is a unit whose type is null.
        SampleGame.Open(player);
        player.AddRunes(100);
        player.SetSquad([CreatureMetadata.Find("Monk"), null, CreatureMetadata.Find("Footman")], preset: 3);
        var written = (JObject)DuelsConfiguration.MakePlayerArmyJson(0, 3, forPvp: true, friendlyPvp: false)!;
        // Goes through text, so values that do not survive serialisation are noticed. Nothing is
        // adapted, because the army is compared with what was sent.
        var read = DuelsEnemy.Read(JValue.FromJson(written.ToJson()), adaptData: false);
        Assert.Equal(["Monk", null, "Footman", null, null], read.army!.Select(unit => unit.type));
        BattleConfiguration.GetCurrentPlayerSlot(2, out var slot, 3, 0);
        Assert.Equal(slot.count, read.army![2].count);
        Assert.Equal((player.faction, player.skinId, player.GetMaxRunes()), (read.faction, read.skinId, read.runes));
        // Spells that the player's faction does not have are not sent. Both lists are sorted
        // because their order does not matter, and null stands for no spells.
        Assert.Equal(
            player.spells.Select(spell => spell.name).Where(Tables.GetFaction(player.faction).HasSpells).Order(), (read.spells ?? []).Select(spell => spell.name).Order());
    }

    [Fact]
    public void AnEmptySquadIsReplacedByAnother()
    {
        SampleGame.Open(player);
        player.SetSquad([CreatureMetadata.Find("Monk")], preset: 7);
        player.SetSquad([null, null, null, null, null], preset: 4);
        // Leaves the Monk in preset 7 as the one squad that can be sent.
        for (var preset = 0; preset < Player.PresetCount; preset++)
            if (preset != 7)
                player.SetSquad([null, null, null, null, null], preset);
        player.currentPreset = 4;
        // Preset -1 names no squad, and the current preset 4 is empty, so the army comes from
        // preset 7.
        Assert.Equal("Monk", DuelsConfiguration.MakePlayerArmyJson(0, -1, true, false).Array("army")![0].String("id"));
        Assert.False(DuelsConfiguration.IsEmptyPreset(7));
    }

    /// <summary>Invalid data of another device.</summary>
    [Fact]
    public void InvalidFieldsGetDefaults()
    {
        var read = Read("""{"name": "  ", "faction": "Unicorns", "spells": {"Nonsense": 1}, "equippedItems": [{"name": "Nonsense"}]}""");
        Assert.Equal(("Masked stranger", "-", 1), (read.name, read.clanName, read.level));
        Assert.Equal((CreatureFaction.Unknown, null, null, null), (read.faction, read.skinId, read.spells, read.items));
        Assert.Equal("KnightsCommon", Read("""{"faction": "knights"}""").skinId);
    }

    [Theory]
    // The limit is 15 stars. Above it, the creature with the most stars is replaced, the first of equal ones.
    [InlineData("Titan Champion Watchman Footman", true)]
    [InlineData("Titan Titan Titan Titan Titan", false)]
    public void TooManyStarsAreReduced(string army, bool isUnchanged)
    {
        var units = army.Split(' ').Select(name => new JObject { ["id"] = name, ["count"] = 20 }).ToList<JValue?>().ToJArray();
        var enemy = DuelsEnemy.Read(new JObject { ["army"] = units, ["faction"] = "Knights" }, adaptData: true);
        var before = army.Split(' ').Sum(name => CreatureMetadata.Find(name)!.level);
        // Checks the sample itself: if the stars of a creature change, a row no longer on its side
        // of the limit fails here.
        Assert.Equal(isUnchanged, before <= Player.MaxSquadLevel);
        // Built for its effect on the enemy, whose army is examined afterwards.
        _ = new DuelBattleConfiguration(enemy);
        var after = enemy.army!.Select(unit => CreatureMetadata.Find(unit.type)!).ToList();
        Assert.InRange(after.Sum(creature => creature.level), 1, Player.MaxSquadLevel);
        Assert.Equal(isUnchanged, army == string.Join(' ', after.Select(creature => creature.className)));
        Assert.All(enemy.army!, unit => Assert.True(unit.count > 0));
    }

    [Fact]
    public void UnavailableCreaturesAreReplacedByOthersOfTheirLevel()
    {
        var boss = CreatureMetadata.EnsurePalette().First(creature => !creature.CheckAvailableForPlayer() && creature.level is > 0 and < 5);
        var enemy = Read($$"""{"army": [{"id": "{{boss.className}}", "count": 3}, null, {"id": "Footman", "count": 30}]}""");
        _ = new DuelBattleConfiguration(enemy);
        Assert.Equal(3, enemy.army!.Length);
        var replacement = CreatureMetadata.Find(enemy.army[0].type)!;
        Assert.Equal((boss.level, true), (replacement.level, replacement.CheckAvailableForPlayer()));
        // The gap stays at index 1, so the other units keep their places.
        Assert.Null(enemy.army[1].type);
    }
}
