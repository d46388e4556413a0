/*
 * Turns a finger on the field into a decision for the acting stack. ProcessTouch follows one touch
 * over several passes and, when it ends as a tap, hands the tile to TouchTile, which moves,
 * activates or aims. ProcessUnitInfoTouch times the same finger separately for a long press. Both
 * hold their own retained reference to the touch, and each must release its own.
 */
namespace Hexbanner;

// Touches on the field: a tap acts, a long press tells about a creature.
public sealed partial class WaitingForPlayerActionState
{
    private const float LongPressSeconds = 0.5f;

    private QvTouchInfo? touch;
    private FieldTile? touchedTile;

    private QvTouchInfo? _infoTouch;
    private CreatureStack? _infoTouchStack;
    private float _infoTouchTimeLeft;

    /// <summary>True when a tap has decided something.</summary>
    private bool ProcessTouch()
    {
        if (touch is null)
        {
            FollowNewTouch();
            return false;
        }
        // The touch is judged only once it is over; a canceled one is released below but never
        // counts as a tap.
        if (touch.State is not (QvTouchState.Ended or QvTouchState.Canceled))
            return false;
        var isOutside = IsOutside(touchedTile);
        if (isOutside)
            ShowBarsByTap(false);
        // The finger must leave on the tile where it came down, so sliding to another tile drops
        // the tap.
        var isTap = !isOutside && touch.State == QvTouchState.Ended && TileAt(touch.Position) == touchedTile;
        touch.Release();
        touch = null;
        return isTap && TouchTile(touchedTile!);
    }

    private void FollowNewTouch()
    {
        var touches = scene.touchLayer?.Touches ?? [];
        // Searches from the end of the list and takes only a touch that has just begun, so a
        // finger already down is not picked up midway.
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
        // A help button counts even where there is no visible tile; without either, no long press
        // is timed.
        _infoTouchStack = FindHelpButton(followed.Position);
        if (_infoTouchStack is null && IsOutside(touchedTile))
            return;
        _infoTouch = followed.Retain();
        _infoTouchTimeLeft = LongPressSeconds;
    }

    private CreatureStack? FindHelpButton(Vector2 place)
    {
        // Where buttons overlap, the stack later in the list wins.
        for (var i = scene.aliveCreatures.Count - 1; i >= 0; i--)
        {
            var found = scene.aliveCreatures[i];
            if (found.indication != null && found.indication.helpButton != null
                && found.indication.helpButton.CheckPosition(place))
                return found;
        }
        return null;
    }

    /// <summary>The creature about which a long press asks. On anything else it only makes the tap void.</summary>
    private CreatureMetadata? ProcessUnitInfoTouch()
    {
        if (_infoTouch is null)
            return null;
        if (_infoTouch.State is QvTouchState.Ended or QvTouchState.Canceled)
        {
            DropLongPress();
            return null;
        }
        // Counts down from 0.5 seconds; subtracting from infinity leaves infinity, so one press
        // gets past the check below only once.
        _infoTouchTimeLeft -= Time.delta;
        if (_infoTouchTimeLeft > 0)
            return null;
        // Held on to until the finger leaves, so that the field never sees a tap.
        _infoTouchTimeLeft = float.PositiveInfinity;
        _infoTouch.UpgradeToExclusive();
        // The finger must still be on the button of the same stack where the press began.
        return _infoTouchStack != null && FindHelpButton(_infoTouch.Position) == _infoTouchStack
            ? _infoTouchStack.creature.metadata
            : null;
    }

    private void DropLongPress()
    {
        _infoTouch?.Release();
        (_infoTouch, _infoTouchStack) = (null, null);
    }

    /// <summary>True when the tap was an answer, even one that leads to nothing: the pass then starts anew.</summary>
    private bool TouchTile(FieldTile tile)
    {
        var action = _currentDecision.action;
        if (action != null)
            action.ProcessTouch(tile);
        // Action tiles go to Aim even when movement isn't allowed; all other types need
        // _allowMovement.
        var type = scene.map[tile.tileX, tile.tileY].type;
        if (type == BattleTileType.Action)
            return action != null && Aim(action, tile);
        if (!_allowMovement)
            return false;
        return type switch
        {
            BattleTileType.Move or BattleTileType.MoveLast or BattleTileType.MoveActivate =>
                Decide(BattleDecision.Move(tile.index)),
            BattleTileType.Activate => Activate(tile),
            _ => false,
        };
    }

    /// <summary>Opens an object, after a walk to it if need be.</summary>
    private bool Activate(FieldTile tile)
    {
        var distance = scene.GetDistance(stack.tile.index, tile.index, out var before, stack);
        if (distance is 0 or 1)
            return Decide(BattleDecision.Activate(tile.index));
        // A negative distance means no way. The tile before the object must be a plain Move tile:
        // at distance 3 the stack walks there first and activates afterwards.
        if (distance < 0 || scene.map[before.x, before.y].type != BattleTileType.Move)
            return false;
        return MoveFirst(before, BattleDecision.Activate(tile.index));
    }

    /// <summary>
    /// Decides only the walk now, and stores the follow-up together with the place where it becomes
    /// due.
    /// </summary>
    private bool MoveFirst(IntVector2 place, BattleDecision then)
    {
        (_storedDecision, _storedMovePoint) = (then, place);
        return Decide(BattleDecision.Move(place));
    }

    private bool Aim(ActionBase action, FieldTile tile)
    {
        action.UpdateState();
        if (!action.IsAvailable())
            return true;
        var decision = MakeActionDecision(_currentDecision.type, action, tile);
        if (action.CanTarget(tile, false))
            return Decide(decision);
        var distance = action.GetDistanceToAct(tile, out var from);
        // Walks only for a melee action and only if the distance is below the action points: with
        // 3 points, distances 1 and 2 lead to a walk, 3 does not. The tap is used up either way.
        if (distance == 0)
            Decide(decision);
        else if (_meleeAction && distance > 0 && distance < stack.GetActionPoints() && from is not null)
            MoveFirst(from.index, decision);
        return true;
    }

    private BattleDecision MakeActionDecision(BattleDecisionType type, ActionBase action, FieldTile tile)
    {
        switch (type)
        {
            case BattleDecisionType.SpellAction:
                return BattleDecision.SpellAction(action.className, tile.index);
            case BattleDecisionType.SpecialAction:
                // An action that isn't among the stack's special actions gives -1 and becomes the
                // default action. The index is what WriteJson sends, so it depends on the order of
                // that array.
                var index = Array.IndexOf(stack.creature.specialActions ?? [], action);
                return index >= 0
                    ? BattleDecision.SpecialAction(index, tile.index)
                    : BattleDecision.DefaultAction(tile.index);
            case BattleDecisionType.DefaultAction:
                return BattleDecision.DefaultAction(tile.index);
            default:
                return BattleDecision.None;
        }
    }
}
