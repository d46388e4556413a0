namespace Hexbanner.Engine;

/// <summary>
/// Finds renderers that are covered by others: it draws a frame at a low resolution, and without a GPU. For checks of screens.
/// </summary>
public sealed class CoverMap
{
    /// <summary>The number of rows; a row is three units high on a screen of 768 units.</summary>
    private const int Rows = 256;

    /// <summary>The cells around the screen, to notice what leaves it.</summary>
    private const int Margin = 40;

    /// <summary>The number of watched renderers that are remembered for each cell, the last ones first.</summary>
    private const int Depth = 4;
    private const int BitsOfNumber = 64 / Depth;

    private const byte Opaque = 128;

    private static readonly DrawList list = new() { owners = [] };

    /// <summary>In the order in which they are drawn.</summary>
    private readonly Renderer[] renderers;
    private readonly Dictionary<Renderer, int> numbers = [];
    private readonly List<int> sizes = [0];
    private readonly List<int> cut = [0];
    private readonly List<(int Watched, Renderer By, int Cells)> covers = [];
    private readonly int columns, rows;

    /// <summary>The area that contains all watched renderers so far: what is painted elsewhere covers nothing.</summary>
    private int fromX = int.MaxValue, fromY = int.MaxValue, toX, toY;

    /// <summary>For each cell the numbers of the watched renderers there.</summary>
    private readonly ulong[] watchedAt;

    /// <summary>For each cell the last renderer there, so that overlapping parts of a figure count once.</summary>
    private readonly int[] paintedBy;

    /// <summary>For each watched renderer the number of its cells that the current one covers.</summary>
    private readonly List<int> coveredNow = [0];

    /// <param name="watched">The renderers whose coverage is measured.</param>
    /// <param name="isIgnored">These cover nothing.</param>
    public CoverMap(IEnumerable<Renderer> watched, Func<Renderer, bool> isIgnored)
    {
        foreach (var renderer in watched)
            if (numbers.TryAdd(renderer, sizes.Count))
            {
                sizes.Add(0);
                cut.Add(0);
                coveredNow.Add(0);
            }
        (columns, rows) = (Rows * Screen.width / Screen.height + 2 * Margin, Rows + 2 * Margin);
        watchedAt = new ulong[rows * columns];
        paintedBy = new int[rows * columns];
        Drawing.Gather(list);
        renderers = [.. list.owners!.Select(owner => owner.Renderer)];
        for (var i = 0; i < list.owners!.Count; i++)
        {
            var (renderer, first) = list.owners[i];
            var end = i + 1 < list.owners.Count ? list.owners[i + 1].First : list.vertexCount;
            if (!isIgnored(renderer))
                Paint(renderer, i + 1, first, end);
        }
    }

    /// <summary>The share of a watched renderer that others cover, from 0 to 1.</summary>
    public float ShareUnder(Renderer watched, Func<Renderer, bool> counts, out Renderer? most)
    {
        var number = numbers[watched];
        var (sum, largest) = (0, 0);
        most = null;
        foreach (var (under, by, cells) in covers)
        {
            if (under != number || !counts(by))
                continue;
            sum += cells;
            if (cells > largest)
                (largest, most) = (cells, by);
        }
        return sizes[number] == 0 ? 0 : Math.Min(1, sum / (float)sizes[number]);
    }

    /// <summary>The share of a watched renderer that is outside the screen, or beside the list that it belongs to.</summary>
    public float ShareCutOff(Renderer watched)
    {
        var number = numbers[watched];
        return cut[number] == 0 ? 0 : cut[number] / (float)(cut[number] + sizes[number]);
    }

    /// <summary>The frontmost renderer at a position in pixels. Only known where a watched one is.</summary>
    public Renderer? FindAt(Vector2 pixel)
    {
        var (x, y) = ((int)(pixel.X * Rows / Screen.height) + Margin, (int)(pixel.Y * Rows / Screen.height) + Margin);
        return x >= 0 && y >= 0 && x < columns && y < rows && paintedBy[y * columns + x] is > 0 and var stamp ? renderers[stamp - 1] : null;
    }

    private void Paint(Renderer renderer, int stamp, int first, int end)
    {
        var own = numbers.GetValueOrDefault(renderer);
        for (var pass = 0; pass < list.allPasses.Length; pass++)
        {
            if (list.allPasses[pass].Camera.target is not null)
                continue;
            var last = pass + 1 < list.allPasses.Length ? list.allPasses[pass + 1].FirstBatch : list.allBatches.Length;
            for (var i = list.allPasses[pass].FirstBatch; i < last; i++)
            {
                ref readonly var batch = ref list.allBatches[i];
                if (batch.First >= end || batch.First + batch.Count <= first || batch.Surface.IsBlurredView || batch.Surface.IsMultiplied)
                    continue;
                for (var at = Math.Max(first, batch.First); at < Math.Min(end, batch.First + batch.Count); at += 3)
                    Fill(list.allVertices.Slice(at, 3), batch.Surface, list.allPasses[pass].Camera.view, stamp, own);
            }
        }
        for (var watched = 1; watched < coveredNow.Count; watched++)
            if (coveredNow[watched] > 0)
            {
                covers.Add((watched, renderer, coveredNow[watched]));
                coveredNow[watched] = 0;
            }
    }

    private void Fill(ReadOnlySpan<Vertex> corners, in Surface surface, Rect view, int stamp, int own)
    {
        if (corners[0].Color.a < Opaque)
            return;
        var toCells = new Vector2(columns - 2 * Margin, Rows) / view.size;
        var (a, b, c) = (ToCells(corners[0].Place), ToCells(corners[1].Place), ToCells(corners[2].Place));
        var whole = Cross(b - a, c - a);
        if (whole == 0)
            return;
        var clip = surface.Clip is { } area ? (Low: ToCells(area.min), High: ToCells(area.min + area.size)) : (Vector2.Zero, new(columns, rows));
        var (low, high) = (Vector2.Min(a, Vector2.Min(b, c)), Vector2.Max(a, Vector2.Max(b, c)));
        (low.Y, high.Y) = (Math.Max(low.Y, clip.Low.Y), Math.Min(high.Y, clip.High.Y));
        var mask = surface.Texture?.mask;
        var (left, right) = (Math.Max(0, (int)MathF.Ceiling(low.X - 0.5f)), Math.Min(columns, (int)MathF.Ceiling(high.X - 0.5f)));
        var (bottom, top) = (Math.Max(0, (int)MathF.Ceiling(low.Y - 0.5f)), Math.Min(rows, (int)MathF.Ceiling(high.Y - 0.5f)));
        if (own == 0)
            (left, right, bottom, top) = (Math.Max(left, fromX), Math.Min(right, toX), Math.Max(bottom, fromY), Math.Min(top, toY));
        for (var y = bottom; y < top; y++)
            for (var x = left; x < right; x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f);
                var (ofB, ofC) = (Cross(point - a, c - a) / whole, Cross(b - a, point - a) / whole);
                if (ofB < 0 || ofC < 0 || ofB + ofC > 1)
                    continue;
                var texturePlace = corners[0].TexturePlace + ofB * (corners[1].TexturePlace - corners[0].TexturePlace)
                    + ofC * (corners[2].TexturePlace - corners[0].TexturePlace);
                if (mask is null || mask.IsOpaque(texturePlace))
                    Mark(x, y, stamp, own, isCut: point.X < clip.Low.X || point.X > clip.High.X);
            }

        Vector2 ToCells(Vector2 place) => (place - view.min) * toCells + new Vector2(Margin);
    }

    private void Mark(int x, int y, int stamp, int own, bool isCut)
    {
        var cell = y * columns + x;
        if (paintedBy[cell] == stamp)
            return;
        if (isCut || x < Margin || y < Margin || x >= columns - Margin || y >= rows - Margin)
        {
            if (own != 0)
                (paintedBy[cell], cut[own]) = (stamp, cut[own] + 1);
            return;
        }
        paintedBy[cell] = stamp;
        for (var under = watchedAt[cell]; under != 0; under >>= BitsOfNumber)
            coveredNow[(int)(under & ((1 << BitsOfNumber) - 1))]++;
        if (own == 0)
            return;
        sizes[own]++;
        (fromX, toX, fromY, toY) = (Math.Min(fromX, x), Math.Max(toX, x + 1), Math.Min(fromY, y), Math.Max(toY, y + 1));
        watchedAt[cell] = watchedAt[cell] << BitsOfNumber | (uint)own;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
