/*
 * Shows on the field what the current choice can do. StartPass sets up a pass and calls Consider,
 * which first colours tiles from scene.map and then lays the action's targets over them. While the
 * player decides, FollowPointer moves the hover mark, and ShowBystanders fills the damage plates
 * of other stacks. FinishLogic takes the temporary marks and bars away again. Marking also writes
 * to scene.map: target cells get the type Action, which later steps read.
 */
namespace Hexbanner;

// Highlights on the field: where the stack can move, which targets it can hit and how much damage it would deal.
public sealed partial class WaitingForPlayerActionState
{
    /// <summary>
    /// Every figure counts as 52 units wide for the mouse, whatever the creature.
    /// </summary>
    private const float HalfFigure = 26;

    /// <summary>The choice is the default action, which also allows moving.</summary>
    private bool _allowMovement;

    /// <summary>
    /// A melee choice shows the reachable tiles even when it isn't the default action, and also
    /// accepts targets that need a move first.
    /// </summary>
    private bool _meleeAction;
    /// <summary>
    /// Remembers that StartWaitingState was called, so that FinishLogic calls FinishWaitingState
    /// only as its counterpart.
    /// </summary>
    private bool _firedWaitState;
    private FieldTile? hoverTile;

    // Whether health bars are shown, and what has requested them.
    private bool _showBars;
    private bool _showBarsByTap;
    private bool _showBarsEye;

    /// <summary>
    /// The stacks whose plates the last ShowBystanders call filled; the next call resets them
    /// first.
    /// </summary>
    private readonly List<CreatureStack> _bystanders = [];

    private void StartPass()
    {
        var action = _currentDecision.action;
        scene.RealignStacks();
        // Cleared directly, since SetAccents removes all borders anyway. The next pointer position
        // then counts as new and gets its border again.
        hoverTile = null;
        Consider(_currentDecision);
        if (action != null)
        {
            action.StartWaitingState(this);
            _firedWaitState = true;
        }
        scene.ShowIndication();
        _waitForPopup = null;
        _finish = false;
        DropLongPress();
        ApplyEyeMode();
    }

    /// <summary>Marks the tiles on which a choice can be used. Needs no HUD.</summary>
    internal void Consider(BattlePlayerDecision choice)
    {
        _currentDecision = choice;
        // True as well when neither the choice nor the creature has an action, since both are then
        // null.
        _allowMovement = choice.action == stack.creature.defaultAction;
        _meleeAction = choice.action is ActionMelee;
        // Must come before the targets: it overwrites the accent of every tile, and
        // SetActionTargets starts from these accents.
        SetAccents();
        if (choice.action != null)
            SetActionTargets(choice.action);
    }

    private void FinishLogic()
    {
        // The scene may be unloaded in the middle of a pass.
        if (!scene.isActiveAndEnabled)
            return;
        if (ui != null && ui.isHelpRunning)
            ui.StopHelpLogic();
        DropLongPress();
        // The action must still be the one that StartPass started. The flag is cleared below, so a
        // second call doesn't finish it twice.
        if (_firedWaitState && _currentDecision.action != null)
            _currentDecision.action.FinishWaitingState(this);
        _firedWaitState = false;
        SetHover(null);
        hintPanel?.Clear();
        scene.ShowActingIndication();
        scene.HideBars();
        scene.ClearDamageBars();
        _bystanders.Clear();
        // The two request flags aren't reset on this line; if the eye button is still selected,
        // ApplyEyeMode shows the bars again in the next pass.
        _showBars = false;
        RemovePerimeter();
    }

    private void SetAccents()
    {
        foreach (var tile in scene.field)
        {
            tile.border = FieldTileBorder.None;
            // The order of the arms matters. With movement allowed, a Move tile takes the second
            // arm; with a melee action that isn't the default one it falls through to the third
            // and is shown as MoveLast. For other actions it gets no accent.
            tile.accent = scene.map[tile.tileX, tile.tileY].type switch
            {
                BattleTileType.Self => FieldTileAccent.Selected,
                BattleTileType.Move when _allowMovement => FieldTileAccent.Move,
                BattleTileType.Move or BattleTileType.MoveLast when _allowMovement || _meleeAction =>
                    FieldTileAccent.MoveLast,
                BattleTileType.Activate or BattleTileType.MoveActivate when _allowMovement => FieldTileAccent.Obstacle,
                _ => FieldTileAccent.None,
            };
        }
    }

    private void SetActionTargets(ActionBase action)
    {
        // The movement accents stay, but no tile becomes a target.
        if (!action.IsAvailable())
            return;
        foreach (var tile in scene.field)
        {
            // A reference, so the changes below go into the scene's map and not into a copy.
            ref var cell = ref scene.map[tile.tileX, tile.tileY];
            var check = action.CheckTarget(tile, false);
            var accent = tile.accent;
            if (check == ActionTargetCheckInfo.Hint)
            {
                accent = FieldTileAccent.MoveLast;
                // The cell keeps its type, so a hinted tile doesn't become a target by this.
                cell.hint = true;
            }
            else if (check is ActionTargetCheckInfo.Action or ActionTargetCheckInfo.ActionHalf
                || (check == ActionTargetCheckInfo.MoveAndAction && _meleeAction))
            {
                var target = AccentOf(action, check);
                // Target types without an accent leave the cell's type alone, though the plate is
                // still filled below.
                if (target != FieldTileAccent.None)
                {
                    accent = target;
                    cell.type = BattleTileType.Action;
                }
                ShowHint(action, tile);
            }
            // The action has the last word on the colour, also for tiles that failed the check. It
            // gets only the accent here, after the cell's type has been settled.
            action.ModifyTileAccent(tile, check, ref accent);
            tile.accent = accent;
        }
    }

    /// <summary>
    /// The ActionHalf arm must stay above the plain Enemy arm, which would swallow it. Only enemies
    /// have a separate half accent; an ally gets the same one for both results.
    /// </summary>
    private static FieldTileAccent AccentOf(ActionBase action, ActionTargetCheckInfo check) => action.GetTargetType() switch
    {
        ActionTargetType.Enemy when check == ActionTargetCheckInfo.ActionHalf => FieldTileAccent.EnemyHalf,
        ActionTargetType.Enemy => FieldTileAccent.Enemy,
        ActionTargetType.Ally => FieldTileAccent.Ally,
        ActionTargetType.AnyCreature => FieldTileAccent.Neutral,
        ActionTargetType.FreeTile or ActionTargetType.AnyTile => FieldTileAccent.TargetTile,
        _ => FieldTileAccent.None,
    };

    /// <summary>Shows on the plate of a target what the choice would do to it.</summary>
    private void ShowHint(ActionBase action, FieldTile tile)
    {
        if (tile.creature is not { isDead: false } target)
            return;
        var type = action.GetTargetType();
        // Foresee lists the stacks that would be hit. If the target isn't among them, Find returns
        // the default value and the plate is set to zero damage.
        if (type == ActionTargetType.Enemy)
            ShowDamage(target, Foresee(PlanTap(tile)).Find(expected => expected.stack == target));
        else if (type == ActionTargetType.Ally || (type == ActionTargetType.AnyCreature && HealsAnybody(action)))
        {
            // Healing is a single value, so it serves as both minimum and maximum.
            var value = ForeseeHealing(action, target);
            target.indication?.damageIndicator?.SetDamage(value, value, false, true);
        }
    }

    /// <summary>
    /// Decided by the action's name, with exact case. Renaming an action can therefore switch off
    /// its healing plate for targets of type AnyCreature.
    /// </summary>
    private static bool HealsAnybody(ActionBase action) =>
        action.name.Contains("Resurrect", StringComparison.Ordinal) || action.name.Contains("Supply", StringComparison.Ordinal);

    private static void ShowDamage(CreatureStack stack, in ExpectedDamage damage) =>
        stack.indication?.damageIndicator?.SetDamage(damage.min, damage.max, damage.hasProfessionBonus, false);

    /// <summary>While a target is below the mouse, the plates of all others that would be hit show their damage too.</summary>
    internal void ShowBystanders(IEnumerable<ExpectedDamage> expected)
    {
        foreach (var stack in _bystanders)
        {
            // Undoes the last call: the foreseen damage is cleared, the visibility returns to that
            // of the health bars, and a stack on a target tile gets its own hint back.
            ShowDamage(stack, default);
            stack.indication?.damageIndicator?.Show(_showBars);
            if (scene.map[stack.tile.tileX, stack.tile.tileY].type == BattleTileType.Action)
                ShowHint(_currentDecision.action!, stack.tile);
        }
        _bystanders.Clear();
        foreach (var damage in expected)
        {
            ShowDamage(damage.stack, damage);
            damage.stack.indication?.damageIndicator?.Show(true);
            _bystanders.Add(damage.stack);
        }
    }

    /// <summary>Shows what a click on the tile below the mouse would do.</summary>
    private void FollowPointer()
    {
        // While the help runs, or without a HUD, there is no mouse position, so the hover mark
        // disappears.
        var mouse = ui is { isHelpRunning: false } ? scene.touchLayer?.Hover : null;
        var tile = mouse is null ? null : TileAt(mouse.Position);
        SetHover(IsOutside(tile) ? null : tile);
        // The figure is searched apart from the tile, because the upper part of a tall stack
        // covers tiles behind it.
        hintPanel?.Refresh(this, hoverTile, mouse is null ? null : FindFigure(mouse.Position));
    }

    /// <summary>The frontmost stack whose figure roughly covers a position.</summary>
    private CreatureStack? FindFigure(Vector2 place)
    {
        CreatureStack? found = null;
        foreach (var other in scene.aliveCreatures)
        {
            var feet = other.transform.position;
            // With feet at (100, 50) and a height of 80, a figure covers x from 74 to 126 and y
            // from 50 to 130, without the limits themselves. Where figures overlap, the one with
            // the lowest feet wins.
            if (MathF.Abs(place.X - feet.X) < HalfFigure && place.Y > feet.Y && place.Y < feet.Y + other.creature.visualHeight
                && (found is null || feet.Y < found.transform.position.Y))
                found = other;
        }
        return found;
    }

    private void SetHover(FieldTile? tile)
    {
        // Treated like pointing at nothing, so a tile that is already marked loses its mark.
        if (scene.disableHover)
            tile = null;
        // Keeps the border and the bar from being set again while the mouse stays on one tile.
        if (tile == hoverTile)
            return;
        if (hoverTile is not null)
            ShowHover(hoverTile, false);
        hoverTile = tile;
        if (hoverTile is not null)
            ShowHover(hoverTile, true);
    }

    /// <summary>When all health bars are shown, the stack below the mouse needs none of its own.</summary>
    private void ShowHover(FieldTile tile, bool isHovered)
    {
        tile.border = isHovered ? FieldTileBorder.Hover : FieldTileBorder.None;
        if (_showBars || tile.creature is not { isDead: false } pointed)
            return;
        if (!isHovered)
        {
            pointed.HideBar();
            return;
        }
        scene.SetOrderIndication();
        pointed.ShowBar();
    }

    private void ApplyEyeMode()
    {
        _showBarsEye = ui != null && ui.eyeButton != null && ui.eyeButton.isSelected;
        RefreshBars();
    }

    private void ShowBarsByTap(bool show)
    {
        _showBarsByTap = show;
        RefreshBars();
    }

    private void RefreshBars()
    {
        // Either request is enough: when a tap ends while the eye button is selected, the result
        // stays true and the bars remain.
        var show = _showBarsByTap || _showBarsEye;
        if (show == _showBars)
            return;
        _showBars = show;
        if (show)
            scene.ShowBars();
        else
            scene.HideBars();
    }
}
