namespace Hexbanner.Studio;

/// <summary>A named sequence of frames; a static image has one frame.</summary>
public sealed record Animation(string Name, IReadOnlyList<Sprite> Frames, float Fps = 0, bool Loop = false)
{
    public IReadOnlyList<(string Name, int Frame)> Events { get; init; } = [];
}

/// <summary>
/// Writes an atlas in the format of the game's sprites: areas in world units relative to the pivot with y upwards, texture
/// coordinates from the lower left corner.
/// </summary>
public static class SpriteAtlas
{
    private const int Width = 1024;

    /// <summary>Returns the positions of the frames, from the upper left of the texture.</summary>
    public static SKRectI[] Write(
        Output output, string path, IReadOnlyList<Animation> animations, float scale, string? folder = null)
    {
        var sprites = animations.SelectMany(a => a.Frames).ToList();
        var atlas = new Atlas();
        foreach (var sprite in sprites)
            atlas.Add((int)MathF.Ceiling(sprite.Width * scale), (int)MathF.Ceiling(sprite.Height * scale), canvas =>
            {
                canvas.Scale(scale);
                sprite.Paint(canvas);
            });
        using var picture = atlas.Draw((int)(Width * scale), out var places);
        output.WritePicture(path + ".png", picture);

        var slices = sprites.Where(IsSliced).Select(Slice).Distinct().ToList();
        output.WriteJson(path + ".json", new
        {
            Folder = folder,
            Sprites = sprites.Select((s, i) => new
            {
                SpriteArea = Rectangle(-s.Pivot.X, s.Pivot.Y - s.Height, s.Width, s.Height),
                UvArea = InTexture(places[i], s, scale, picture),
                Scale = 1,
                NineSlice = IsSliced(s) ? slices.IndexOf(Slice(s)) + 1 : 0,
            }),
            Animations = Describe(animations),
            SpriteNineSlice = slices.Count > 0 ? slices : null,
        });
        return places;
    }

    private static IEnumerable<object> Describe(IEnumerable<Animation> animations)
    {
        var start = 0;
        foreach (var a in animations)
        {
            yield return new
            {
                a.Name,
                StartIndex = start,
                FrameCount = a.Frames.Count,
                a.Fps,
                a.Loop,
                Events = a.Events.Count > 0 ? a.Events.Select(e => new { e.Name, e.Frame }) : null,
            };
            start += a.Frames.Count;
        }
    }

    private static object InTexture(SKRectI place, Sprite sprite, float scale, SKBitmap texture)
    {
        float width = sprite.Width * scale, height = sprite.Height * scale;
        return Rectangle(
            place.Left / (float)texture.Width, 1 - (place.Top + height) / texture.Height, width / texture.Width,
            height / texture.Height);
    }

    private static object Rectangle(float x, float y, float width, float height) => new { x, y, width, height };

    private static bool IsSliced(Sprite sprite) => !sprite.Border.IsEmpty;

    /// <summary>The margin lies outside the stretched frame, so it is a negative trim.</summary>
    private static NineSlice Slice(Sprite s) => new(
        new Padding(s.Border.Height, s.Border.Width, s.Border.Height, s.Border.Width), new Padding(-s.Margin, -s.Margin, -s.Margin, -s.Margin));

    private sealed record NineSlice(Padding Padding, Padding Trim);

    private sealed record Padding(float Top, float Right, float Bottom, float Left);
}
