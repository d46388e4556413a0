/*
 * Draws the preview of a tap from a fixed set of sprites that Add creates once. Show must be
 * called for each new plan: it sets the victims, the path, the stop and the outline, and lastly
 * the icon of the action. Marks that aren't needed become transparent instead of being destroyed,
 * so an empty plan with a null tile and no victims clears the preview.
 */
namespace Hexbanner;

/// <summary>Previews a tap: the path of the stack, the tile where it would stop, and an icon for its action.</summary>
public sealed class TapPreview : Component
{
    /// <summary>In front of figures and plates, so that the target tile is never hidden.</summary>
    private const float FrontDepth = 42;

    private const float GroundDepth = BattleArt.FieldDepth - 1;
    private const float SignSize = 40;
    private const float SwordSize = 56;
    /// <summary>
    /// Three dots for each of 14 steps make 42 sprites. Steps of a longer path beyond that have no
    /// dots.
    /// </summary>
    private const int DotsOfStep = 3;
    private const int MaxSteps = 14;
    private const int MaxVictims = 12;

    /// <summary>The position of the icon on a target: above its numbers, without overlapping the neighbours' plates.</summary>
    private static readonly Vector3 onStack = new(0, 34, 0);

    public QvSprite outline;
    public QvSprite stop;
    public QvSprite sign;
    public QvSprite[] dots = [];

    /// <summary>Markers for other stacks that the action would hit: the tile and the icon.</summary>
    public QvSprite[] victimTiles = [], victimSigns = [];

    /// <summary>
    /// Kept and refilled so that a new preview doesn't need a new list.
    /// </summary>
    private readonly List<FieldTile> _path = [];

    private static BattleScene scene => BattleScene.current;

    internal static TapPreview Add(Transform parent)
    {
        var at = Kit.Group(parent, "pointer");
        return at.gameObject.AddComponent<TapPreview>(it =>
        {
            it.dots = Marks("pointer_dot", DotsOfStep * MaxSteps);
            (it.victimTiles, it.victimSigns) = (Marks("pointer_victim", MaxVictims), Marks("pointer_hit", MaxVictims));
            it.stop = Mark("pointer_stop");
            it.outline = Mark("pointer_tile");
            it.sign = Mark("pointer_walk");
        });

        QvSprite[] Marks(string sprite, int count) => [.. Enumerable.Range(0, count).Select(_ => Mark(sprite))];

        QvSprite Mark(string sprite)
        {
            var mark = Kit.Sprite(at, sprite, 0, 0, bundle: BattleArt.Bundle);
            // Keeps a new mark unseen until Show gives it a place.
            mark.startOpacity = 0;
            return mark;
        }
    }

    public void Show(FieldTile? tile, TapPlan plan, IReadOnlyList<ExpectedDamage> others)
    {
        ShowVictims(others);
        // The tile where the stack would end up: the target of a walk, or the tile from which it
        // attacks. Null when it acts from where it stands.
        var goal = plan.decision.type == BattleDecisionType.Move ? plan.decision.GetTarget(scene) : plan.approach;
        ShowPath(goal);
        Place(stop, goal, GroundDepth);
        // Hidden for occupied tiles, where it would cover the creature's legs.
        Place(outline, tile is not null && tile.creature == null ? tile : null, FrontDepth);
        // The icon of the previous plan must go first, since ShowAction runs only for a plan that
        // does something.
        sign.opacity = 0;
        if (tile is not null && plan.decision.type != BattleDecisionType.None)
            ShowAction(plan.isStopped ? goal! : tile, plan);
    }

    private static void Place(QvSprite mark, FieldTile? tile, float depth, Vector3 shift = default)
    {
        // A null tile hides the mark and leaves it at its old position.
        mark.opacity = tile is null ? 0 : 1;
        if (tile is not null)
            mark.transform.position = (tile.transform.position + shift) with { Z = depth };
    }

    private void ShowVictims(IReadOnlyList<ExpectedDamage> victims)
    {
        // Runs over all the marks, not just the victims, to hide those left from the last preview.
        // Victims after the twelfth get no mark.
        for (var i = 0; i < MaxVictims; i++)
        {
            var tile = i < victims.Count ? victims[i].stack.tile : null;
            Place(victimTiles[i], tile, GroundDepth);
            Place(victimSigns[i], tile, FrontDepth, onStack);
        }
    }

    private void ShowPath(FieldTile? goal)
    {
        _path.Clear();
        if (goal is not null)
            MoveToTileState.FindPath(scene, goal, _path);
        for (var i = 0; i < dots.Length; i++)
        {
            // A path of 3 tiles shows dots 1 to 5. Dot 0 would lie on the first tile; dot 3 lies
            // on the second (step 1, share 0), and dot 5 lies two thirds of the way from there to
            // the last.
            var step = i / DotsOfStep;
            // The last tile shows only the icon of the action.
            var isShown = i > 0 && step + 1 < _path.Count;
            dots[i].opacity = isShown ? 1 : 0;
            if (isShown)
                dots[i].transform.position = Between(_path[step], _path[step + 1], (float)(i % DotsOfStep) / DotsOfStep)
                    with
                { Z = GroundDepth - 0.1f };
        }
    }

    private static Vector3 Between(FieldTile from, FieldTile to, float share) =>
        Vector3.Lerp(from.transform.position, to.transform.position, share);

    private void ShowAction(FieldTile tile, TapPlan plan)
    {
        var action = plan.decision.GetAction(scene);
        // The attack starts where the stack would stop, not where it stands now.
        var from = plan.approach ?? scene.actingStack.tile;
        // A ranged attack on a neighbouring tile is also shown as a blow with the sword.
        var isBlow = plan.decision.type == BattleDecisionType.DefaultAction && (action is ActionMelee || tile.IsNextTo(from));
        var (bundle, spriteName) = plan.decision.type switch
        {
            BattleDecisionType.Move => (null, "pointer_walk"),
            BattleDecisionType.Activate => (null, "pointer_open"),
            BattleDecisionType.DefaultAction => (null, isBlow ? "pointer_strike" : "pointer_shoot"),
            _ => (action!.iconSpriteBundle, action.iconSprite),
        };
        // A null bundle stands for the preview's own sprites. It is taken from the outline,
        // because the icon itself may still use the bundle of an ability.
        sign.ChangeBundle(bundle ?? outline.spriteBundle, spriteName);
        // Measured after the change of sprite, so that icons of different sizes look equally
        // large. An icon of 80 by 50 gets the scale 40 / 80 = 0.5; the inner Max prevents a
        // division by zero.
        var area = sign.GetSpriteArea(Vector2.One, default);
        var size = isBlow ? SwordSize : SignSize;
        sign.scale = new Vector2(size / Math.Max(1, Math.Max(area.width, area.height)));
        sign.opacity = 1;
        // The sword points in the direction of the attack.
        var direction = tile.transform.position - from.transform.position;
        // The sword lies 62 percent of the way from the target back to the attacker: with the
        // target at 100 and the attacker at 0, it is at 38.
        var place = isBlow ? Between(tile, from, 0.62f) : tile.transform.position + (tile.creature != null ? onStack : default);
        sign.transform.position = place with { Z = FrontDepth - 0.1f };
        // Subtracting 45 degrees suits a sprite that points diagonally up to the right: an attack
        // to the right gives 0 - 45 = -45. Other icons reset the angle that a sword may have left.
        sign.transform.localAngle = isBlow ? float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X)) - 45 : 0;
    }
}
