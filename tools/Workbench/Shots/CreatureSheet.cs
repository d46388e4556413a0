/*
 * Arranges the clips of a figure in a grid around the centre of the view, each playing in a loop
 * above its name and length. Has tells whether the figure exists and should be asked before Build,
 * which loads it and makes its own camera.
 */
namespace Hexbanner.Workbench;

/// <summary>Shows all animation clips of a creature side by side, in a loop.</summary>
internal static class CreatureSheet
{
    private const float Width = 1300;
    private const float Height = 740;

    public static bool Has(string name) => Resources.Load<Figure>("Figures/" + name) is not null;

    public static void Build(string name)
    {
        new GameObject("camera").AddComponent<Camera>().background = Color.Hex("#5C7A4E");
        var clips = Figure.Load("Figures/" + name).clips.Values.OrderBy(clip => clip.name, StringComparer.Ordinal).ToList();
        // Makes more columns than rows: 10 clips give the root of 14, rounded up to 4 columns, and
        // (10 + 3) / 4 = 3 rows.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(clips.Count * 1.4f));
        var rows = (clips.Count + columns - 1) / columns;
        var cell = new Vector2(Width / columns, Height / rows);
        for (var i = 0; i < clips.Count; i++)
        {
            var (column, row) = (i % columns, i / columns);
            // The origin is the centre and y points up, so the feet stand 85% down the cell, with
            // room for the label. In a grid of 4 by 3, the first clip stands at about (-487, 160).
            var ground = new Vector3((column + 0.5f) * cell.X - Width / 2, Height / 2 - (row + 0.85f) * cell.Y, 0);
            Add(clips[i], ground, Math.Min(cell.X, cell.Y) / 290);
        }
    }

    private static void Add(ClipAsset clip, Vector3 ground, float scale)
    {
        var figure = new GameObject(clip.name);
        figure.transform.localPosition = ground;
        figure.transform.localScale = new Vector3(scale, scale, 1);
        figure.AddComponent<ClipRenderer>().asset = clip;
        figure.AddComponent<ClipController>().loopMode = ClipLoopMode.Loop;

        var label = new GameObject("name").AddComponent<TextMesh>();
        label.transform.localPosition = ground - new Vector3(0, 14, 0);
        label.text = $"{clip.name} {clip.frames.Length / clip.frameRate:0.0} s";
        label.fontSize = 13;
        label.anchor = TextAnchor.MiddleCenter;
    }
}
