// Battles and popups of dungeons that aren't built yet. Whoever adds the real thing removes its lines
// here.
namespace Hexbanner;

public partial class DungeonLimitedBattleStartPopup : BattleStartPopup { public DungeonLimitedData data; }
public partial class DungeonSurvivalBattleStartPopup : BattleStartPopup { public int count; }
public partial class FactionDungeonBattleStartPopup : BattleStartPopup { public FactionDungeonData data; public FactionDungeonEvent factionEvent; }
public partial class RandomDungeonBattleStartPopup : BattleStartPopup { public RandomDungeonData data; }
public partial class RestrictedSquadDungeonBattleStartPopup : BattleStartPopup { public RestrictedSquadDungeonData data; }

public partial class ChallengeHeroBattleStartPopup : Popup
{
    public BattleConfiguration battleConfig;
    public ChallengeHeroData challengeHeroData;
    public Action? onCancel;
    public Transform playerPanel;
}

public partial class ChallengeTreasureBattleStartPopup : Popup
{
    /// <summary>
    /// Made by ChallengeTreasureEvent from the same challenge data and victory count that it
    /// assigns to the next two fields, so the three must agree.
    /// </summary>
    public BattleConfiguration battleConfig;
    public ChallengeTreasureData challengeData;
    /// <summary>
    /// Also the index of the next battle, and below the length of the challenge, because the event
    /// opens no popup once all battles are won.
    /// </summary>
    public int countWinBattle;
    public string NameTrophySprite;
    /// <summary>
    /// The event uses the first to drop its own reference to the battle configuration, and the
    /// second to leave the node.
    /// </summary>
    public Action? onBeforeStartBattle, onCancel, OnHelp;
}

public partial class NodeEventCooldownPopup : Popup
{
    public CooldownEvent node;
    public bool startBattle;
    public string availableText, waitText, availableButtonText;
}
