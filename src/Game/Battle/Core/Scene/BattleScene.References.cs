namespace Hexbanner;

// The HUD and visual templates, set by the arena's template. A simulated battle only has the defence spell.
public sealed partial class BattleScene
{
    // Indices of the help icons in the HUD.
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

    /// <summary>The spell that a stack casts on itself to defend.</summary>
    public Spell defenseSpell;

    public BattleSceneUI? ui;

    /// <summary>The HUD, where there must be one.</summary>
    public BattleSceneUI hud => ui ?? throw new InvalidOperationException("This battle has no HUD.");

    public BattleSceneTimer? battleSceneTimer;
    public Popup? settingsPopupPrototype;
    public QvTextMesh? playerRunes;
    public QvTextMesh? allyRunes;
    public QvTextMesh? enemyRunes;
    public QvTextMesh? enemyAllyRunes;
    public GameObject? damageIndicatorPrototype;
    public GameObject? criticalDamageIndicatorPrototype;
    public GameObject? rawDamageIndicatorPrototype;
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

    /// <summary>The field's camera zooms in.</summary>
    public bool zoomIn;

    /// <summary>For developers: disables highlighting of the tile below the mouse.</summary>
    public bool disableHover;
}
