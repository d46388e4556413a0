/*
 * Turns what is on the screen into single-finger taps, driven by one call of Step per frame. Step
 * asks FindTarget for a pixel, presses there, releases some frames later and rests before it
 * searches again. Popups come before the battle, and nothing is tapped while it isn't the user's
 * turn.
 */
namespace Hexbanner.Workbench;

/// <summary>
/// Plays battles by taps alone, as a person would who looks at what the screen shows: a marked enemy, or else a
/// marked tile near one, or else the shield.
/// </summary>
public sealed class TapPlayer
{
    private const int HoldFrames = 3;
    private const int RestFrames = 12;

    private int frame;
    private Vector2 finger;

    /// <summary>How many times it has tapped.</summary>
    public int taps { get; private set; }

    /// <summary>To be called before every frame.</summary>
    public void Step()
    {
        if (frame == 0)
        {
            // Without a target the frame stays 0, so the search is repeated in the next frame
            // instead of after a whole rest.
            if (FindTarget() is not { } target)
                return;
            finger = target;
            taps++;
            InputFeed.TouchDown(1, finger);
        }
        else if (frame == HoldFrames)
            InputFeed.TouchUp(1, finger);
        // A tap takes 15 frames: pressed at 0, released at 3 on the same pixel even if the target
        // has moved, and back to 0 after 14.
        frame = (frame + 1) % (HoldFrames + RestFrames);
    }

    private static Vector2? FindTarget()
    {
        if (PopupBase.popupsCount > 0)
            return FindPopupButton();
        var scene = BattleScene.current;
        if (scene == null || scene.isOver || !scene.processingPlayerInput || scene.currentPlayer != scene.userPlayer)
            return null;
        var tiles = new List<FieldTile>();
        foreach (var tile in scene.field)
            tiles.Add(tile);
        var target = tiles.Find(tile => tile.accent == FieldTileAccent.Enemy) ?? FindWay(scene, tiles);
        return PixelOf(target != null ? target.transform : scene.ui!.defenseButton.transform);
    }

    private static FieldTile? FindWay(BattleScene scene, List<FieldTile> tiles)
    {
        var enemies = scene.aliveCreatures.FindAll(stack => BattleScene.IsEnemy(scene.currentStack!, stack));
        // MinBy returns null if no tile is marked for a move, and FindTarget then falls back to
        // the defense button.
        return tiles.Where(tile => tile.accent is FieldTileAccent.Move or FieldTileAccent.MoveLast)
            .MinBy(tile => enemies.Min(enemy => scene.GetDistance(tile, enemy.tile)));
    }

    private static Vector2? FindPopupButton()
    {
        // Of the popups that have fully appeared, the one with the smallest Z counts as the top
        // one.
        var popup = EngineObject.FindObjectsOfType<Popup>()
            .Where(open => open.isAppeared).MinBy(open => open.transform.position.Z);
        if (popup == null)
            return null;
        var button = popup is BattleEndPopup end
            ? end.okButton
            : popup.GetComponentsInChildren<QvButtonBase>().Find(candidate => candidate.TriggerOnCancel);
        return button == null ? null : PixelOf(button.transform);
    }

    private static Vector2 PixelOf(Transform shown) => Camera.main!.WorldToScreen(shown.position);
}
