namespace Hexbanner.Studio;

/// <summary>Buildings of city and map. A locked one has hardly any colour left.</summary>
public static class Buildings
{
    private const float Saturation = .15f, Brightness = .86f;

    public static void Draw(SKCanvas canvas, string name, float x, float y, float scale, bool locked = false)
    {
        var picture = ShapeBook.All.Picture("place", name, new Recipe($"{name} place"));
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        using (var shadow = Brush.Blurred(Colours.Hex("#1B1030").Fade(.35f), 5))
            canvas.DrawOval(4, 2, picture.Bounds().Width * .54f, 11, shadow);
        using var paint = new SKPaint { ColorFilter = locked ? Stone() : null };
        canvas.SaveLayer(picture.Bounds(Picture.Outline / scale), paint);
        picture.Paint(canvas, Picture.Outline / scale);
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>What a building at 0,0 covers, with its shadow.</summary>
    public static SKRect Area(string name, float scale)
    {
        var b = ShapeBook.All.Picture("place", name, new Recipe($"{name} place")).Bounds(Picture.Outline / scale);
        var shadow = b.Width * .54f + 12;
        b = SKRect.Union(b, new SKRect(4 - shadow, -20, 4 + shadow, 24));
        return new SKRect(b.Left * scale, b.Top * scale, b.Right * scale, b.Bottom * scale);
    }

    private static SKColorFilter Stone()
    {
        float r = .2126f * (1 - Saturation) * Brightness, g = .7152f * (1 - Saturation) * Brightness,
            b = .0722f * (1 - Saturation) * Brightness, own = Saturation * Brightness;
        return SKColorFilter.CreateColorMatrix([r + own, g, b, 0, 0, r, g + own, b, 0, 0, r, g, b + own, 0, .02f, 0, 0, 0, 1, 0]);
    }
}
