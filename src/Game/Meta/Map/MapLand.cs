using System.Text.Json;

namespace Hexbanner;

/// <summary>The painted land of a map, cut into sheets. Those that the player can't see yet aren't loaded.</summary>
public sealed class MapLand : Renderer
{
    private sealed record Sheet(string name, float width, float left = 0)
    {
        public ResourceRequest<Texture>? picture;

        /// <summary>The picture is in the graphics memory.</summary>
        public bool wasDrawn;
    }

    /// <summary>More than a screen.</summary>
    private const float Nearby = 1600;

    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web);

    public float height;

    private Sheet[] sheets = [];

    public override Bounds bounds =>
        Bounds.Around(transform, new Vector3(0, -height, 0), new Vector3(sheets[^1].left + sheets[^1].width, 0, 0));

    /// <summary>False until the land around a place can be shown. What lies farther away may come a moment later.</summary>
    public bool IsReadyAround(float x) => Array.TrueForAll(
        sheets, sheet => sheet.picture is null or { isDone: true } || sheet.left > x + Nearby || sheet.left + sheet.width < x - Nearby);

    /// <summary>Loads what the player can see of the map, from its left edge on.</summary>
    /// <param name="width">How much of it is open.</param>
    /// <param name="x">Where the player looks; this is loaded first.</param>
    public void Open(float width, float x)
    {
        if (sheets.Length == 0 && Resources.Load<string>("Map/sheets") is { } file)
            sheets = JsonSerializer.Deserialize<Sheet[]>(file, options)!;
        foreach (var sheet in sheets.Where(sheet => sheet.left < width).OrderBy(sheet => MathF.Abs(sheet.left + sheet.width / 2 - x)))
            sheet.picture ??= Resources.LoadAsync<Texture>("Map/" + sheet.name);
    }

    protected override void Draw(DrawList list)
    {
        foreach (var sheet in sheets)
        {
            if (sheet.picture is not { isDone: true } picture)
                continue;
            // Each is drawn once even where nobody sees it: sending it while the map is dragged would take too long.
            var isSeen = sheet.left + sheet.width > list.view.xMin && sheet.left < list.view.xMax;
            if (!isSeen && sheet.wasDrawn)
                continue;
            sheet.wasDrawn = true;
            list.Use(picture.asset);
            list.Quad(transform.matrix, new Rect(sheet.left, -height, sheet.width, height), Color.white);
        }
    }
}
