/*
 * Spawns start popups for several kinds of dungeon, filled with sample data. Each example creates
 * a dungeon event through SampleNode, which also opens the sample game, builds a battle
 * configuration from it and passes that to Open. Values that only one kind of popup needs are set
 * on the popup that Open returns. The popups dereference these values while configuring
 * themselves, so they must be set before that happens.
 */
namespace Hexbanner;

internal static class DungeonStartExamples
{
    /// <summary>
    /// T has to match the configuration, since the limited and survival popups cast battleConfig to
    /// their own configuration type.
    /// </summary>
    private static T Open<T>(BattleConfiguration battle) where T : BattleStartPopup
    {
        ExampleGround.Show();
        var popup = Popup.Spawn(Popup.Prototype<T>());
        popup.battleConfig = battle;
        return popup;
    }

    [Example("battle-start-dungeon")]
    private static void ShowDungeon()
    {
        var dungeon = SampleNode.AddDungeon<DungeonEvent>("c1", "1_10_2_dungeon");
        Open<BattleStartPopup>(new DungeonBattleConfiguration(dungeon.dungeonData!, dungeon, null));
    }

    [Example("battle-start-limited")]
    private static void ShowLimited()
    {
        var dungeon = SampleNode.AddDungeon<DungeonLimitedEvent>("c2", "2_6_1_dungeon");
        // The battle and the popup share this object, so both follow the same rule. The 3 in
        // negativeText repeats minCountType and must change with it: with two mages in the squad,
        // 3 - 2 = 1 is missing and negativeText is shown.
        var data = new DungeonLimitedData
        {
            typeClass = "mage",
            profession = CreatureProfession.Mage,
            goldCoeff = 1.5f,
            minCountType = 3,
            negativeText = Localization.GetMessageFormat(
                "AdventureWorldMapScript.DungeonLimited1.1", 3, Localization.GetMessage("CreatureAttributes.Mage.Title")),
            positiveText = Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2"),
            translateProfession = Localization.GetMessage("CreatureAttributes.Mage.Title"),
        };
        Open<DungeonLimitedBattleStartPopup>(new DungeonLimitedBattleConfiguration(dungeon.dungeonData!, data, dungeon, null)).data = data;
    }

    [Example("battle-start-survival")]
    private static void ShowSurvival()
    {
        var dungeon = SampleNode.AddDungeon<DungeonSurvivalEvent>("c6", "6_5_1_dungeon");
        // The constructor reports the number of stacks through its out parameter, and the popup
        // prints it as the total.
        var battle = new DungeonSurvivalBattleConfiguration(dungeon.dungeonData!, dungeon, dungeon.data, out var stacks, null);
        Open<DungeonSurvivalBattleStartPopup>(battle).count = stacks;
    }

    [Example("battle-start-faction")]
    private static void ShowFaction()
    {
        var dungeon = SampleNode.AddDungeon<FactionDungeonEvent>("c4", "4_10_1_dungeon");
        // Comes before the configuration is built and before factionData is read, so both work
        // with the updated event.
        dungeon.UpdateDataEvent();
        var popup = Open<FactionDungeonBattleStartPopup>(new FactionDungeonBattleConfiguration(dungeon.dungeonData!, dungeon, null));
        popup.data = dungeon.factionData;
        popup.factionEvent = dungeon;
    }

    [Example("battle-start-random")]
    private static void ShowRandom()
    {
        var dungeon = SampleNode.AddDungeon<RandomDungeonEvent>("c5", "5_2_1_dungeon");
        // C# evaluates the target of an assignment first, so randomData is read only after the
        // configuration's constructor has run.
        Open<RandomDungeonBattleStartPopup>(new RandomDungeonBattleConfiguration(dungeon.dungeonData!, dungeon, null)).data =
            dungeon.randomData;
    }

    [Example("battle-start-restricted")]
    private static void ShowRestricted()
    {
        var dungeon = SampleNode.AddDungeon<RestrictedSquadDungeonEvent>("c3", "3_8_1_dungeon");
        Open<RestrictedSquadDungeonBattleStartPopup>(
            new RestrictedSquadDungeonBattleConfiguration(dungeon.dungeonData!, dungeon, null)).data = dungeon.restrictedSquadData;
    }
}
