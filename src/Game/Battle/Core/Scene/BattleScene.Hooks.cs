/*
 * Creates the bubbles, arrows and popups shown over the battle, and turns touches during an ally's
 * turn into help arrows. Tile bubbles go through ShowAtTile, which converts the field position to
 * HUD coordinates, and info popups through MakeInfo; both kinds are activated by Show. The
 * per-frame method only reports a touched tile through the player's onHelpArrowSend, whereas
 * ShowHelpArrow displays an arrow for a limited time. Both cameras and the prototypes, except that
 * of the settings popup, must be set before they are needed here.
 */
using System.Collections;

namespace Hexbanner;

// What lessons, popups and allies show over the field.
public sealed partial class BattleScene
{
    private const float BubbleDepth = 10;
    private const float ArrowDepth = 40;
    private const float HelpArrowSeconds = 5;

    private bool _isHelpArrowEnabled;

    /// <summary>A lesson has the word, and tells the person what to do.</summary>
    public bool isTeaching => tutorial is { isRunning: true };

    /// <summary>A bubble above the creature on the tile; it may go where the creature goes.</summary>
    public BattleTutorialMessage ShowTutorialMessage(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessagePrototype!, tile, text, follow, BubbleDepth);

    public BattleTutorialMessageArrow ShowTutorialMessageArrow(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessageArrowPrototype!, tile, text, follow);

    public BattleTutorialMessageCorner ShowTutorialMessageWait(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessageWaitPrototype!, tile, text, follow);

    public BattleTutorialMessageCorner ShowTutorialMessageCenter(FieldTile tile, string text, bool follow) =>
        ShowAtTile(tutorialMessageCenterPrototype!, tile, text, follow);

    /// <summary>
    /// Passes follow as false, so the arrow isn't tied to a creature on the tile.
    /// </summary>
    public BattleTutorialMessageArrow ShowArrow(FieldTile tile) => ShowAtTile(arrowPrototype!, tile, "", false);

    /// <summary>A bubble that is about a place of the HUD.</summary>
    public static T ShowTutorialMessage<T>(T prototype, Vector3 place, string text) where T : BattleTutorialMessage
    {
        var bubble = Instantiate(prototype, place);
        bubble.text = text;
        return Show(bubble);
    }

    private T ShowAtTile<T>(T prototype, FieldTile tile, string text, bool follow, float depth = ArrowDepth)
        where T : BattleTutorialMessage
    {
        // The converted Z is replaced, so the depth argument alone decides it: 10 for the message
        // bubble, 40 for callers that omit it.
        var bubble = ShowTutorialMessage(prototype, ToHud(tile.transform.position) with { Z = depth }, text);
        // Set after the bubble has been activated, so code that runs during activation can't rely
        // on subject or followed.
        bubble.subject = tile.creature != null ? BattleTutorialMessage.Stack : BattleTutorialMessage.Tile;
        if (follow && tile.creature != null)
            bubble.followed = tile.creature.transform;
        return bubble;
    }

    /// <summary>Where the HUD's camera sees what the field's camera shows at a place.</summary>
    private Vector3 ToHud(Vector3 place) => uiCamera!.ScreenToWorld(worldCamera!.WorldToScreen(place));

    /// <summary>An ally points at a tile.</summary>
    public void ShowHelpArrow(FieldTile tile) => StartCoroutine(ShowArrowForTime(tile));

    private IEnumerator ShowArrowForTime(FieldTile tile)
    {
        var arrow = ShowArrow(tile);
        yield return new WaitSeconds(HelpArrowSeconds);
        // The arrow can be gone before the five seconds are over, for instance closed by something
        // else.
        if (arrow != null)
            arrow.Close();
    }

    public UnitInfoShortPopup ShowUnitInfo(CreatureMetadata metadata)
    {
        var popup = Instantiate(unitInfoPopupPrototype!);
        popup.creature = metadata;
        return Show(popup);
    }

    public UnitInfoFullPopup ShowUnitInfoFull(CreatureMetadata metadata)
    {
        var popup = Instantiate(unitInfoFullPopupPrototype!);
        popup.creature = metadata;
        return Show(popup);
    }

    public InfoPopup ShowInfo(string title, string text, QvSpriteBundle? iconSpriteBundle, string iconSprite)
    {
        var popup = MakeInfo(title, text);
        (popup.iconSpriteBundle, popup.iconSprite) = (iconSpriteBundle, iconSprite);
        return Show(popup);
    }

    public InfoPopup ShowInfo(string title, string text, string creatureSwf, string assetName)
    {
        var popup = MakeInfo(title, text);
        (popup.creatureSwf, popup.assetName) = (creatureSwf, assetName);
        return Show(popup);
    }

    private InfoPopup ShowInfo(Activatable thing)
    {
        var title = Localization.GetMessage($"Placeables.{thing.helpId}.Title");
        var text = Localization.GetMessage($"Placeables.{thing.helpId}.Description");
        // An empty creatureSwf selects the variant with an icon; otherwise creatureSwf and
        // assetName are handed to the popup.
        var popup = thing.creatureSwf == ""
            ? ShowInfo(title, text, thing.iconSpriteBundle, thing.iconSprite)
            : ShowInfo(title, text, thing.creatureSwf, thing.assetName);
        if (popup.image != null)
            popup.image.offset = thing.imageOffset;
        return popup;
    }

    /// <summary>
    /// Returns the popup before Show is called, so that callers can fill in the picture first.
    /// </summary>
    private InfoPopup MakeInfo(string title, string text)
    {
        var popup = Instantiate(infoPopupPrototype!, new Vector3(0, 0, PromptDepth));
        (popup.title, popup.description) = (title, text);
        return popup;
    }

    private static T Show<T>(T popup) where T : Component
    {
        popup.gameObject.SetActive(true);
        return popup;
    }

    /// <summary>
    /// Doesn't go through Show, so nothing here activates the chat.
    /// </summary>
    public Chat OpenChat() => Instantiate(chatPrototype!, new Vector3(0, 0, PromptDepth));

    public void OnButtonSettingsTap()
    {
        if (settingsPopupPrototype != null)
            Popup.Spawn(settingsPopupPrototype);
    }

    public void SetHelpArrowEnabled(bool flag) => _isHelpArrowEnabled = flag;

    /// <summary>While the ally acts, the player can point at tiles for him.</summary>
    protected override void EachFrame()
    {
        // Pointing also pauses while the help button is selected; that button is only looked at
        // when isSeen holds.
        if (!_isHelpArrowEnabled || currentPlayer == null || currentPlayer.side != PlayerSide.Ally || touchLayer is null
            || (isSeen && ui!.helpButton != null && ui.helpButton.isSelected))
            return;
        var touches = touchLayer.Touches;
        // Only a touch that has just begun counts, so a finger held down doesn't keep sending
        // arrows. Several fingers can each send one.
        for (var i = touches.Count - 1; i >= 0; i--)
            if (touches[i].State == QvTouchState.Began && FindPointedTile(touches[i].Position) is { } tile)
                Player.current.onHelpArrowSend.Fire(tile);
    }

    /// <summary>The outer ends of the middle row lie below the heroes, and are left to them.</summary>
    private FieldTile? FindPointedTile(Vector2 place)
    {
        var tile = field.GetTileAtPosition(place.X, place.Y);
        if (tile is null || tile.isHidden)
            return null;
        // In tile (1, 3) a touch at x -420 is the hero's and gives null, while one at -380 still
        // gives the tile; tile (8, 3) mirrors this beyond 400.
        var isHeros = (tile.index == new IntVector2(1, 3) && place.X < -400)
            || (tile.index == new IntVector2(8, 3) && place.X > 400);
        return isHeros ? null : tile;
    }
}
