namespace Hexbanner;

/// <summary>A lesson: the steps through which a <see cref="BattleTutorial"/> leads, and the hints that go with them.</summary>
public abstract class BattleTutorialLogic : Component
{
    private const float ReadingSeconds = 180;

    /// <summary>The player's variable that remembers that the lesson was given; empty remembers nothing.</summary>
    public string className = "";

    public BattleScene scene { get; private set; }

    /// <summary>A null step holds the battle for a frame.</summary>
    public abstract IEnumerable<BattleTutorialState?> Logic();

    public static string GetMessage(string id) => Localization.TryGetMessage(id + ".Tap", out var own)
        ? own
        : Localization.GetMessage(id).Replace("{ClickTapCapImp}", Localization.GetMessage("Common.TapCapImp"));

    /// <summary>Becomes the battle's one lesson.</summary>
    public void Join(BattleScene battle) => (scene, battle.tutorial) = (battle, new BattleTutorial(this));

    public void MarkAsGiven()
    {
        if (className == "")
            return;
        Player.current.variables[className] = true;
        SaveManager.Save(Player.current, true);
    }

    /// <summary>This battle has no room for the lesson: it is due again in the next one.</summary>
    protected void Postpone() => className = "";

    protected static string GetMessage(string id, int number) => string.Format(null, GetMessage(id), number);

    /// <summary>Holds the battle until the player has read the bubble.</summary>
    protected static BattleTutorialState Read(BattleTutorialMessage bubble) => bubble.WaitTutorial(ReadingSeconds);

    /// <summary>A bubble that tells about a tile.</summary>
    protected BattleTutorialMessageCorner Tell(FieldTile tile, string text, bool down = true, bool right = false) =>
        scene.ShowTutorialMessageWait(tile, text, false).Turn(down, right);

    /// <summary>A bubble whose arrow asks for a tap on a tile.</summary>
    protected BattleTutorialMessageCorner Point(FieldTile tile, string text, bool right = false, bool follow = false) =>
        scene.ShowTutorialMessageArrow(tile, text, follow).Turn(false, right);

    // The same above a button of the HUD or of a popup.
    protected BattleTutorialMessageCorner Tell(QvButtonBase button, string text, bool right = false) =>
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
