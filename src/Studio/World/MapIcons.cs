namespace Hexbanner.Studio.World;

/// <summary>
/// The icons behind nodes. They are clickable, so they have the dark outline. Their pivot is the position of the node.
/// </summary>
internal static class MapIcons
{
    private const float Size = .66f, Outline = 2.2f, Behind = 15;

    /// <summary>Each has the colours of the region in which it is first used.</summary>
    public static IEnumerable<Sprite> All()
    {
        var plan = new Plan(Chart.Campaign());
        return Props.Icons.Select(name => Sprite(name, Props.Icon(name, plan.StyleAt(plan.Chart.Spots.Find(s => s.Icon == name)?.At ?? default))));
    }

    private static Sprite Sprite(string name, Picture picture)
    {
        var bounds = picture.Bounds(Outline / Size + 2);
        var area = SKRectI.Ceiling(
            new SKRect(bounds.Left * Size - 8, bounds.Top * Size, bounds.Right * Size, bounds.Bottom * Size + 8), outwards: true);
        return new Sprite(name, area.Width, area.Height, canvas => Kit.At(canvas, -area.Left, -area.Top, Size, () =>
        {
            canvas.Glow(new(bounds.MidX - 6, 0), bounds.Width * .55f, 16, Colours.Ink.Fade(.5f));
            picture.Paint(canvas, Outline / Size);
        }))
        {
            Pivot = new SKPoint(-area.Left, Behind - area.Top),
        };
    }
}
