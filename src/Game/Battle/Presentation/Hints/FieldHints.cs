/*
 * Turns the state of the player's choice into the texts of the hint panel. Of is the main entry:
 * it takes the plan for a tap and picks a hint for a walk, an object, an attack or, when the tap
 * would do nothing, the open choice. The instance holds nothing but the state, and its properties
 * read the scene and the current decision through it at each access. OfTurn, OfHelp and OfAction
 * are static, because they are also needed without a choice in progress.
 */
namespace Hexbanner;

/// <summary>Describes the player's options, and what a tap on a tile would do or why it wouldn't.</summary>
internal readonly partial struct FieldHints(WaitingForPlayerActionState state)
{
    private BattleScene scene => state.scene;
    private CreatureStack stack => scene.actingStack;
    private ActionBase? action => state.currentDecision.action;
    /// <summary>
    /// True for the stack's default action, as opposed to a chosen ability or spell; action can be
    /// set in both cases.
    /// </summary>
    private bool isPlain => state.currentDecision.type == BattleDecisionType.DefaultAction;

    public static Hint OfHelp() => new(Translate("BattleHints.Help.Title"), Translate("BattleHints.Help.Running"));

    public static Hint? OfTurn(BattleScene scene)
    {
        // Without a stack and a player on turn, there is nothing to announce.
        if (scene.currentStack == null || scene.currentPlayer == null)
            return null;
        var name = NameOf(scene.currentStack);
        if (scene.currentPlayer != scene.userPlayer)
            return new(Translate(scene.currentPlayer.redIndication ? "BattleHints.Turn.Enemy" : "BattleHints.Turn.Ally", name));
        if (!scene.aiBattleActivated)
            return new(Translate("BattleHints.Turn.Own", name));
        return new(Translate("BattleHints.Turn.Auto", name), scene.isAutoFromStart ? Translate("BattleHints.Turn.FromStart") : "");
    }

    /// <summary>The name and description of an ability or a spell.</summary>
    public static Hint OfAction(ActionBase action) => action switch
    {
        Spell spell => new(spell.title, spell.GetDescription(spell.data.level, spell.player?.player?.level ?? 1)),
        CreatureAction ability => new(Translate($"Actions.{ability.className}.Title"), ability.GetDescription(null, null)),
        _ => new(action.className),
    };

    /// <param name="tile">Null while the mouse is outside the field.</param>
    public Hint Of(FieldTile? tile, TapPlan plan, CreatureStack? figure, List<ExpectedDamage> expected)
    {
        // The first matching arm wins, so a stack is described before an object, and a stopped
        // walk must come before the general one. The arms that use tile! need a caller that passes
        // a null tile only with a plan of type None.
        var hint = plan.decision.type switch
        {
            BattleDecisionType.None when tile is not null && tile.creature != null && tile.creature != stack => OfOtherStack(tile),
            BattleDecisionType.None when isPlain && FindObject(tile) is { } thing => OfObject(thing),
            BattleDecisionType.None => OfChoice(),
            BattleDecisionType.Move when plan.isStopped =>
                OfWalk(plan.decision.GetTarget(scene)!).With(Translate("BattleHints.OnTheWay")),
            BattleDecisionType.Move => OfWalk(tile!),
            BattleDecisionType.Activate => (FindObject(tile) is { } thing ? OfObject(thing) : new Hint(Translate("BattleHints.Open")))
                .With(Translate("BattleHints.EndsTurn")),
            _ => OfTargetedAction(tile!, expected).With(NameOthers(tile!, expected)),
        };
        // A figure can cover a tile that isn't its own. If its own tile is a target and the tile
        // below the mouse isn't, the player is told to point at the feet, and the rest of the hint
        // is dropped.
        var isTargetMissed = figure != null && figure.tile != tile && IsTarget(figure.tile)
            && (tile is null || !IsTarget(tile));
        return isTargetMissed ? new Hint(hint.title).With(Translate("BattleHints.Feet", NameOf(figure!)))
            : tile?.creature is { } pointed ? hint.With(NameEffects(pointed))
            : hint;
    }

    /// <summary>
    /// Plans a tap for every tile of the field, which is too much work for each frame; the panel
    /// asks again only after its shown state has changed.
    /// </summary>
    private Hint OfChoice()
    {
        var (targets, last, canWalk) = (0, (FieldTile?)null, false);
        foreach (var tile in scene.field)
        {
            canWalk |= state.PlanTap(tile).decision.type == BattleDecisionType.Move;
            if (IsTarget(tile))
            {
                // The count and the last tile together reveal below whether the acting stack is
                // the sole target.
                targets = targets + 1;
                last = tile;
            }
        }
        if (isPlain)
            return new(Translate("BattleHints.Turn.Own", NameOf(stack)), Translate((canWalk, targets > 0) switch
            {
                (true, true) => "BattleHints.Choose.WalkOrAttack",
                (true, false) => "BattleHints.Choose.Walk",
                (false, true) => "BattleHints.Choose.Attack",
                _ => "BattleHints.Choose.Nothing",
            }));
        // No target leaves last null. The suffix makes a key such as
        // BattleHints.Choose.TargetInRange; the key for the stack itself never gets it.
        var request = targets == 1 && last == stack.tile ? "BattleHints.Choose.Self"
            : (last is null ? "BattleHints.Choose.NoTarget" : "BattleHints.Choose.Target") + (state.isRangeShown ? "InRange" : "");
        return OfAction(action!).With(Translate(request));
    }

    private Hint OfWalk(FieldTile tile)
    {
        // The map's value is the number of points that the walk costs. With 5 points, a tile of
        // value 3 leaves 2, while one of value 5 leaves 0 and ends the turn.
        var left = stack.GetActionPoints() - scene.map[tile.tileX, tile.tileY].value;
        return FindObject(tile) is { } thing
            ? OfObject(thing) with { title = $"{Translate("BattleHints.Walk")}: {thing.helpTitle}" }
            : new(Translate("BattleHints.Walk"), left > 0 ? Translate("BattleHints.StepsLeft", left) : Translate("BattleHints.EndsTurn"));
    }

    /// <summary>
    /// Objects without help are treated as if the tile had none, and so is a null tile.
    /// </summary>
    private static Activatable? FindObject(FieldTile? tile) => tile?.GetActivatable() is { hasHelp: true } thing ? thing : null;

    private static Hint OfObject(Activatable thing) => new(thing.helpTitle, thing.helpText);

    /// <summary>
    /// Relies on the map being up to date for the current choice, as the targets are read from it
    /// and not worked out here.
    /// </summary>
    private bool IsTarget(FieldTile tile) => scene.map[tile.tileX, tile.tileY].type == BattleTileType.Action;

    private static string NameOf(CreatureStack stack) => stack.creature.metadata.title;

    private static string Translate(string key) => Localization.GetMessage(key);

    /// <summary>
    /// A call without values binds to the overload above, so its message isn't formatted.
    /// </summary>
    private static string Translate(string key, params object[] values) => Localization.GetMessageFormat(key, values);
}
