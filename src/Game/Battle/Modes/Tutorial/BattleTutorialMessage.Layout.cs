namespace Hexbanner;

// Finds a position for the text: beside its subject, inside the screen, and where it covers as little as possible.
public partial class BattleTutorialMessage
{
    /// <summary>Distances to the edges of the screen; the upper edge has buttons.</summary>
    private const float Margin = 8, UpperMargin = 76;

    private const float PromptHeight = 26;

    /// <summary>The smallest distance from the tip to a corner of the bubble.</summary>
    private const float Corner = 36;

    private const float HalfFigure = 26, TipWidth = 44;

    // Costs by which positions are compared, in square units of covered area.
    private const float CostOfTurning = 1200, CostOfSliding = 300, CostOfLeaving = 1e6f, TipFactor = 4, ButtonFactor = 4, PlateFactor = 100;

    private static readonly Vector2 padding = new(24, 13);

    /// <summary>The possible directions from the subject to the text.</summary>
    private static readonly Vector2[] directions = [new(0, 1), new(0, -1), new(1, 0), new(-1, 0)];

    private static readonly float[] slides = [-1, -0.85f, -0.7f, -0.55f, -0.4f, -0.25f, -0.1f, 0, 0.1f, 0.25f, 0.4f, 0.55f, 0.7f, 0.85f, 1];

    // The extent of a tile, a stack and a button: below and above their origin, and to each side.
    public static readonly (float below, float above, float beside) Tile = (30, 30, 46), Stack = (42, 86, 46), Button = (80, 50, 56);

    /// <summary>The extent of what the bubble is about, which must stay visible.</summary>
    public (float below, float above, float beside) subject;

    /// <summary>The bubble moves with this transform.</summary>
    public Transform? followed;

    public Transform body;
    public QvSprite paper;

    /// <summary>The tip, drawn pointing downwards, and its length.</summary>
    public Transform tip;
    public float tipLength;

    private Vector2 _size;
    private RejectionShake _shake;
    private (Rect view, Vector3 place)? _placedFor;
    private Vector2 _offset;

    /// <summary>The area of the bubble, in world units.</summary>
    public Rect area => new(body.position.X - _size.X / 2, body.position.Y - _size.Y / 2, _size.X, _size.Y);

    /// <summary>The preferred place of the tip: at the lower or the upper edge, and from left (-1) to right (1).</summary>
    protected virtual (bool isDown, int side) wish => (true, 0);

    /// <summary>An additional cost for placing the text in this direction.</summary>
    protected virtual float CostOf(Vector2 direction) => 0;

    /// <summary>Shakes the bubble after a wrong input.</summary>
    public void Shake() => _shake.Start();

    protected override void LateInFrame()
    {
        if (followed != null)
            transform.position = followed.position with { Z = transform.position.Z };
        if (Camera.main is not { } camera)
            return;
        // The position is computed again when the window is resized or the subject moves.
        if (_placedFor != (camera.view, transform.position))
        {
            _placedFor = (camera.view, transform.position);
            Place(camera.view);
        }
        body.localPosition = new Vector3(_offset.X + _shake.Step(), _offset.Y, 0);
    }

    private void Place(Rect view)
    {
        var at = new Vector2(transform.position.X, transform.position.Y);
        var free = Rect.MinMax(view.xMin + Margin, view.yMin + Margin, view.xMax - Margin, view.yMax - UpperMargin);
        var hidden = FindObstacles();
        var (least, chosen) = (float.MaxValue, directions[0]);
        foreach (var direction in directions)
        {
            var reach = Reach(direction);
            var tipArea = Around(at + direction * (reach + tipLength / 2), Across(direction, TipWidth, tipLength));
            var costOfTip = TipFactor * Covered(tipArea, hidden) + CostOf(direction) + CostOfWish(direction);
            foreach (var slide in slides)
            {
                var wanted = direction * (reach + tipLength) + direction * _size / 2
                    + new Vector2(direction.Y, direction.X) * slide * Vector2.Max(_size / 2 - new Vector2(Corner), default);
                var offset = Vector2.Clamp(at + wanted, free.min + _size / 2, free.min + free.size - _size / 2) - at;
                var cost = costOfTip + CostOfSlide(direction, slide) + Covered(Around(at + offset, _size), hidden)
                    + CostOfLeaving * MathF.Abs(Vector2.Dot(offset - wanted, direction));
                if (cost < least)
                {
                    least = cost;
                    chosen = direction;
                    _offset = offset;
                }
            }
        }
        tip.localPosition = new Vector3(chosen * Reach(chosen), 0);
        tip.localScale = new Vector3(1, chosen.Y < 0 ? -1 : 1, 1);
        tip.localAngle = -90 * chosen.X;
    }

    private float Reach(Vector2 direction) =>
        direction.X != 0 ? subject.beside : direction.Y > 0 ? subject.above : subject.below;

    private float CostOfWish(Vector2 direction) =>
        direction.X != 0 ? 2 * CostOfTurning : direction.Y > 0 == wish.isDown ? 0 : CostOfTurning;

    private float CostOfSlide(Vector2 direction, float slide) =>
        CostOfSliding * MathF.Abs(slide - (direction.X != 0 ? 0 : -wish.side));

    /// <summary>What the bubble should not cover: the other buttons of a popup, or else all stacks, heroes and the HUD.</summary>
    private List<(Rect area, float worth)> FindObstacles()
    {
        if (BattleScene.current is not { } scene || scene == null)
            return [];
        var popup = followed != null ? followed.gameObject.GetComponentInParent<Popup>() : null;
        var root = popup != null ? popup.gameObject : scene.ui != null ? scene.ui.gameObject : null;
        var obstacles = new List<(Rect, float)>();
        foreach (var button in root?.GetComponentsInChildren<QvButtonBase>() ?? [])
            // The HUD is drawn in front of these bubbles, so its buttons would cover the text.
            if ((button.IsEnabled || popup == null)
                && button.transform.AreaInWorld(button.TouchArea).Upright() is { width: < 300 } area)
                obstacles.Add((area, ButtonFactor));
        if (popup != null)
            return obstacles;
        foreach (var stack in scene.aliveCreatures)
        {
            obstacles.Add((AreaOf(scene, stack.transform.position, FieldTile.PlateHeight - 12, stack.creature.visualHeight), 1));
            obstacles.Add((AreaOf(scene, stack.transform.position, FieldTile.PlateHeight - 14, FieldTile.PlateHeight + 14), PlateFactor));
        }
        foreach (var hero in FindObjectsOfType<BattleHero>())
            obstacles.Add((AreaOf(scene, hero.transform.position, 0, 120), 1));
        return obstacles;
    }

    private static Rect AreaOf(BattleScene scene, Vector3 feet, float below, float above)
    {
        var low = scene.ToHud(feet + new Vector3(-HalfFigure, below, 0));
        var high = scene.ToHud(feet + new Vector3(HalfFigure, above, 0));
        return Rect.MinMax(low.X, low.Y, high.X, high.Y);
    }

    private static float Covered(Rect area, List<(Rect area, float worth)> obstacles)
    {
        var sum = 0f;
        foreach (var (obstacle, worth) in obstacles)
            if (area.Intersect(obstacle) is var both)
                sum += both.width * both.height * worth;
        return sum;
    }

    private static Rect Around(Vector2 middle, Vector2 size) =>
        new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);

    private static Vector2 Across(Vector2 direction, float width, float length) =>
        direction.X != 0 ? new(length, width) : new(width, length);

    private void Fit()
    {
        var words = textMesh.requiredTextMesh.size;
        var footer = isAwaited ? new Vector2(prompt.requiredTextMesh.size.X, PromptHeight) : default;
        _size = text == "" ? default : new Vector2(Math.Max(words.X, footer.X), words.Y + footer.Y) + 2 * padding;
        Kit.Stretch(paper, _size.X, _size.Y);
        textMesh.transform.localPosition = new Vector3(0, footer.Y / 2, 0);
        prompt.transform.localPosition = new Vector3(0, padding.Y + 9 - _size.Y / 2, 0);
        prompt.opacity = isAwaited ? 1 : 0;
        body.gameObject.SetActive(text != "");
        _placedFor = null;
    }
}
