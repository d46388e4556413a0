namespace Hexbanner;

// What the arena's template gives the scene: the HUD and the templates of what is shown. A battle without
// pictures has only the defence spell.
public sealed partial class BattleScene
{
    // Places in the HUD's help icons.
    public const int HelpSpecialAction = 0;
    public const int HelpWait = 1;
    public const int HelpDefense = 2;
    public const int HelpRage = 3;
    public const int HelpMana = 4;
    public const int HelpCourage = 5;
    public const int HelpRunes = 6;
    public const int HelpSpecial2Action = 7;

    public const string EyeModeActiveKey = "EyeModeActive";
    public const string SpeedModeActiveKey = "SpeedModeActive";
    public const string MissSound = "ui_miss";

    /// <summary>What a stack does that defends itself.</summary>
    public Spell defenseSpell;

    public BattleSceneUI? ui;
    public BattleSceneTimer? battleSceneTimer;
    public Popup? settingsPopupPrototype;
    public QvTextMesh? playerRunes;
    public QvTextMesh? allyRunes;
    public QvTextMesh? enemyRunes;
    public QvTextMesh? enemyAllyRunes;
    public GameObject? damageIndicatorPrototype;
    public GameObject? criticalDamageIndicatorPrototype;
    public GameObject? healingIndicatorPrototype;
    public GameObject? missIndicatorPrototype;
    public GameObject? evasionIndicatorPrototype;
    public GameObject? creatureStackIndicationPrototype;
    public AnimationBase? waitAnimation;
    public GameObject? creatureCountAnimationPrototype;
    public GameObject? creatureHitAnimationPrototype;
    public GameObject? itemResourceAnimationPrototype;
    public BattleEndPopup? winPopup;
    public UnitInfoShortPopup? unitInfoPopupPrototype;
    public UnitInfoFullPopup? unitInfoFullPopupPrototype;
    public InfoPopup? infoPopupPrototype;
    public Chat? chatPrototype;
    public BattleTutorialMessageArrow? arrowPrototype;
    public BattleTutorialMessage? tutorialMessagePrototype;
    public BattleTutorialMessageArrow? tutorialMessageArrowPrototype;
    public BattleTutorialMessageCorner? tutorialMessageWaitPrototype;
    public BattleTutorialMessageCorner? tutorialMessageCenterPrototype;
    public QvSpriteBundle? uiSpriteBundle;
    public QvSpriteBundle? abilitiesSpriteBundle;
    public QvSpriteBundle?[]? preloadSpriteBundles;
    public string[]? preloadSounds;
    public GameObject? help;
    public DiamondShopPopup? blessPopupPrototype;
    public GameObject? leagueAnimationPrototype;
    public GameObject? battleHeroBubblePrototype;
    public ParticleAnimation? playerParticle;
    public ParticleAnimation? playerParticleAnim;

    public QvInputLayer? touchLayer;
    public Camera? worldCamera;
    public Camera? uiCamera;

    /// <summary>The field's camera goes nearer.</summary>
    public bool zoomIn;

    /// <summary>For developers: no tile is marked below the pointer.</summary>
    public bool disableHover;
}
