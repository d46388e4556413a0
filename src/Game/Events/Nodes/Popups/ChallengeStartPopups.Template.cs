/*
 * Builds the prototypes of the two challenge start popups in code and spawns each with sample
 * data. A Template method creates the popup through Special, whose callback fills the fields that
 * the popup's Configure methods use later. The treasure popup nests two more prototypes: it
 * instantiates the panel, which instantiates one slot per battle. The examples set the battle and
 * challenge data on the spawned popup themselves.
 */
namespace Hexbanner;

public sealed partial class ChallengeHeroBattleStartPopup
{
    [Template("Popups/ChallengeHeroBattleStartPopup")]
    private static ChallengeHeroBattleStartPopup Template() => Special<ChallengeHeroBattleStartPopup>(
        "ChallengeHeroBattleStartPopup.Title", "ChallengeHeroBattleStartPopup.Hint", hasAuto: false, (it, at) =>
        {
            const float FeetY = -74;
            Kit.Stretched(it.playerPanel, "stage_violet", 0, 50, 444, 280);
            it.iconHero = Kit.Clip(it.playerPanel, 0, FeetY, 1.2f);
            it.effectsSpriteLeft = Kit.Sprite(it.playerPanel, "fire", -150, 40, 92, "Map");
            it.effectsSpriteRight = Kit.Sprite(it.playerPanel, "fire", 150, 40, 92, "Map");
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
        // The challenge data starts as null and is read when the popup configures its hero and
        // reward label, so it has to be assigned to each spawned popup.
        var popup = Spawn(Prototype<ChallengeHeroBattleStartPopup>());
        popup.battleConfig = new ChallengeHeroBattleConfiguration(dungeon.dungeonData!, hero, dungeon, null);
        popup.challengeHeroData = hero;
    }
}

public sealed partial class ChallengeTreasureBattleStartPopup
{
    /// <summary>
    /// Shared by the frame and the hint area, so the whole frame reacts to the pointer.
    /// </summary>
    private const float SlotSize = 72;

    [Template("Popups/ChallengeTreasureBattleStartPopup")]
    private static ChallengeTreasureBattleStartPopup Template() => Special<ChallengeTreasureBattleStartPopup>(
        "ChallengeTreasureBattleStartPopup.Title", "ChallengeTreasureBattleStartPopup.Hint", hasAuto: false, (it, at) =>
        {
            it.challengePanel5Prototype = Templates.Of(Panel);
            var goal = Kit.Group(it.enemyPanel, "goal", 0, 0, -1);
            Kit.Sprite(goal, "glory", 0, -34, 150, "BattleEffects");
            it.trophySprite = Kit.Sprite(goal, "chest2", 0, -32, 112, "WorldMapObjs1");
            it.trophyArea = Kit.HintArea(goal, 0, -32, 112, 112);
            it.helpButton = Kit.PictureButton(goal, "button_hint", 176, -46, 56);
        });

    private static ChallengeTreasureBattleStartPanel Panel()
    {
        var at = new GameObject("ChallengeTreasureBattleStartPanel").transform;
        // The popup links this controller to its own, and each slot's controller is linked to this
        // one, so opacity passes down the chain.
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<ChallengeTreasureBattleStartPanel>(it =>
        {
            it.ground = Kit.Landscape(at, 444, 280).At(0, 50);
            it.opacityController = node;
            it.slotPrototype = Templates.Of(Slot);
            // Used for columns and rows alike; with slots of 72 it leaves a gap of 8.
            it.slotsSpacingX = 80;
            // Half the spacing, so two rows lie evenly around the height of a single one: 102 + 40
            // = 142 and 142 - 80 = 62.
            it._up = 40;
            // Reads slotsSpacingX, so that must be set first. Five columns span 0 to 320, and
            // starting at -160 centres them.
            it.slotsContainer = Kit.Group(at, "slots", -2 * it.slotsSpacingX, 102);
        });
    }

    private static ChallengeTreasureBattleStartSlot Slot()
    {
        var at = new GameObject("ChallengeTreasureBattleStartSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        Kit.Sprite(at, "portrait_red", 0, 0, SlotSize);
        return at.gameObject.AddComponent<ChallengeTreasureBattleStartSlot>(it =>
        {
            it.opacityController = node;
            // Stays empty until Set loads the enemy's sprite, which it skips for won battles.
            it.portrait = Kit.Sprite(at, "", 0, 0, 0, "WorldMapObjs1");
            // Gives 59, to which Set scales the longer side: a portrait 118 wide gets the scale
            // 0.5.
            it.portraitSize = SlotSize - 13;
            it.tick = Kit.Sprite(at, "tick", 0, 0, 56);
            it.area = Kit.HintArea(at, 0, 0, SlotSize, SlotSize);
        });
    }

    [Example("battle-start-treasure")]
    private static void Show() => Show("ChallengeTreasure1", 2);

    /// <summary>
    /// Seven wins tick the slots 0 to 6 and so reach the second row, if the series is that long.
    /// </summary>
    [Example("battle-start-treasure-long")]
    private static void ShowLong() => Show("ChallengeTreasure2", 7);

    private static void Show(string story, int won)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var treasure = SampleNode.Add<ChallengeTreasureEvent>();
        // The story name selects the script method that must create challengeData before the next
        // line reads it, and it also forms the key of the help text below.
        new GameObject("Story").AddComponent<AdventureWorldMapScript>().SendMessage(story, treasure);
        var data = treasure.challengeData!;
        data.loot = ChallengeTreasureEvent.GetLootFromJson("c1", "1_3_s1");
        var popup = Spawn(Prototype<ChallengeTreasureBattleStartPopup>());
        popup.battleConfig = new ChallengeTreasureBattleConfiguration(data, treasure, won);
        popup.challengeData = data;
        popup.countWinBattle = won;
        popup.NameTrophySprite = "chest2";
        popup.rules = Localization.GetMessage($"AdventureWorldMapScript.{story}Help.1");
    }
}
