using System.Collections;

namespace Hexbanner;

// Arrows with which allied players suggest tiles to each other.
public sealed partial class BattleScene
{
    private const float HelpArrowSeconds = 5;

    private bool _isHelpArrowEnabled;

    /// <summary>Shows the suggestion of an ally.</summary>
    public void ShowHelpArrow(FieldTile tile) => StartCoroutine(ShowArrowForTime(tile));

    private IEnumerator ShowArrowForTime(FieldTile tile)
    {
        var arrow = ShowArrow(tile);
        yield return new WaitSeconds(HelpArrowSeconds);
        if (arrow != null)
            arrow.Close();
    }

    public void SetHelpArrowEnabled(bool flag) => _isHelpArrowEnabled = flag;

    /// <summary>While the ally acts, the player can suggest tiles to him.</summary>
    protected override void EachFrame()
    {
        if (!_isHelpArrowEnabled || currentPlayer == null || currentPlayer.side != PlayerSide.Ally || touchLayer is null
            || (hasHud && hud.helpButton != null && hud.helpButton.isSelected))
            return;
        var touches = touchLayer.Touches;
        for (var i = touches.Count - 1; i >= 0; i--)
            if (touches[i].State == QvTouchState.Began && FindPointedTile(touches[i].Position) is { } tile)
                Player.current.onHelpArrowSend.Fire(tile);
    }

    /// <summary>The outer ends of the middle row are below the heroes, which receive the clicks there.</summary>
    private FieldTile? FindPointedTile(Vector2 place)
    {
        var tile = field.GetTileAtPosition(place.X, place.Y);
        if (tile is null || tile.isHidden)
            return null;
        var isHeros = (tile.index == new IntVector2(1, 3) && place.X < -400)
            || (tile.index == new IntVector2(8, 3) && place.X > 400);
        return isHeros ? null : tile;
    }
}
