namespace Hexbanner;

/// <summary>
/// Base of all tutorials: a sequence of states for <see cref="BattleTutorial"/>, with the hint bubbles that belong to them.
/// </summary>
public abstract class BattleTutorialLogic : Component
{
    private const float ReadingSeconds = 180;

    /// <summary>The player variable that is set when the tutorial is finished; empty for none.</summary>
    public string className = "";

    public BattleScene scene { get; private set; }

    /// <summary>The states in their order. A null state pauses the battle for one frame.</summary>
    public abstract IEnumerable<BattleTutorialState?> Logic();

    public static string GetMessage(string id) => Localization.TryGetMessage(id + ".Tap", out var own)
        ? own
        : Localization.GetMessage(id).Replace("{ClickTapCapImp}", Localization.GetMessage("Common.TapCapImp"));

    /// <summary>Registers this as the battle's tutorial.</summary>
    public void Join(BattleScene battle) => (scene, battle.tutorial) = (battle, new BattleTutorial(this));

    public void MarkAsGiven()
    {
        if (className == "")
            return;
        Player.current.variables[className] = true;
        SaveManager.Save(Player.current, true);
    }

    /// <summary>Keeps the tutorial from being marked as finished, so that it starts again in the next battle.</summary>
    protected void Postpone() => className = "";

    protected static string GetMessage(string id, int number) => string.Format(null, GetMessage(id), number);

    /// <summary>Pauses the battle until the player has clicked the bubble away.</summary>
    protected static BattleTutorialState Read(BattleTutorialMessage bubble) => bubble.WaitTutorial(ReadingSeconds);

    /// <summary>Shows a bubble with information about a tile.</summary>
    protected BattleTutorialMessageCorner ShowText(FieldTile tile, string text, bool down = true, bool right = false) =>
        scene.ShowTutorialMessageWait(tile, text, false).Turn(down, right);

    /// <summary>Shows a bubble with an arrow at a tile that the player has to click.</summary>
    protected BattleTutorialMessageCorner Point(FieldTile tile, string text, bool right = false, bool follow = false) =>
        scene.ShowTutorialMessageArrow(tile, text, follow).Turn(false, right);

    // The same for buttons of the HUD or of a popup.
    protected BattleTutorialMessageCorner ShowText(QvButtonBase button, string text, bool right = false) =>
        ShowAt(button, scene.tutorialMessageWaitPrototype!, text).Turn(true, right);

    protected BattleTutorialMessageCorner Point(QvButtonBase button, string text, bool right = false) =>
        ShowAt(button, scene.tutorialMessageArrowPrototype!, text).Turn(true, right);

    private static BattleTutorialMessageCorner ShowAt(QvButtonBase button, BattleTutorialMessageCorner prototype, string text)
    {
        var place = button.transform.position;
        place.Z = Math.Min(BattleTutorialMessage.HudDepth, place.Z - 2);
        var bubble = BattleScene.ShowTutorialMessage(prototype, place, text);
        bubble.subject = BattleTutorialMessage.Button;
        bubble.followed = button.transform;
        return bubble;
    }
}
