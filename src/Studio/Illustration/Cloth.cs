namespace Hexbanner.Studio;

/// <summary>Projects a flat image between an upper and a lower curve, with shaded folds that grow from left to right.</summary>
internal static class Cloth
{
    private const int Columns = 72, Rows = 20;

    public static void DrawDraped(SKCanvas canvas, SKImage picture, SKPath upper, SKPath lower, Step step, SKColor shadow)
    {
        var (folds, depth, recede) = (step.Number("folds", 2), step.Number("depth", 10), step.Number("recede", 1));
        using SKPathMeasure top = new(upper), bottom = new(lower);
        List<SKPoint> places = [], sources = [];
        List<SKColor> shades = [];
        for (var row = 0; row <= Rows; row++)
            for (var column = 0; column <= Columns; column++)
            {
                float u = column / (float)Columns, v = row / (float)Rows;
                var phase = (u * folds - v * .55f) * MathF.Tau + MathF.Sin(u * 7 + v * 3) * .6f;
                var swing = depth * MathF.Sqrt(u);
                var down = MathF.Pow(v, recede);
                var ripple = new SKPoint(MathF.Cos(phase) * .45f, MathF.Sin(phase)).Times(swing);
                places.Add(top.Along(u).At.Towards(bottom.Along(u).At, down) + ripple);
                sources.Add(new(u * picture.Width, v * picture.Height));
                var turnedAway = Math.Clamp(MathF.Cos(phase + .5f) * 1.1f + .15f, 0, 1);
                shades.Add(Colours.Mix(SKColors.White, shadow, turnedAway * Math.Min(.7f, depth / 10)));
            }
        int[] square = [0, 1, Columns + 1, 1, Columns + 2, Columns + 1];
        var corners = Enumerable.Range(0, Rows * Columns).SelectMany(i => square.Select(corner => (ushort)(i + i / Columns + corner)));
        using var texture = picture.ToShader(
            SKShaderTileMode.Decal, SKShaderTileMode.Decal, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var paint = new SKPaint { Shader = texture };
        using var mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, [.. places], [.. sources], [.. shades], [.. corners]);
        canvas.DrawVertices(mesh, SKBlendMode.Modulate, paint);
    }
}
