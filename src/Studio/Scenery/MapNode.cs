namespace Hexbanner.Studio;

/// <summary>The markers of the world map: won, visited, current, battle, boss, locked.</summary>
public static class MapNode
{
    public static void Draw(SKCanvas canvas, float x, float y, string state, float scale = 1)
    {
        var rim = state switch
        {
            "done" or "visited" => "#5E9BE0",
            "active" => "#FFD04A",
            "battle" or "enemy" => "#E2604A",
            "boss" or "chief" => "#A03A8A",
            "common" => "#D9C59A",
            _ => "#9A95A3"
        };
        Kit.At(canvas, x, y, scale, () =>
        {
            if (state == "glow")
            {
                DrawGlow(canvas);
                return;
            }
            if (state == "active")
                using (var glow = Brush.Blurred(Colours.Hex("#FFE27A").Fade(.8f), 9))
                    canvas.DrawOval(0, 2, 40, 22, glow);
            Disc(rim).Paint(canvas, 3);
            switch (state)
            {
                case "done": Things.Draw(canvas, "banner?c1=#3F74BE", 8, -18, 46); break;
                case "battle": Things.Draw(canvas, "swords_crossed", 0, -14, 42); break;
                case "boss": Things.Draw(canvas, "skull", 0, -16, 42); break;
                case "locked": Things.Draw(canvas, "lock", 0, -10, 32); break;
            }
        });
    }

    /// <summary>A ring of light that spreads around a marker.</summary>
    private static void DrawGlow(SKCanvas canvas)
    {
        using var light = Brush.Blurred(Colours.Hex("#FFF2B0"), 2);
        light.Style = SKPaintStyle.Stroke;
        light.StrokeWidth = 6;
        canvas.DrawOval(0, 2, 38, 20, light);
    }

    private static Picture Disc(string rim)
    {
        var disc = new Picture();
        disc.Shapes.Add(new Shape(Curves.Oval(0, 5, 30, 15), Colours.Hex("#8A8090")));
        disc.Shapes.Add(new Shape(Curves.Oval(0, 0, 30, 15), Colours.Hex(rim)));
        disc.Shapes.Add(new Shape(Curves.Oval(0, -1, 23, 11), Colours.Hex("#E9DCC2")));
        return disc;
    }
}
