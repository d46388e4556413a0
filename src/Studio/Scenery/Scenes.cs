namespace Hexbanner.Studio;

/// <summary>Complete images: battlefields, the city, scenes with characters and the illustrations.</summary>
public static class Scenes
{
    public const int Width = 1366, Height = 768;

    private const string City = "city";

    public static IEnumerable<string> Names => [.. Battlefields.Names, City, .. FigureScenes.Names, .. Illustrations.Pictures];

    public static SKBitmap Draw(string name, float scale = 1)
    {
        var bitmap = new SKBitmap((int)(Width * scale), (int)(Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(scale);
        Paint(canvas, name);
        return bitmap;
    }

    public static void Paint(SKCanvas canvas, string name)
    {
        if (name == City)
            CityScene.Paint(canvas);
        else if (FigureScenes.Names.Contains(name))
            FigureScenes.Paint(canvas, name);
        else if (Illustrations.Pictures.Contains(name))
            Illustrations.Paint(canvas, name);
        else
            Battlefields.Paint(canvas, name);
    }
}
