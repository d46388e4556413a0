namespace Hexbanner.Studio;

/// <summary>Buildings in the background of places.</summary>
public static class Buildings
{
    public static void Draw(SKCanvas canvas, string name, float x, float y, float scale)
    {
        var picture = ShapeBook.All.Picture("place", name, new Recipe($"{name} place"));
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        using (var shadow = Brush.Blurred(Colours.Hex("#1B1030").Fade(.35f), 5))
            canvas.DrawOval(4, 2, picture.Bounds().Width * .54f, 11, shadow);
        picture.Paint(canvas, Picture.Outline / scale);
        canvas.Restore();
    }
}
