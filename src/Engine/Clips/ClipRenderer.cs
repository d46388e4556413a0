namespace Hexbanner.Engine;

/// <summary>Renders a clip. A <see cref="ClipController"/> on the same object advances it.</summary>
public sealed class ClipRenderer : Renderer
{
    /// <summary>The maximum enlargement of a texture before it looks blurred.</summary>
    private const float MaxEnlargement = 1.15f;

    private static readonly Color shadowColor = Color.Hex("#1B1030").WithAlpha(0.38f);

    private ClipAsset? shown;
    private int frame;
    private float position;
    private bool isFirstFramePending;

    /// <summary>The current clip, starting at its first frame; null renders nothing.</summary>
    public ClipAsset? asset
    {
        get => shown;
        set
        {
            if (shown == value)
                return;
            shown = value;
            Rewind(ClipDirection.Forward);
            assetChanged?.Invoke(this);
        }
    }

    /// <summary>Multiplied with the whole figure; its alpha is the clip's opacity.</summary>
    public Color tint = Color.white;

    /// <summary>Additive light: the colours of the figure are added once more, multiplied by this.</summary>
    public Color glow = Color.clear;

    /// <summary>The scale of the figure on its object, and its offset.</summary>
    public float scale = 1;
    public Vector2 offset;

    public bool hasShadow = true;

    /// <summary>A coloured light on the ground instead of the normal shadow.</summary>
    public Color? ground;

    public float frameRate => shown?.frameRate ?? ClipAsset.DefaultFrameRate;

    public int frameCount => shown?.frames.Length ?? 0;

    /// <summary>The index of the frame. Setting it fires no event.</summary>
    public int currentFrame
    {
        get => frame;
        set
        {
            position = frame = Math.Clamp(value, 0, Math.Max(0, frameCount - 1));
            isFirstFramePending = false;
        }
    }

    /// <summary>The first label of the current frame, or an empty string.</summary>
    public string currentFrameLabel => shown?.frames[frame].labels is [var label, ..] ? label : "";

    /// <summary>Fired for every frame that is reached, also when several pass in one update.</summary>
    public event Action<ClipRenderer>? frameChanged;

    public event Action<ClipRenderer>? assetChanged;

    internal void Rewind(ClipDirection direction)
    {
        (frame, position) = direction == ClipDirection.Forward ? (0, 0) : (Math.Max(0, frameCount - 1), frameCount);
        isFirstFramePending = true;
    }

    /// <summary>The first frame counts as reached when playing starts, so that its label is fired too.</summary>
    internal void FireFirstFrame()
    {
        if (!isFirstFramePending)
            return;
        isFirstFramePending = false;
        frameChanged?.Invoke(this);
    }

    internal bool IsLast(ClipDirection direction) =>
        frame == (direction == ClipDirection.Forward ? frameCount - 1 : 0);

    /// <summary>Advances within the current frame and consumes the time; true when the end of the frame was reached.</summary>
    internal bool LeaveFrame(ClipDirection direction, ref float left)
    {
        var isForward = direction == ClipDirection.Forward;
        var way = isForward ? frame + 1 - position : position - frame;
        if (left < way)
        {
            position += isForward ? left : -left;
            return false;
        }
        left -= way;
        position = isForward ? frame + 1 : frame;
        return true;
    }

    internal void EnterNext(ClipDirection direction)
    {
        if (direction == ClipDirection.Forward)
            position = frame = IsLast(direction) ? 0 : frame + 1;
        else
            position = (frame = IsLast(direction) ? frameCount - 1 : frame - 1) + 1;
        frameChanged?.Invoke(this);
    }

    public override Bounds bounds
    {
        get
        {
            var middle = transform.position;
            if (shown is not { figure: { } figure })
                return new Bounds(middle, Vector3.Zero);
            var layout = Arrange(figure);
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var number in figure.drawOrder)
            {
                if (!layout.Shows(figure.parts[number]))
                    continue;
                var (area, place) = (figure.parts[number].area, layout.PlaceOf(number));
                var middleOfPart = Vector2.Transform(area.center, place);
                var reach = new Vector2(
                    MathF.Abs(place.M11) * area.width + MathF.Abs(place.M21) * area.height,
                    MathF.Abs(place.M12) * area.width + MathF.Abs(place.M22) * area.height) / 2;
                (min, max) = (Vector2.Min(min, middleOfPart - reach), Vector2.Max(max, middleOfPart + reach));
            }
            return Bounds.MinMax(new Vector3(min, middle.Z), new Vector3(max, middle.Z));
        }
    }

    private Matrix3x2 place => new Matrix3x2(scale, 0, 0, scale, offset.X, offset.Y) * transform.matrix;

    private FigureLayout Arrange(Figure figure)
    {
        FigureLayout.shared.Arrange(figure, shown!, position / frameCount, place);
        return FigureLayout.shared;
    }

    protected internal override void Draw(DrawList list)
    {
        if (shown is not { figure: { } figure } || tint.a <= 0 || figure.texture is not { } texture)
            return;
        var layout = Arrange(figure);
        var color = tint.WithAlpha(tint.a * layout.opacity);
        if (hasShadow && figure.shadowWidth > 0)
            DrawShadow(list, figure, layout.shift, color.a);
        var detail = 1;
        if (Enlargement(figure, list.pixelsPerUnit) > MaxEnlargement && figure.FindCloseUp() is { } closeUp)
        {
            texture = closeUp;
            detail = figure.closeUpScale;
        }
        list.Use(texture);
        DrawParts(list, figure, texture, detail, color, asFadeGroup: color.a < 1);
        if (glow.a <= 0)
            return;
        list.Use(texture, Blend.Additive);
        DrawParts(list, figure, texture, detail, glow.WithAlpha(glow.a * color.a), asFadeGroup: true);
    }

    /// <summary>The number of screen pixels for one pixel of the figure's texture.</summary>
    private float Enlargement(Figure figure, float screenPixelsPerUnit) =>
        screenPixelsPerUnit * scale * figure.size * MathF.Abs(transform.lossyScale.Y) / figure.pixelsPerUnit;

    private static void DrawParts(DrawList list, Figure figure, Texture texture, int detail, Color color, bool asFadeGroup)
    {
        var layout = FigureLayout.shared;
        if (asFadeGroup)
            list.BeginFadeGroup();
        foreach (var number in figure.drawOrder)
        {
            var part = figure.parts[number];
            if (layout.Shows(part))
                list.Quad(layout.PlaceOf(number), part.area, InTexture(part.pixels, texture, detail), color);
        }
        if (asFadeGroup)
            list.EndFadeGroup();
    }

    private static Rect InTexture(Rect pixels, Texture texture, int detail)
    {
        var (width, height) = ((float)texture.width / detail, (float)texture.height / detail);
        return new Rect(pixels.x / width, 1 - pixels.yMax / height, pixels.width / width, pixels.height / height);
    }

    /// <summary>The shadow stays on the ground and shrinks while the figure is in the air.</summary>
    private void DrawShadow(DrawList list, Figure figure, Vector2 shift, float opacity)
    {
        var width = figure.shadowWidth * figure.size * Math.Clamp(1 - shift.Y / 400, 0.5f, 1);
        list.Use(SoftDisc.texture);
        if (ground is { } light)
            DrawDisc(width * 1.9f, light);
        DrawDisc(width, shadowColor);

        void DrawDisc(float radius, Color color) => list.Quad(
            place, new Rect(shift.X - radius, -radius * 0.2f, radius * 2, radius * 0.4f), new Rect(0, 0, 1, 1),
            color.WithAlpha(color.a * opacity));
    }
}
