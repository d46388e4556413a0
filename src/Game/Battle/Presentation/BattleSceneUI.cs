/*
 * Gives the battle one component through which to reach its controls. The single controls are
 * nullable and start out null, so test each before use; the arrays start empty and can be looped
 * over without a check.
 */
namespace Hexbanner;

/// <summary>The buttons and labels of the battle.</summary>
public partial class BattleSceneUI : Component
{
    public SpellsButton? rageButton;
    public ActionButton[] specialButton = [];
    public QvButtonBase? waitButton;
    public QvButtonBase? defenseButton;
    public QvButtonBase? exitButton;
    public HelpButton? helpButton;
    public HelpButton? eyeButton;
    public HelpButton? speedButton;
    public HelpButton? aiBattleButton;
    public QvButtonBase? heroEnemyButton;
    public QvSprite? heroEnemy;
    public QvTextMesh? duelEnemyTextMana;
    public Transform? doubleFrameTransform;
    public GameObject? autobattlePanel;
    public QvTextMesh? autobattleLabel;
    public QvButtonBase[] helpIconButtons = [];

    public bool isHelpRunning => false;

    public void Configure(BattleScene scene) { }
    public void StopHelpLogic() { }
}
