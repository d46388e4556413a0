/*
 * Draws one picture of the waveforms of matching sounds, laid out as a grid with a caption under
 * each. Has and Build both go through Wanted, and Build needs at least one match, since with none
 * the number of columns would be 0 and the rows would be divided by it. Build gives each sound a
 * cell and a Wave, which turns the samples into bars once, in Show, and only repeats those bars in
 * Draw.
 */
namespace Hexbanner.Workbench;

/// <summary>Draws the waveforms of sounds: of one, such as "sword_hit" or "Theme1", or of a group, such as "hits".</summary>
internal static class SoundSheet
{
    private const float Width = 1280;
    private const float Height = 730;

    public static bool Has(string name) => Wanted(name).Any();

    public static void Build(string name)
    {
        new GameObject("camera").AddComponent<Camera>().background = Color.Hex("#B9A57A");
        var sheet = new GameObject("sheet").transform;
        var paths = Wanted(name).ToList();
        // Aims at about twice as many rows as columns, for wide, flat cells: 5 sounds give
        // ceil(sqrt(2.5)) = 2 columns, and (5 + 1) / 2 = 3 rows.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(paths.Count / 2f));
        var rows = (paths.Count + columns - 1) / columns;
        var cell = new Vector2(Width / columns, Height / rows);
        for (var i = 0; i < paths.Count; i++)
        {
            var clip = Resources.Load<AudioClip>(paths[i])!;
            var (x, y) = ((i % columns + 0.5f) * cell.X - Width / 2, Height / 2 - (i / columns + 0.5f) * cell.Y);
            var wave = new GameObject("wave", sheet).AddComponent<Wave>();
            // With 8 up and 36 less height, the wave ends 26 above the bottom of the cell, which
            // leaves room for the caption centred at 12.
            wave.transform.localPosition = new Vector3(x, y + 8, 0);
            wave.Show(clip, cell - new Vector2(16, 36));
            Kit.Label(sheet, $"{Path.GetFileName(paths[i])} {clip.length:0.00} s", x, y - cell.Y / 2 + 12, TextLook.Paper, 15);
        }
    }

    /// <summary>
    /// The name has to equal a whole segment of the path after the first, so a folder selects its
    /// group, while a part of a file name finds nothing.
    /// </summary>
    private static IEnumerable<string> Wanted(string name) =>
        ContentFolders.PathsIn("Sounds", [".qoa", ".ogg"]).Concat(ContentFolders.PathsIn("Music", [".ogg"]))
            .Where(path => path.Split('/').Skip(1).Contains(name));

    private sealed class Wave : Renderer
    {
        private static readonly Material plain = new(Shader.flat);

        /// <summary>
        /// Show appends and doesn't clear, so call it once for each Wave.
        /// </summary>
        private readonly List<Rect> bars = [];
        private Vector2 size;

        public override Bounds bounds => new(transform.position, new Vector3(size, 0));

        /// <summary>Draws a bar for each column of pixels, as high as the peak in its time.</summary>
        public void Show(AudioClip clip, Vector2 area)
        {
            size = area;
            var samples = clip.GetSamples();
            var count = (int)area.X;
            for (var i = 0; i < count; i++)
            {
                // Neighbouring parts share their limits, so no sample is skipped or read twice:
                // 1000 samples in 300 columns give 0..3, 3..6, 6..10. The product is a long
                // because length times column can exceed an int.
                var part = samples.AsSpan((int)((long)samples.Length * i / count)..(int)((long)samples.Length * (i + 1) / count));
                var peak = 0f;
                foreach (var sample in part)
                    peak = Math.Max(peak, Math.Abs(sample));
                // Silence, or a part without samples, still gets a line of one pixel.
                var height = Math.Max(1, peak * area.Y);
                bars.Add(new Rect(i - area.X / 2, -height / 2, 1, height));
            }
        }

        protected internal override void Draw(DrawList list)
        {
            list.Use(plain);
            foreach (var bar in bars)
                list.Quad(transform.matrix, bar, Color.Hex("#4A2E2A"));
        }
    }
}
