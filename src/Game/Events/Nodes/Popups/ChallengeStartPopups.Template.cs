namespace Hexbanner;

public sealed partial class ChallengeHeroBattleStartPopup
{
    [Template("Popups/ChallengeHeroBattleStartPopup")]
    private static ChallengeHeroBattleStartPopup Template() =>
        Special<ChallengeHeroBattleStartPopup>("ChallengeHeroBattleStartPopup.Title", (it, at) =>
        {
            Kit.Stretched(it.playerPanel, "stage_violet", 0, 50, 444, 280);
            it.iconHero = Kit.Clip(it.playerPanel, 0, -76, 1.15f);
            it.effectsSpriteLeft = Kit.Picture(it.playerPanel, "fire", -150, 0, 72, "Map");
            it.effectsSpriteRight = Kit.Picture(it.playerPanel, "fire", 150, 0, 72, "Map");
        });

    [Example("battle-start-hero")]
    private static void Show()
    {
        ExampleGround.Show();
        var dungeon = SampleNode.AddDungeon<ChallengeHeroEvent>("c1", "1_9_1_dungeon");
        var hero = new ChallengeHeroData
        {
            effects = "daggers",
            skinId = "RoguesCommon",
            coeffGold = 2,
            indexFactions = (int)CreatureFaction.Rogues,
            dataPlayer = dungeon.dungeonData!,
        };
        var popup = Spawn(Prototype<ChallengeHeroBattleStartPopup>());
        popup.battleConfig = new ChallengeHeroBattleConfiguration(dungeon.dungeonData!, hero, dungeon, null);
        popup.challengeHeroData = hero;
    }
}

public sealed partial class ChallengeTreasureBattleStartPopup
{
    private const float SlotSize = 68;

    [Template("Popups/ChallengeTreasureBattleStartPopup")]
    private static ChallengeTreasureBattleStartPopup Template() =>
        Special<ChallengeTreasureBattleStartPopup>("ChallengeTreasureBattleStartPopup.Title", (it, at) =>
        {
            it.challengePanel5Prototype = Templates.Of(Panel);
            it.trophySprite = Kit.Picture(at, "chest2", 229, 254, 120, "WorldMapObjs1");
            it.helpButton = Kit.PictureButton(at, "button_hint", 412, 244, 56);
        });

    private static ChallengeTreasureBattleStartPanel Panel()
    {
        var at = new GameObject("ChallengeTreasureBattleStartPanel").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<ChallengeTreasureBattleStartPanel>(it =>
        {
            Kit.Sheet(at, 0, 10, 444, 200);
            it.opacityController = node;
            it.slotPrototype = Templates.Of(Slot);
            it.slotsContainer = Kit.Group(at, "slots", -2 * it.slotsSpacingX, 10);
        });
    }

    private static ChallengeTreasureBattleStartSlot Slot()
    {
        var at = new GameObject("ChallengeTreasureBattleStartSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        Kit.Picture(at, "portrait_red", 0, 0, SlotSize);
        return at.gameObject.AddComponent<ChallengeTreasureBattleStartSlot>(it =>
        {
            it.opacityController = node;
            it.portrait = Kit.Picture(at, "army_bandit", 0, -26, 54, "WorldMapObjs1");
            it.tick = Kit.Picture(at, "tick", 0, 0, 52);
        });
    }

    [Example("battle-start-treasure")]
    private static void Show() => Show("ChallengeTreasure1", 2);

    [Example("battle-start-treasure-long")]
    private static void ShowLong() => Show("ChallengeTreasure2", 7);

    private static void Show(string story, int won)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var treasure = SampleNode.Add<ChallengeTreasureEvent>();
        new GameObject("Story").AddComponent<AdventureWorldMapScript>().SendMessage(story, treasure);
        var data = treasure.challengeData!;
        data.loot = ChallengeTreasureEvent.GetLootFromJson("c1", "1_3_s1");
        var popup = Spawn(Prototype<ChallengeTreasureBattleStartPopup>());
        popup.battleConfig = new ChallengeTreasureBattleConfiguration(data, treasure, won);
        (popup.challengeData, popup.countWinBattle, popup.NameTrophySprite) = (data, won, "chest2");
    }
}
