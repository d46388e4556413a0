namespace Hexbanner.Studio;

/// <summary>The parts of the dialogue box: paper, the rolls at its ends, and speech bubbles.</summary>
public static class Scroll
{
    private static readonly SKColor Gold = Colours.Hex("#F2B63F");

    /// <summary>Its ends are straight, because the rolls cover them.</summary>
    public static void Paper(SKCanvas canvas, SKRect r)
    {
        Kit.Shadow(canvas, r, 2, 6, 7, .5f);
        Kit.Sheet(canvas, r, 2, "#F3DFB0", "#D9B77E");
        foreach (var (top, bottom) in new[] { (r.Top + 6, r.Top + 9), (r.Bottom - 9, r.Bottom - 6) })
            Kit.Fill(canvas, new SKRect(r.Left, top, r.Right, bottom), 0, Brush.Plain(Colours.Hex("#A8692F").Fade(.45f)));
    }

    public static void Roll(SKCanvas canvas, SKRect r)
    {
        const float knob = 11;
        var knobs = new Picture();
        foreach (var y in new[] { r.Top + knob, r.Bottom - knob })
            knobs.Shapes.Add(new Shape(Curves.Oval(r.MidX, y, knob - 1, knob), Gold, "metal"));
        knobs.Paint(canvas, 2.5f);
        var paper = r with { Top = r.Top + knob * 1.5f, Bottom = r.Bottom - knob * 1.5f };
        Kit.Shadow(canvas, paper, 9, 4, 5, .5f);
        Kit.Fill(canvas, paper.Inner(-2.5f), 11, Brush.Plain(Colours.Ink));
        Kit.Fill(canvas, paper, 9,
            Brush.Horizontal(paper, Colours.Hex("#B07F4A"), Colours.Hex("#F9EBC6"),
            Colours.Hex("#E6C78F"), Colours.Hex("#9C6C3E")));
        foreach (var x in new[] { paper.Left + paper.Width * .3f, paper.Left + paper.Width * .74f })
            Kit.Fill(
                canvas, new SKRect(x, paper.Top + 5, x + 1.6f, paper.Bottom - 5), 0,
                Brush.Plain(Colours.Hex("#8A5A36").Fade(.4f)));
    }

    /// <summary>The speaker is on the left side.</summary>
    public static void Bubble(SKCanvas canvas, SKRect r)
    {
        const float tail = 26;
        using var body = Curves.Box(r.Left + tail, r.Top, r.Width - tail, r.Height, 22);
        using var tip = Curves.Build(path =>
            path.AddPoly([new(r.Left + tail + 4, r.MidY - 18), new(r.Left, r.MidY + 6),
            new(r.Left + tail + 4, r.MidY + 16)]));
        using var whole = body.Op(tip, SKPathOp.Union);
        using (var shadow = Brush.Blurred(Colours.Hex("#140A22").Fade(.3f), 4))
            canvas.DrawPath(whole.Moved(0, 4), shadow);
        Shading.Contour(canvas, whole, Colours.Ink, 5);
        using var paper = Brush.Plain(Colours.Hex("#FFF6E0"));
        canvas.DrawPath(whole, paper);
    }
}
