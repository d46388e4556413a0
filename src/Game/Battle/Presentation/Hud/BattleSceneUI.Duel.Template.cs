/*
 * Builds the panel that describes the opponent, in the upper right corner. The parts are placed
 * relative to Portrait within one group, so the panel can be moved as a whole. It starts
 * transparent with a disabled portrait button until ShowOpponent fills it in, and ConfigureDuelUI
 * may hide parts, shift them or move the panel to the left corner.
 */
namespace Hexbanner;

public sealed partial class BattleSceneUI
{
    /// <summary>Left of the buttons in the corner; the positions of the panel's other parts are relative to it.</summary>
    private const float Portrait = -250;

    /// <summary>At the end of the name.</summary>
    private const float LampFromPortrait = 236;

    private const float NameRow = -26;
    private const float RatingRow = -56;

    private static void AddDuelPanel(BattleSceneUI it, Transform corner)
    {
        var at = Kit.Group(corner, "duel");
        it.duelController = Kit.Node(at);
        it.duelController.startOpacity = 0;
        it.duelEnemyBarName = Kit.Stretched(at, "pill", Portrait - 145, NameRow, 210, 28);
        // A child of the name bar, so it follows when the bar moves. Its offset of (-56 + 26) / 2
        // = -15 lies midway between the two rows.
        it.opponentArea = Kit.HintArea(it.duelEnemyBarName.transform, 0, (RatingRow - NameRow) / 2, 210, 60);
        BlockFieldTaps(it.opponentArea, false);
        it.duelEnemyName = Kit.Label(at, "", Portrait - 56, NameRow, TextLook.Button, size: 20, TextAnchor.MiddleRight);
        FitText.Add(it.duelEnemyName, OpponentNameWidth);
        it.duelEnemyBarRating = Kit.Stretched(at, "pill", Portrait - 115, RatingRow, 120, 28);
        it.duelEnemyIconRating = Kit.Sprite(at, "medal", Portrait - 65, RatingRow, size: 30);
        it.duelEnemyRating = Kit.Label(at, "", Portrait - 83, RatingRow, TextLook.Button, size: 19, TextAnchor.MiddleRight);
        // The mana parts overlap the rating here. ConfigureDuelUI resolves this by hiding them or
        // by moving the rating aside.
        it.duelEnemyBarMana = Kit.Stretched(at, "pill", Portrait - 83, RatingRow, 70, 28);
        it.duelEnemyIconMana = Kit.Sprite(at, "mana", Portrait - 62, RatingRow, size: 28);
        it.duelEnemyTextMana = Kit.Label(at, "", Portrait - 95, RatingRow, TextLook.Button, size: 19);
        var face = Kit.Sprite(at, "portrait", Portrait, Row, size: 66, "WorldMapUI-Knights");
        it.heroEnemy = face;
        // Records the scale that results from the size as the start value, which PlaceEnemyAtLeft
        // multiplies to mirror the portrait.
        face.startScale = face.scale;
        it.heroEnemyButton = Kit.Button<QvSpriteButton>(face, out _);
        // There is no profile to open before ShowOpponent assigns the tap handler.
        it.heroEnemyButton.IsEnabled = false;
        BlockFieldTaps(it.heroEnemyButton, false);
        it.duelOnlineStatus = Kit.Sprite(at, "lamp", Portrait - LampFromPortrait, NameRow, bundle: "Map");
        it.duelOnlineStatus.startScale = new Vector2(0.8f);
    }
}
