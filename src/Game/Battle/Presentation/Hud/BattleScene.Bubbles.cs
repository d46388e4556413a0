namespace Hexbanner;

// The speech bubbles and arrows of tutorials.
public sealed partial class BattleScene
{
    private const float BubbleDepth = 10;
    private const float ArrowDepth = 40;

    /// <summary>A tutorial is currently giving instructions.</summary>
    public bool isTeaching => tutorial is { isInstructing: true };

    /// <summary>A speech bubble above the creature on the tile; it can follow the creature.</summary>
    public BattleTutorialMessage ShowTutorialMessage(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessagePrototype!, tile, text, follow, BubbleDepth);

    public BattleTutorialMessageArrow ShowTutorialMessageArrow(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessageArrowPrototype!, tile, text, follow);

    public BattleTutorialMessageCorner ShowTutorialMessageWait(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessageWaitPrototype!, tile, text, follow);

    public BattleTutorialMessageCorner ShowTutorialMessageCenter(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessageCenterPrototype!, tile, text, follow);

    public BattleTutorialMessageArrow ShowArrow(FieldTile tile) => ShowAtTile(arrowPrototype!, tile, "", false);

    /// <summary>A speech bubble that points at a position in the HUD.</summary>
    public static T ShowTutorialMessage<T>(T prototype, Vector3 place, string text) where T : BattleTutorialMessage
    {
        var bubble = Instantiate(prototype, place);
        bubble.text = text;
        return Show(bubble);
    }

    private T ShowAtTile<T>(T prototype, FieldTile tile, string text, bool follow, float depth = ArrowDepth)
        where T : BattleTutorialMessage
    {
        var bubble = ShowTutorialMessage(prototype, ToHud(tile.transform.position) with { Z = depth }, text);
        bubble.subject = tile.creature != null ? BattleTutorialMessage.Stack : BattleTutorialMessage.Tile;
        if (follow && tile.creature != null)
            bubble.followed = tile.creature.transform;
        return bubble;
    }

    /// <summary>Converts a position on the field into the coordinates of the HUD's camera.</summary>
    public Vector3 ToHud(Vector3 place) => uiCamera!.ScreenToWorld(worldCamera!.WorldToScreen(place));
}
