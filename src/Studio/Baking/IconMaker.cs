namespace Hexbanner.Studio;

/// <summary>The icon of the game for title bars and task lists.</summary>
public sealed class IconMaker : Maker
{
    // Drawn at a small size, so that the outline is still visible at 16 pixels.
    private const int Size = 64, Scale = 2;

    public override string[] Sources => ImageSources.All;

    public override IEnumerable<Action> Jobs(Output output) => [() => Write(output)];

    private static void Write(Output output)
    {
        using var picture = new SKBitmap(Size * Scale, Size * Scale);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        canvas.Scale(Scale);
        Illustrations.Paint(canvas, "icon");
        output.WritePicture("icon.png", picture);
    }
}
