/*
 * Checks which squads may enter special battles and what the player is told if they may not.
 * OnlineArenaRules is tested directly with JSON rules, while the event popups are opened by Open
 * with a squad in preset 0 and then given their limits. Those limits have to be set before the
 * frames in which the popup starts. The last test follows the two cooldown timers of the player
 * from the start of a search to the start of the battle.
 */
namespace Hexbanner.Tests;

/// <summary>Restrictions on squads in the arena and in battles of events.</summary>
public class SquadRuleTests : GameTest
{
    /// <summary>
    /// The entries of the array are alternatives, and so are the conditions within an entry. In the
    /// third row three Knights fulfil the rule, although five stacks of 4 to 5 stars are missing.
    /// Rules without a known condition accept no squad and give an empty sentence.
    /// </summary>
    [Theory]
    [InlineData("""[{"faction": {"faction": "knights", "count": 3}}]""", "Archer Monk Footman Wulf", true, "At least 3 stacks: Knights")]
    [InlineData("""[{"faction": {"faction": "knights", "count": 3}}]""", "Archer Monk Wulf", false, "At least 3 stacks: Knights")]
    // One condition of a rule is enough.
    [InlineData("""[{"faction": {"faction": "knights", "count": 3}, "level": {"min": 4, "max": 5, "count": 5}}]""",
        "Archer Monk Footman", true, "At least 3 stacks: Knights and all 5 stacks: 4–5 stars each")]
    [InlineData("""[{"profession": {"profession": "mage", "count": 2}}, {"level": {"min": 1, "max": 1, "count": 1}}]""",
        "Archer Monk", true, "At least 2 stacks: Mages or\nat least 1 stack: 1 star each")]
    // Only animals are beasts, unlike other creatures without a gender.
    [InlineData("""[{"gender": {"gender": "beast", "count": 2}}]""", "Wulf Bear", true, "At least 2 stacks: Animals")]
    [InlineData("""[{"gender": {"gender": "beast", "count": 1}}]""", "Archer Golem", false, "At least 1 stack: Animals")]
    [InlineData("""[{"gender": {"gender": "female", "count": 1}}]""", "Healer", true, "At least 1 stack: Women")]
    // Unknown rules of a later version.
    [InlineData("""[{"faction": {"faction": "dragons", "count": 1}}, {"mood": {"count": 1}}, {"level": {"max": 5}}]""", "Archer", false, "")]
    [InlineData("[]", "Archer", false, "")]
    public void AnArenaStageAcceptsSquadsThatFulfilARule(string rules, string squad, bool isFit, string sentence)
    {
        var stage = new OnlineArenaRules((JArray)JValue.FromJson(rules)!);
        Assert.Equal(isFit, stage.ValidatePreset(squad.Split(' ').Select(name => CreatureMetadata.Find(name)!)));
        Assert.Equal(sentence, stage.ParseRules());
    }

    /// <summary>
    /// Gives the player the Knights and 20 units of each named creature, and returns the popup
    /// before any frame has run, so that the caller can still set its limits.
    /// </summary>
    private static T Open<T>(string squad) where T : EventBattleStartPopup
    {
        var player = Player.current;
        ExampleGround.Show();
        player.AddFaction(CreatureFaction.Knights, forceAvailable: true);
        var creatures = squad.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => CreatureMetadata.Find(name)!).ToList();
        foreach (var creature in creatures)
            player.AddUnits(creature, 20);
        player.SetSquad(creatures, 0);
        var popup = Popup.Spawn(Popup.Prototype<T>());
        popup.totalFactions = 5;
        return popup;
    }

    /// <summary>
    /// Each row after the first breaks one requirement. Three Knights pass with a count of 3 but
    /// fail with 2, and a Wulf does not count towards the three. The goblins belong to a faction
    /// that Open does not add, and Titan, Champion and Archer have too many stars together.
    /// </summary>
    [Theory]
    [InlineData("Archer Footman Monk", 3, "", EventBattleStartPopup.ArmyErrorType.None)]
    [InlineData("Archer Footman Monk", 2, "", EventBattleStartPopup.ArmyErrorType.Units)]
    [InlineData("Archer Footman Wulf", 3, "", EventBattleStartPopup.ArmyErrorType.Units)]
    [InlineData("Archer Footman Monk", 3, "Knights", EventBattleStartPopup.ArmyErrorType.Factions)]
    [InlineData("Goblin GoblinSling Ogre", 3, "", EventBattleStartPopup.ArmyErrorType.UnavailableFactions)]
    [InlineData("Titan Champion Archer", 3, "", EventBattleStartPopup.ArmyErrorType.Stars)]
    public void ATeamFightRequiresAnUnusedFactionWithAHero(
        string squad, int minUnits, string used, EventBattleStartPopup.ArmyErrorType expected)
    {
        var popup = Open<DuelsTeamFightStartPopup>(squad);
        popup.minUnitsCount = minUnits;
        popup.usedFactions = used == "" ? [] : [Enum.Parse<CreatureFaction>(used)];
        Run(3);
        Assert.Equal(expected, popup.CheckRestrictions());
        // A valid squad would start the search, so the tap is tried with refused squads.
        if (expected == EventBattleStartPopup.ArmyErrorType.None)
            return;
        // The refusal must show the same text as the label in the popup.
        popup._buttonStartBattle.DoTap();
        Assert.Equal(popup._labelRestriction.text, EngineObject.FindObjectOfType<AlertPopup>()!.message);
    }

    /// <summary>A cancelled search starts a short cooldown, a battle a long one.</summary>
    [Fact]
    public void AnEventBattleStartsACooldown()
    {
        var popup = Open<DuelsFactionFightStartPopup>("Archer Footman Monk Peasant Healer");
        popup.battleTimer = 900;
        popup.battleCancel = 60;
        Run(3);
        var player = Player.current;
        // Set so that the later check proves that the tap clears it.
        player.onlineArenaBattle = true;
        popup._buttonStartBattle.DoTap();
        Assert.False(player.onlineArenaBattle);
        var search = EngineObject.FindObjectOfType<PvpMatchingPopup>()!;
        // Opening the search sets the short timer alone. It is rounded because it may already have
        // run for a moment.
        Assert.Equal((0, 60), (player.teamFightBattleTimer, MathF.Round(player.teamFightCancelTimer)));
        // Stands in for the moment at which an opponent is accepted. The 900 seconds of the battle
        // then replace the 60 seconds of the cancellation.
        Assert.True(search.onConsumeDuel!(null));
        Assert.Equal((900, 0), (player.teamFightBattleTimer, player.teamFightCancelTimer));
    }
}
