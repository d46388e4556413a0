/*
 * Checks how a campaign battle is built from its names: enemy slots, scene, refusal of unknown
 * battles and the condition for clan help. Battle creates the configuration, and Enemies writes
 * its seven slots as text, which shows empty slots and the order of the stacks.
 */
namespace Hexbanner.Tests;

public class CampaignBattleTests : PlayerTest
{
    private static CampaignBattleConfiguration Battle(string campaign, string battle, string? arena = "arena_1") =>
        new(campaign, battle, arena, 1, 0, 0, false, AdditionalContentType.Unknown);

    /// <summary>The creatures by enemy slot, "-" where nobody stands.</summary>
    internal static string Enemies(BattleConfiguration battle) => string.Join(" ", Enumerable.Range(0, 7).Select(index =>
        battle.GetEnemySlot(index, out var slot, out _) ? $"{slot.creature!.className}:{slot.count}" : "-"));

    [Fact]
    public void TheArmyKeepsTheOrderOfItsSlots() =>
        Assert.Equal("Peon:27 - - ArcherVagabond:19 ArcherVagabond:19 - -", Enemies(Battle("c1", "1_3")));

    /// <summary>
    /// Null and blanks count as no arena, and the scene name is then made from campaign and battle:
    /// "battle.c1.1".
    /// </summary>
    [Theory]
    [InlineData(null, "battle.c1.1")]
    [InlineData("  ", "battle.c1.1")]
    [InlineData("arena_4", "arena_4")]
    public void ABattleWithoutAnArenaUsesTheDefault(string? arena, string scene) => Assert.Equal(scene, Battle("c1", "1", arena).scene);

    [Theory]
    [InlineData("", "1", "No campaign or battle provided: , 1")]
    [InlineData("c1", "", "No campaign or battle provided: c1, ")]
    [InlineData("c1", "99", "No battle found: c1, 99")]
    [InlineData("c99", "1", "No battle found: c99, 1")]
    public void AnUnknownBattleIsRefused(string campaign, string battle, string message) =>
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => Battle(campaign, battle)).Message);

    [Fact]
    public void ClanHelpUsesOnlyTheFirstThreeStacks()
    {
        var all = CreatureMetadata.EnsurePalette();
        // The level 5 stack is in the fourth slot and doesn't matter; below, a level 4 stack in
        // the first slot is enough to fail.
        SetSquad(3, 3, 3, 5);
        Assert.True(Battle("c1", "1").CheckArmyStars());
        SetSquad(4, 3, 3);
        Assert.False(Battle("c1", "1").CheckArmyStars());

        void SetSquad(params int[] levels)
        {
            var used = new List<CreatureMetadata>();
            for (var slot = 0; slot < levels.Length; slot++)
            {
                // Takes a different kind for each slot, also when levels repeat, and throws if the
                // palette has no unused kind of that level.
                var kind = all.First(creature => creature.level == levels[slot] && creature.leadership > 0 && !used.Contains(creature));
                used.Add(kind);
                player._unitsPicked[player.currentPreset][slot] = new(kind.className, 1);
            }
        }
    }
}
