using System.Text.Json;

namespace Hexbanner;

/// <summary>
/// The painted background of the map, split into several textures. Parts that aren't accessible yet aren't loaded.
/// </summary>
public sealed class MapLand : Renderer
{
    private sealed record Sheet(string name, float width, float left = 0)
    {
        public ResourceRequest<Texture>? texture;

        /// <summary>True once the texture has been uploaded to the GPU.</summary>
        public bool wasDrawn;
    }

    /// <summary>Slightly more than the width of a screen, in world units.</summary>
    private const float Nearby = 1600;

    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web);

    public float height;

    private Sheet[] sheets = [];

    public override Bounds bounds =>
        Bounds.Around(transform, new Vector3(0, -height, 0), new Vector3(sheets[^1].left + sheets[^1].width, 0, 0));

    /// <summary>Returns false until the textures around a position are loaded.</summary>
    public bool IsReadyAround(float x) => Array.TrueForAll(
        sheets, sheet => sheet.texture is null or { isDone: true } || sheet.left > x + Nearby || sheet.left + sheet.width < x - Nearby);

    /// <summary>Loads the textures of the accessible part of the map.</summary>
    /// <param name="width">The width of the accessible part.</param>
    /// <param name="x">The position that the player sees first. Its texture is loaded first.</param>
    public void Open(float width, float x)
    {
        if (sheets.Length == 0 && Resources.Load<string>("Map/sheets") is { } file)
            sheets = JsonSerializer.Deserialize<Sheet[]>(file, options)!;
        foreach (var sheet in sheets.Where(sheet => sheet.left < width).OrderBy(sheet => MathF.Abs(sheet.left + sheet.width / 2 - x)))
            sheet.texture ??= Resources.LoadAsync<Texture>("Map/" + sheet.name);
    }

    protected override void Draw(DrawList list)
    {
        foreach (var sheet in sheets)
        {
            if (sheet.texture is not { isDone: true } texture)
                continue;
            // Textures outside the screen are drawn once, because uploading them while the player scrolls would cause a long
            // frame.
            var isSeen = sheet.left + sheet.width > list.view.xMin && sheet.left < list.view.xMax;
            if (!isSeen && sheet.wasDrawn)
                continue;
            sheet.wasDrawn = true;
            list.Use(texture.asset);
            list.Quad(transform.matrix, new Rect(sheet.left, -height, sheet.width, height), Color.white);
        }
    }
}
