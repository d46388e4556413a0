using System.Text.Json;

namespace Hexbanner;

/// <summary>The painted land of a map, cut into sheets. Only those on the screen are drawn.</summary>
public sealed class MapLand : Renderer
{
    private sealed record Sheet(string name, float width, float left = 0);

    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web);

    private Sheet[] sheets = [];
    private ResourceRequest<Texture>[] pictures = [];

    public float height;

    public override Bounds bounds => Bounds.Around(transform, new Vector3(0, -height, 0), new Vector3(sheets[^1].left + sheets[^1].width, 0, 0));

    /// <summary>False until the land can be shown.</summary>
    public bool isReady => Array.TrueForAll(pictures, picture => picture.isDone);

    protected override void WhenCreated()
    {
        if (Resources.Load<string>("Map/sheets") is not { } file)
            return;
        sheets = JsonSerializer.Deserialize<Sheet[]>(file, options)!;
        pictures = [.. sheets.Select(sheet => Resources.LoadAsync<Texture>("Map/" + sheet.name))];
    }

    protected override void Draw(DrawList list)
    {
        for (var i = 0; i < sheets.Length; i++)
        {
            var (left, right) = (sheets[i].left, sheets[i].left + sheets[i].width);
            if (!pictures[i].isDone || right < list.view.xMin || left > list.view.xMax)
                continue;
            list.Use(pictures[i].asset);
            list.Quad(transform.matrix, new Rect(left, -height, sheets[i].width, height), Color.white);
        }
    }
}
