namespace Hexbanner.Studio;

/// <summary>
/// Portraits: the head of a figure, as large as its tile allows. Used in dialogues, the turn order and army slots.
/// </summary>
public static class Portraits
{
    private const float Width = 92;

    /// <summary>The first of these parts that a figure has is used as its head.</summary>
    private static readonly string[] Heads = ["head", "muzzle", "muzzle2", "muzzle0", "body"];

    public static void Draw(
        SKCanvas canvas, Figure figure, SKRect tile, string face = "calm", bool mirrored = false, float zoom = 1)
    {
        var person = figure.Has("head");
        var joint = figure.Joint(figure[Heads.First(figure.Has)]);
        canvas.Save();
        canvas.Translate(tile.MidX, tile.MidY + tile.Height * .04f);
        canvas.Scale(mirrored ? -1 : 1, 1);
        canvas.Scale(tile.Width / Width * zoom / figure.Size);
        canvas.Translate(
            (-joint.X - (person ? 4 : 10)) * figure.Size, (-joint.Y + figure.Lift + (person ? 24 : 0)) * figure.Size);
        var pose = new Pose { Face = face };
        // Only a piece of its end would be inside the tile.
        if (figure.HoldsBow)
            pose["off.s"] = 0;
        figure.Draw(canvas, pose, shadow: false);
        canvas.Restore();
    }
}
