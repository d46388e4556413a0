/*
 * Fills the duel panel and arranges it for the side on which its player stands. ShowOpponent
 * writes the data and reveals the panel, while ConfigureDuelUI applies the visibility rules and
 * the layout. A location that arrives before the HUD is configured is stored, and Configure
 * applies it later. Once the panel hangs in the left corner, isAllyShown is true, and
 * MoveDuelPanel and PlaceClock follow that.
 */
namespace Hexbanner;

// Information about the opponent in a duel.
public sealed partial class BattleSceneUI
{
    /// <summary>
    /// The template fits the name into this width, which is less than the 210 of the bar behind it.
    /// </summary>
    private const float OpponentNameWidth = 164;

    public QvOpacityController duelController;
    public QvButtonBase heroEnemyButton;

    // They only have tooltips.
    public QvButtonBase opponentArea, clockArea;
    /// <summary>
    /// Enabled only while the clock is shown; PlaceClock updates it in each frame once the HUD is
    /// configured.
    /// </summary>
    public TouchLayerArea clockLayer;

    public QvSprite heroEnemy;

    /// <summary>The online status of the opponent.</summary>
    public QvSprite duelOnlineStatus;

    public QvTextMesh duelEnemyName;
    public QvTextMesh duelEnemyRating;
    public QvSprite duelEnemyBarName;
    public QvSprite duelEnemyBarRating;
    public QvSprite duelEnemyIconRating;
    public QvSprite duelEnemyIconMana;
    public QvSprite duelEnemyBarMana;
    public QvTextMesh duelEnemyTextMana;

    /// <summary>Set before the HUD was initialized.</summary>
    private PlayerLocation? _enemyLocation;

    /// <summary>The partner of a raid, who is shown on the player's side.</summary>
    private bool isAllyShown => duelController.transform.parent == topLeftButtons.transform;

    /// <summary>
    /// Measured from the last button that remains in the left corner. On wide screens that is the
    /// help button, 40 + 85 = 125; otherwise it is the speed button, 168 + 85 = 253.
    /// </summary>
    private float portraitAtLeft => XOf(_isWide ? helpButton : speedButton) + 85;

    /// <summary>Shows the opponent in a corner of the screen. A tap on the portrait opens his profile.</summary>
    public void ShowOpponent(DuelsEnemy player, bool isOnline)
    {
        duelController.opacity = 1;
        duelOnlineStatus.Play(isOnline ? "lamp_on" : null);
        // Escaped so that characters in a player's name aren't read as markup by the label.
        duelEnemyName.text = player.name.EscapeMarkup();
        duelEnemyRating.text = Tables.FormatAmount(player.rating);
        duelEnemyTextMana.text = player.runes.ToString();
        heroEnemyButton.IsEnabled = true;
        heroEnemyButton.Tap = _ => HeroProfilePopup.Create(player);
    }

    public void ConfigureDuelUI(PlayerLocation location)
    {
        // Configure repeats the call with the stored location after FollowScreen has set _isWide,
        // on which portraitAtLeft depends.
        if (!_configured)
        {
            _enemyLocation = location;
            return;
        }
        var rules = Player.current.cache.vars;
        var showRunes = rules.showEnemyRunes;
        foreach (var shown in new Component[] { duelEnemyIconMana, duelEnemyBarMana, duelEnemyTextMana })
            shown.gameObject.SetActive(showRunes);
        if (!rules.showEnemyRating)
            foreach (var hidden in new Component[] { duelEnemyIconRating, duelEnemyBarRating, duelEnemyRating })
                hidden.gameObject.SetActive(false);
        // At the left everything is placed anew, with or without runes. At the right the
        // template's positions already fit unless the mana parts need room.
        if (location == PlayerLocation.Left)
            PlaceEnemyAtLeft(showRunes);
        else if (showRunes)
            MakeRoomForRunes();
    }

    private void PlaceEnemyAtLeft(bool showRunes)
    {
        duelController.transform.SetParent(topLeftButtons.transform);
        // With the panel at 0, positions inside it equal positions in the corner, so
        // portraitAtLeft can be used directly.
        MoveX(duelController, 0);
        var portrait = portraitAtLeft;
        MoveX(heroEnemyButton, portrait);
        MoveX(duelOnlineStatus, portrait);
        // A negative X scale mirrors the portrait.
        heroEnemy.startScale *= new Vector2(-1, 1);
        if (heroEnemyButton.GetComponent<TouchLayerArea>() is { } area)
            area.RefreshLayer();
        MoveX(duelOnlineStatus, portrait + LampFromPortrait);
        MoveX(duelEnemyBarName, portrait + 145);
        MoveX(duelEnemyName, portrait + 56);
        // With runes the mana parts come first, from 62 to 95 beyond the portrait, and the rating
        // icon follows at 148. Without them the icon stands at 65, the bar at 115 and the number
        // at 83, the template's distances mirrored.
        var rating = portrait + (showRunes ? 148 : 65);
        if (showRunes)
        {
            MoveX(duelEnemyIconMana, portrait + 62);
            MoveX(duelEnemyBarMana, portrait + 62 + 21);
            MoveX(duelEnemyTextMana, portrait + 62 + 33);
            NarrowRatingBar();
        }
        MoveX(duelEnemyIconRating, rating);
        MoveX(duelEnemyBarRating, rating + (showRunes ? 42 : 50));
        MoveX(duelEnemyRating, rating + (showRunes ? 20 : 18));
        // The text now starts at the portrait's side and has to grow to the right, away from it.
        duelEnemyName.requiredTextMesh.anchor = TextAnchor.MiddleLeft;
        duelEnemyRating.requiredTextMesh.anchor = TextAnchor.MiddleLeft;
    }

    /// <summary>Keeps the panel next to the buttons of its corner.</summary>
    private void MoveDuelPanel()
    {
        // At the left the whole panel shifts by the difference between the wanted and the built
        // position: a portrait built at 253 moves by 125 - 253 = -128 when the screen becomes
        // wide. At the right it moves 76 towards the edge, because the buttons there have left for
        // the column.
        MoveX(duelController, isAllyShown ? portraitAtLeft - XOf(heroEnemyButton) : _isWide ? 76 : 0);
    }

    /// <summary>
    /// Shifts from the current positions, so each further call would move the rating again. The
    /// icon goes from 65 to 135 left of the portrait, just beyond the mana bar, whose edge is at 83
    /// + 35 = 118.
    /// </summary>
    private void MakeRoomForRunes()
    {
        NarrowRatingBar();
        MoveX(duelEnemyBarRating, XOf(duelEnemyBarRating) - 72);
        MoveX(duelEnemyIconRating, XOf(duelEnemyIconRating) - 70);
        MoveX(duelEnemyRating, XOf(duelEnemyRating) - 79);
    }

    /// <summary>
    /// Assigns the scale instead of multiplying it, so a repeated call doesn't narrow the bar
    /// further.
    /// </summary>
    private void NarrowRatingBar() =>
        duelEnemyBarRating.transform.localScale = duelEnemyBarRating.transform.localScale with { X = 0.8f };

    private static float XOf(Component shown) => shown.transform.localPosition.X;

    private static void MoveX(Component shown, float x) =>
        shown.transform.localPosition = shown.transform.localPosition with { X = x };
}
