namespace Hexbanner.Studio;

/// <summary>What the desktop shows of the game in title bars and lists of windows.</summary>
public sealed class IconMaker : Maker
{
    // Drawn small, so that its outline is still there at 16 pixels.
    private const int Size = 64, Scale = 2;

    public override string[] Sources => Pictures.Sources;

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
