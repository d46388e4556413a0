namespace Hexbanner;

/// <summary>
/// The panel above the field. It shows whose turn it is, what the player can do, and what a click would do at the position of the
/// mouse; <see cref="TapPreview"/> shows the same on the field.
/// </summary>
public sealed class BattleHintPanel : Component
{
    /// <summary>Fits between the buttons of the upper corners on the narrowest screen.</summary>
    private const float Width = 610;

    private const float Top = -8;

    /// <summary>Below the clock and the opponent's name.</summary>
    private const float TopInDuel = -90;

    public HintCard card;
    public TapPreview preview;

    /// <summary>The state for which the current text was chosen.</summary>
    private (FieldTile? tile, CreatureStack? figure, bool isHelp, bool isTeaching)? _shownState;

    private (CreatureStack? stack, BattlePlayerBase? side, bool isAuto) _turn;
    private Hint? _turnHint;
    private Hint? _choiceHint;
    private RejectionShake _shake;

    private static BattleScene scene => BattleScene.current;

    internal static BattleHintPanel Add(Transform top, Transform hud)
    {
        var (card, preview) = (HintCard.Add(top, Width, z: 0), TapPreview.Add(hud));
        return card.gameObject.AddComponent<BattleHintPanel>(it => (it.card, it.preview) = (card, preview));
    }

    /// <summary>Called in every frame in which the player can choose.</summary>
    /// <param name="figure">The stack whose figure is below the mouse; it may cover other tiles.</param>
    public void Refresh(WaitingForPlayerActionState state, FieldTile? tile, CreatureStack? figure)
    {
        var current = (tile, figure, scene.hud.isHelpRunning, scene.isTeaching);
        if (current == _shownState)
            return;
        if (_shownState is null)
            scene.hud.hints.Renew();
        _shownState = current;
        Describe(state, tile, figure);
    }

    /// <summary>A method of its own, because its lambda would otherwise allocate memory in every frame.</summary>
    private void Describe(WaitingForPlayerActionState state, FieldTile? tile, CreatureStack? figure)
    {
        var plan = tile is null ? TapPlan.Nothing : state.PlanTap(tile);
        // During a lesson, a click on a distant enemy only walks.
        if (scene.isTeaching && plan.approach is { } goal)
        {
            tile?.creature?.indication?.damageIndicator?.Show(false);
            (tile, plan) = (goal, new(BattleDecision.Move(goal.index)));
        }
        var expected = state.Foresee(plan);
        var others = expected.FindAll(damage => damage.stack.tile != tile);
        preview.Show(tile, plan, others);
        state.ShowBystanders(others);
        _choiceHint = scene.hud.isHelpRunning ? FieldHints.OfHelp() : new FieldHints(state).Of(tile, plan, figure, expected);
    }

    /// <summary>Called when a choice was made, or another one begins.</summary>
    public void Clear()
    {
        _shownState = null;
        _choiceHint = null;
        preview.Show(null, TapPlan.Nothing, []);
        scene.hud.hints.Renew();
    }

    /// <summary>Called when a tap had no effect: the panel, which shows the reason, shakes.</summary>
    public void Shake() => _shake.Start();

    protected override void LateInFrame()
    {
        if (scene == null || scene.ui is not { } ui)
            return;
        // Hidden during tutorials, which allow less than the panel would offer.
        var isSilent = scene.isOver || PopupBase.popupsCount > 0 || scene.isTeaching;
        card.hint = isSilent ? null : _choiceHint ?? AnnounceTurn();
        var isTopTaken = ui.duelController.opacity > 0 || scene.battleSceneTimer is { isShown: true }
            || ui.survivalCounterText.text != "";
        var place = new Vector3(_shake.Step(), isTopTaken ? TopInDuel : Top, 0);
        if (place != transform.localPosition)
            transform.localPosition = place;
    }

    private Hint? AnnounceTurn()
    {
        var turn = (scene.currentStack, scene.currentPlayer, scene.aiBattleActivated);
        if (turn != _turn)
            (_turn, _turnHint) = (turn, FieldHints.OfTurn(scene));
        return _turnHint;
    }
}
