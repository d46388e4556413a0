/*
 * Builds the object tree of the battle HUD from code and stores its parts in the component's
 * fields. Template creates groups anchored to the screen's edges, then fills them through
 * AddCorners, AddDuelPanel and AddTurnButtons, and adds the clock area and the hints. HudButton
 * and Toggle make the round buttons, and BlockFieldTaps gives each a touch layer. Tap handlers for
 * the corner buttons are assigned later, in Configure.
 */
namespace Hexbanner;

public sealed partial class BattleSceneUI
{
    /// <summary>
    /// Measured from the upper edge groups, so negative values lie below the edge.
    /// </summary>
    private const float Row = -40;

    /// <summary>The area of a round button. Its picture is larger, because it includes a shadow, and would overlap the next button.</summary>
    private static readonly Rect roundArea = new(-32, -36, 64, 72);

    /// <summary>The height of the names and buttons at the upper edge.</summary>
    internal const float TopRowHeight = 74;

    [Template("Battle/UI")]
    private static BattleSceneUI Template()
    {
        var root = new GameObject("UI");
        var at = root.transform;
        // Added before the contents, because BlockFieldTaps searches the parents of each button
        // for an opacity controller.
        root.AddComponent<QvOpacityController>();
        return root.AddComponent<BattleSceneUI>(it =>
        {
            it.topLeftButtons = Edge(at, "topLeft", -512, 384, QvAnchorHorizontal.Left, QvAnchorVertical.Top);
            it.topRightButtons = Edge(at, "topRight", 512, 384, QvAnchorHorizontal.Right, QvAnchorVertical.Top);
            it.middleRightButtons = Edge(at, "middleRight", 470, 0, QvAnchorHorizontal.Right, QvAnchorVertical.Center);
            AddCorners(it, it.topLeftButtons.transform, it.topRightButtons.transform);
            AddDuelPanel(it, it.topRightButtons.transform);
            // The lower row reaches from 0 to 270, so a start at -136 puts it about the middle of
            // the screen, from -136 to 134.
            var bottom = Edge(at, "bottom", -136, -384, QvAnchorHorizontal.None, QvAnchorVertical.Bottom).transform;
            // Made before the buttons so that they can find it as their opacity controller. It
            // hides the whole row until ShowTurnButtons fades it in.
            it.turnButtons = Kit.Node(bottom);
            it.turnButtons.startOpacity = 0;
            AddTurnButtons(it, bottom);
            var top = Edge(at, "top", 0, 384, QvAnchorHorizontal.None, QvAnchorVertical.Top).transform;
            it.survivalCounterText = Kit.Label(top, "", 0, Row, TextLook.Title, size: 34);
            it.clockArea = Kit.HintArea(top, 0, Row, 72, 72);
            BlockFieldTaps(it.clockArea, false);
            // BlockFieldTaps adds this component, so it has to run first. The layer stays off
            // until PlaceClock sees a timer that is shown.
            it.clockLayer = it.clockArea.GetComponent<TouchLayerArea>()!;
            it.clockLayer.IsEnabled = false;
            (it.hintPanel, it.hints) = (BattleHintPanel.Add(top, at), ButtonHints.Add(at));
        });
    }

    private static QvAnchor Edge(
        Transform at, string name, float x, float y, QvAnchorHorizontal horizontal, QvAnchorVertical vertical) =>
        Kit.Corner(at, name, x, y, horizontal, vertical).gameObject.GetComponent<QvAnchor>()!;

    private static void AddCorners(BattleSceneUI it, Transform left, Transform right)
    {
        // Neighbouring buttons are 64 apart, so a bracket belongs 32 from each: 72 lies midway
        // between 40 and 104.
        it.clipHide = AddClip(left, 72, Row);
        it.helpButton = Toggle(left, "sign_help", 40, Row);
        it.eyeButton = Toggle(left, "sign_eye", 104, Row);
        it.speedButton = Toggle(left, "sign_speed", 168, Row);
        it.settingsButton = HudButton(right, "button_settings", -40, Row);
        it.exitButton = HudButton(right, "button_exit", -104, Row, answersBackKey: true);
        it.aiBattleButton = Toggle(right, "sign_auto", -168, Row, 8, 30);
        // These three brackets are children of buttons and travel with them when ConfigureWide
        // moves those to the column. clipHide belongs to the corner instead and is faded out
        // there.
        it.clip1 = AddClip(it.eyeButton.transform, 32).transform;
        it.clip2 = AddClip(it.speedButton.transform, -32).transform;
        it.clip3 = AddClip(it.aiBattleButton.transform, 32).transform;
        // Its two colours match the two states of the button.
        it.autobattleLabel = Kit.Localized(
            it.aiBattleButton.transform, "BattleScene.AutobattleTextStart", 0, -11, new TextLook("Bold", "#EBC654"), size: 17);
        // Badge and counter share this group, so ConfigureAutobattle can hide both by deactivating
        // one object.
        var panel = Kit.Group(it.aiBattleButton.transform, "free", 20, 22);
        Kit.Stretched(panel, "badge", 0, 0, 28, 28);
        it.autobattlePanel = panel.gameObject;
        it.autobattleCounter = Kit.Label(panel, "", 0, 0, TextLook.Button, size: 17);
    }

    /// <summary>A decorative bracket behind two neighbouring buttons.</summary>
    private static QvSprite AddClip(Transform at, float x, float y = 0)
    {
        var clip = Kit.Stretched(at, "bar_gold", x, y, 30, 12);
        // The depth puts the bracket behind its buttons. TurnClip replaces the whole position and
        // therefore has to repeat the 0.9.
        clip.transform.localPosition += new Vector3(0, 0, 0.9f);
        return clip;
    }

    private static QvSpriteButton HudButton(Transform at, string sprite, float x, float y, bool answersBackKey = false)
    {
        var button = Kit.PictureButton(at, sprite, x, y, 0, BattleArt.Bundle);
        // Must be set before BlockFieldTaps, which copies the area into the touch layer.
        button.TouchArea = roundArea;
        BlockFieldTaps(button, answersBackKey);
        return button;
    }

    private static HelpButton Toggle(Transform at, string sign, float x, float y, float signY = 0, float signSize = 36)
    {
        var face = Kit.Sprite(at, "button_little85", x, y, bundle: BattleArt.Bundle);
        var button = Kit.Button<HelpButton>(face, out var content);
        button.TouchArea = roundArea;
        // The sign hangs on the button's content, not beside the face, and can be shifted and
        // sized separately: the autobattle sign is raised by 8 to leave room for its label.
        Kit.Sprite(content, sign, 0, signY, signSize, BattleArt.Bundle);
        BlockFieldTaps(button, false);
        return button;
    }

    /// <summary>Prevents taps on a button from reaching the field behind it.</summary>
    private static void BlockFieldTaps(QvButtonBase button, bool answersBackKey)
    {
        // Button and layer get the same setting, so the back key is either handled by both or by
        // neither.
        button.TriggerOnCancel = answersBackKey;
        button.gameObject.AddComponent<TouchLayerArea>(it =>
        {
            // Copied once: a later change to the button's area doesn't reach the layer by itself.
            it.TouchArea = button.TouchArea;
            it.ReceiveCancel = answersBackKey;
            it.OpacityController = button.gameObject.GetComponentInParent<QvOpacityController>();
        });
    }
}
