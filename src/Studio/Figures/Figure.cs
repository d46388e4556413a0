namespace Hexbanner.Studio;

/// <summary>
/// A skeletal figure made of parts on joints. The origin is on the ground between the feet; a man is 170 units high and faces
/// right.
/// </summary>
public sealed class Figure(string name, string plan)
{
    public string Name { get; } = name;
    public string Plan { get; } = plan;
    public List<Part> Parts { get; } = [];
    public float Size { get; set; } = 1;

    /// <summary>The height above its shadow.</summary>
    public float Lift { get; set; }
    public float ShadowWidth { get; set; } = 40;

    /// <summary>The figure holds a bow far in front of itself, as the part "off".</summary>
    public bool HoldsBow { get; set; }

    public Part this[string part] => Parts.First(p => p.Name == part);
    public bool Has(string part) => Parts.Any(p => p.Name == part);

    public Part Add(
        string part, string? parent, float x, float y, float angle, int depth, bool keepsAngle = false, string? face = null)
    {
        var added = new Part(part, parent is null ? null : this[parent], x, y, angle, depth) { KeepsAngle = keepsAngle, Face = face };
        Parts.Add(added);
        return added;
    }

    public void Draw(SKCanvas canvas, Pose? pose = null, bool shadow = true)
    {
        pose ??= Pose.Rest;
        if (pose["fade"] >= 1)
            return;
        using var layer = new SKPaint { Color = SKColors.White.Fade(1 - pose["fade"]) };
        if (pose["fade"] > 0)
            canvas.SaveLayer(layer);
        else
            canvas.Save();
        if (shadow)
            DrawShadow(canvas, pose);
        canvas.Scale(Size, Size);
        canvas.Translate(pose["x"], pose["y"] - Lift);
        canvas.RotateDegrees(pose["rot"]);
        canvas.Scale((1 + pose["squash"]) * MathF.Cos(pose["turn"] * MathF.PI / 180), 1 - pose["squash"]);
        foreach (var part in Parts.Where(p => p.Face is null || p.Face == pose.Face).OrderBy(p => p.Depth))
            DrawPart(canvas, part, pose);
        canvas.Restore();
    }

    private void DrawPart(SKCanvas canvas, Part part, Pose pose)
    {
        canvas.Save();
        var placement = part.Placement(pose);
        canvas.Concat(in placement);
        part.Paint(canvas, Picture.Outline / Size);
        canvas.Restore();
    }

    private void DrawShadow(SKCanvas canvas, Pose pose)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Colours.Hex("#1B1030").Fade(.38f) };
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        var height = Math.Clamp(1 + (pose["y"] - Lift) / 400, .5f, 1);
        canvas.DrawOval(pose["x"] * Size, 0, ShadowWidth * Size * height, ShadowWidth * Size * .2f * height, paint);
    }

    /// <summary>The initial position of a joint, in units before scaling.</summary>
    public SKPoint Joint(Part part) => part.Placement(Pose.Rest).MapPoint(0, 0);
}
