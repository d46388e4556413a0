namespace Hexbanner.Tests;

public class SquadCompletionTests : PlayerTest
{
    /// <summary>Returns the suggested squad, or null.</summary>
    private static string? Complete(string owned, string squad, CreatureProfession profession, int need)
    {
        foreach (var name in owned.Split(' '))
            player.AddUnits(Creature(name), 10);
        player.SetSquad([.. squad.Split(' ').Select(CreatureMetadata.Find)], 0);
        return SquadCompletion.Find(player, profession, need) is { } found
            ? string.Join(" ", found.squad.Select(slot => slot.creature?.className ?? "-"))
            : null;
    }

    // The strongest creatures are added first, to the first slot without a ranged stack.
    [Theory]
    [InlineData("Footman Archer Scout Hunter", "Footman", 2, "Hunter Archer - - -")]
    [InlineData("Footman Archer Hunter", "Archer Footman", 1, "Archer Hunter - - -")]
    // The squad already has the maximum of 15 stars, so the weakest stack and another one are replaced.
    [InlineData("Mercenary Orc Ogre Bosun Assassin Undertaker", "Mercenary Orc Ogre Bosun Assassin", 1, "- Undertaker Ogre Bosun Assassin")]
    // With the strongest one, five stacks would exceed 15 stars.
    [InlineData("Footman Undertaker Arbalester Huntsman Sniper Outlaw Hostess", "Footman", 5, "Huntsman Arbalester Hostess Sniper Outlaw")]
    [InlineData("Footman Archer", "Footman", 2, null)]
    public void SquadCompletionAddsTheMissingCreatures(string owned, string squad, int need, string? expected)
    {
        Assert.Equal(expected, Complete(owned, squad, CreatureProfession.Archer, need));
        Assert.Equal(squad, string.Join(" ", player.GetPickedList().Select(unit => unit.name)));
    }

    [Fact]
    public void ExchangedStacksHaveSimilarStrength()
    {
        foreach (var name in new[] { "Hunter", "PirateGirl", "GhostShooter", "Scout" })
            player.AddUnits(Creature(name), 10);
        var found = SquadCompletion.Find(player, CreatureProfession.Archer, 1)!;
        var seen = new HashSet<string>();
        for (var i = 0; i < 50; i++)
        {
            found.ExchangeRandomly();
            seen.Add(found.squad[0].creature!.className);
        }
        Assert.Equal(["GhostShooter", "Hunter", "PirateGirl"], seen.Order());
    }
}
