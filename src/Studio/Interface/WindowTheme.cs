namespace Hexbanner.Studio;

/// <summary>The theme of a group of windows: the frame, the background and the corner decorations.</summary>
public sealed record WindowTheme(SKColor[] Frame, SKColor Line, SKColor[] Body, string Corner)
{
    private static readonly SKColor Gold = Colours.Hex("#F2B63F");
    private static readonly SKColor[] GoldFrame = Colours.HexAll("#FFE9AE", "#E3A845", "#A8692F");

    private static readonly Dictionary<string, WindowTheme> All = new()
    {
        ["paper"] = new(GoldFrame, Colours.Hex("#5A3426"), Colours.HexAll("#FBEFD2", "#F0DBAF", "#DFC08C"), "rivet"),
        ["night"] = new(GoldFrame, Colours.Hex("#5A3426"), Colours.HexAll("#4B3F78", "#352B5A", "#261D42"), "rivet"),
        ["book"] = new(Colours.HexAll("#8C6FD0", "#5B4296", "#382668"), Colours.Hex("#2A1B4E"),
            Colours.HexAll("#FFF8E6", "#F8ECD0", "#EBD8AE"), "cap"),
        ["shop"] = new(Colours.HexAll("#E3AC6C", "#B5743F", "#744527"), Colours.Hex("#4E2C1C"),
            Colours.HexAll("#FFF6DF", "#F8E6BF", "#EBCF9A"), "nail"),
        ["forge"] = new(Colours.HexAll("#B9BFCC", "#737A8C", "#40455A"), Colours.Hex("#2C2434"),
            Colours.HexAll("#F3DFC0", "#E9C89A", "#DFAF78"), "bolt"),
    };

    public static string Words => string.Join('|', All.Keys);

    public static WindowTheme Find(string name) =>
        All.TryGetValue(name, out var theme) ? theme : throw RecipeError.Unknown("dress", name, All.Keys);

    /// <param name="corners">Draws what holds the corners; small cards have none.</param>
    public void Panel(SKCanvas canvas, SKRect r, float radius, bool corners)
    {
        Kit.Shadow(canvas, r, radius, 8, 12, .55f);
        Kit.Fill(canvas, r.Inner(-3), radius + 3, Brush.Plain(Colours.Ink));
        Kit.Fill(canvas, r, radius, Brush.Vertical(r, Frame));
        Kit.Fill(canvas, r.Inner(1.2f), radius - 1, Shading.Stroke(SKColors.White.Fade(.28f), 1.4f));
        // The cover of a book is visible around its pages.
        var width = Corner == "cap" ? 9 : 5.5f;
        var body = r.Inner(width + 2);
        Kit.Fill(canvas, r.Inner(width), radius - 5, Brush.Plain(Line));
        Kit.Fill(canvas, body, radius - 7, Brush.Vertical(body, Body));
        Edge(canvas, body, radius - 7);
        if (!corners)
            return;
        foreach (var (x, y) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            DrawCorner(canvas, x < 0 ? r.Left : r.Right, y < 0 ? r.Top : r.Bottom, x, y);
    }

    private void Edge(SKCanvas canvas, SKRect body, float radius)
    {
        if (Corner == "bolt")
        {
            // Lit from below by embers.
            var low = body with { Top = body.Bottom - 26 };
            canvas.Save();
            canvas.ClipRoundRect(new SKRoundRect(body, radius), SKClipOperation.Intersect, true);
            Kit.Fill(canvas, low, 0, Brush.Vertical(low, Colours.Hex("#FF8A2E").Fade(0), Colours.Hex("#FF8A2E").Fade(.4f)));
            canvas.Restore();
        }
        if (Corner == "cap")
            // The edges of the pages below the open one.
            foreach (var (inner, colour) in new[] { (0f, "#C9AE80"), (2.4f, "#FFF8E6"), (4f, "#D3BA8C") })
                Kit.Fill(canvas, body.Inner(inner), radius - inner, Shading.Stroke(Colours.Hex(colour), 1.5f));
        else
            Kit.Fill(canvas, body.Inner(2), radius - 2, Shading.Stroke(SKColors.White.Fade(Corner == "rivet" && Body[0].Red < 128 ? .14f : .55f), 2));
    }

    /// <param name="x">-1 at the left, 1 at the right.</param>
    /// <param name="y">-1 at the top, 1 at the bottom.</param>
    private void DrawCorner(SKCanvas canvas, float left, float top, int x, int y)
    {
        var picture = new Picture();
        switch (Corner)
        {
            case "cap":
                picture.Shapes.Add(new Shape(Curves.Blob("2,-3 12,-4 30,-4* 32,2 24,12* 14,14 12,24* 2,32 -4,30* -4,12 -3,2"), Gold, "metal"));
                picture.Shapes.Add(new Shape(Curves.Oval(7, 7, 3.4f, 3.4f), Colours.Hex("#B5392F"), "metal"));
                break;
            case "bolt":
                picture.Shapes.Add(new Shape(Curves.Blob("4,-4 14,-5 34,-5* 35,2 27,16* 16,27* 2,35 -5,34* -5,14 -4,4"), Colours.Hex("#7D8497"), "metal"));
                picture.Shapes.Add(new Shape(Curves.Oval(8, 8, 5, 5), Colours.Hex("#AEB5C6"), "metal"));
                break;
            default:
                picture.Shapes.Add(new Shape(Curves.Oval(13, 13, 7, 7), Corner == "nail" ? Colours.Hex("#C9CFDA") : Gold, "metal"));
                break;
        }
        canvas.Save();
        canvas.Translate(left, top);
        canvas.Scale(-x, -y);
        picture.Paint(canvas, 2);
        canvas.Restore();
    }

    /// <summary>A frame with a transparent centre.</summary>
    public void PictureFrame(SKCanvas canvas, SKRect r)
    {
        const float Radius = 12, Width = 6;
        Ring(-2.5f, Width + 2.2f, [Colours.Ink, Colours.Ink]);
        Ring(0, Width, Frame);

        void Ring(float outer, float inner, SKColor[] colours)
        {
            using var hole = new SKRoundRect(r.Inner(inner), Radius - inner);
            using var edge = new SKRoundRect(r.Inner(outer), Radius - outer);
            using var paint = Brush.Vertical(r, colours);
            canvas.DrawRoundRectDifference(edge, hole, paint);
        }
    }

    /// <summary>One stripe of an awning: stripes are placed side by side, each with a rounded hem.</summary>
    public static void Awning(SKCanvas canvas, SKRect r, string colour)
    {
        var cloth = new Picture();
        var (half, hem) = (r.Width / 2, r.Height * .72f);
        for (var i = 0; i < 2; i++)
        {
            var left = r.Left + i * half;
            using var stripe = Curves.Build(path =>
            {
                path.MoveTo(left, r.Top);
                path.LineTo(left + half, r.Top);
                path.LineTo(left + half, r.Top + hem);
                path.ArcTo(new SKRect(left, r.Top + 2 * hem - r.Height, left + half, r.Bottom), 0, 180, false);
                path.Close();
            });
            var shade = Colours.Hex(i == 0 ? colour : "#FFF3D8");
            Shading.Contour(canvas, stripe, Colours.Ink, 5);
            using (var fill = Brush.Vertical(r, shade.Lit(.2f), shade, shade.Dim(.22f)))
                canvas.DrawPath(stripe, fill);
        }
    }
}
