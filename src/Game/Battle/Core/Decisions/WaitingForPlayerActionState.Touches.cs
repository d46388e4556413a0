namespace Hexbanner;

// Touches on the field: a tap acts, a long press shows information about a creature.
public sealed partial class WaitingForPlayerActionState
{
    private const float LongPressSeconds = 0.5f;

    private QvTouchInfo? touch;
    private FieldTile? touchedTile;

    private QvTouchInfo? _infoTouch;
    private CreatureStack? _infoTouchStack;
    private float _infoTouchTimeLeft;

    /// <summary>True when a tap has made a decision.</summary>
    private bool ProcessTouch()
    {
        if (touch is null)
        {
            FollowNewTouch();
            return false;
        }
        if (touch.State is not (QvTouchState.Ended or QvTouchState.Canceled))
            return false;
        var isOutside = IsOutside(touchedTile);
        if (isOutside)
            ShowBarsByTap(false);
        var isTap = !isOutside && touch.State == QvTouchState.Ended && TileAt(touch.Position) == touchedTile;
        touch.Release();
        touch = null;
        return isTap && TouchTile(touchedTile!);
    }

    private void FollowNewTouch()
    {
        // A closing popup no longer blocks touches: the second half of a double tap would cast the spell that was just chosen.
        // In help mode, a click beside a question mark must not act.
        if (PopupBase.popupsCount > 0 || ui is { isHelpRunning: true })
            return;
        var touches = scene.touchLayer?.Touches ?? [];
        for (var i = touches.Count - 1; i >= 0 && touch is null; i--)
            if (touches[i].State == QvTouchState.Began)
                touch = touches[i].Retain();
        if (touch is null)
            return;
        touchedTile = TileAt(touch.Position);
        if (IsOutside(touchedTile))
            ShowBarsByTap(true);
        BeginLongPress(touch);
    }

    private FieldTile? TileAt(Vector2 place) => scene.field.GetTileAtPosition(place.X, place.Y);

    private static bool IsOutside(FieldTile? tile) => tile is null || tile.isHidden;

    private void BeginLongPress(QvTouchInfo followed)
    {
        _infoTouchStack = FindStack(followed.Position);
        if (_infoTouchStack is null && IsOutside(touchedTile))
            return;
        _infoTouch = followed.Retain();
        _infoTouchTimeLeft = LongPressSeconds;
    }

    /// <summary>The stack on the tile, which the hint panel describes; on a free tile, the one whose figure covers it.</summary>
    private CreatureStack? FindStack(Vector2 place)
    {
        if (TileAt(place) is { isHidden: false, creature: { isDead: false } described })
            return described;
        for (var i = scene.aliveCreatures.Count - 1; i >= 0; i--)
        {
            var found = scene.aliveCreatures[i];
            if (found.indication != null && found.indication.helpButton != null
                && found.indication.helpButton.CheckPosition(place))
                return found;
        }
        return null;
    }

    /// <summary>The creature under a long press. A long press on anything else only cancels the tap.</summary>
    private CreatureMetadata? ProcessUnitInfoTouch()
    {
        if (_infoTouch is null)
            return null;
        if (_infoTouch.State is QvTouchState.Ended or QvTouchState.Canceled)
        {
            DropLongPress();
            return null;
        }
        _infoTouchTimeLeft -= Time.delta;
        if (_infoTouchTimeLeft > 0)
            return null;
        // Keeps the touch captured until it ends, so that it isn't treated as a tap.
        _infoTouchTimeLeft = float.PositiveInfinity;
        _infoTouch.UpgradeToExclusive();
        return _infoTouchStack != null && FindStack(_infoTouch.Position) == _infoTouchStack
            ? _infoTouchStack.creature.metadata
            : null;
    }

    private void DropLongPress()
    {
        _infoTouch?.Release();
        _infoTouch = null;
        _infoTouchStack = null;
    }

    /// <summary>True when the tap was handled, even without a decision: the pass then starts over.</summary>
    private bool TouchTile(FieldTile tile)
    {
        var action = _currentDecision.action;
        if (action != null)
            action.ProcessTouch(tile);
        var plan = PlanTap(tile);
        if (plan.decision.type == BattleDecisionType.None)
        {
            hintPanel?.Shake();
            return action != null && scene.map[tile.tileX, tile.tileY].type == BattleTileType.Action;
        }
        if (plan.approach is not { } place)
            return Decide(plan.decision);
        _storedDecision = plan.decision;
        _storedMovePoint = place.index;
        return Decide(BattleDecision.Move(place.index));
    }
}
