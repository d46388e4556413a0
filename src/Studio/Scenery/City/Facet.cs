using System.Numerics;

namespace Hexbanner.Studio;

/// <summary>
/// One flat or curved side of a solid. Its coordinates are v upwards from 0 to Height and u sideways from -Half(v) to Half(v). In
/// space, x points to the right, y upwards and z towards the viewer.
/// </summary>
public sealed record Facet(float Height, Func<float, float> Half, Func<float, float, Vector3> At)
{
    /// <summary>The downward offset in the image for each unit towards the viewer.</summary>
    public const float Pitch = .36f;

    private int Steps => Math.Clamp((int)(Math.Max(Height * 2, Half(0) * 2) / 7), 3, 200);

    public static SKPoint Project(Vector3 p) => new(p.X, p.Z * Pitch - p.Y);

    public bool IsVisible => Vector3.Dot(Normal(0, Height / 2), new(0, Pitch, 1)) > 0;

    public float Widest => Math.Max(Half(0), Math.Max(Half(Height / 2), Half(Height)));

    /// <summary>Points beyond the sides or the top are clamped; points below the lower edge are allowed.</summary>
    public SKPoint Point(float u, float v) => Project(At(Inside(u, v), Math.Min(v, Height)));

    public float Light(float u, float v) => Daylight.On(Normal(Inside(u, v), Math.Clamp(v, 1, Math.Max(1, Height - 2))));

    /// <summary>The outline of the facet; "from" above -1 omits a part on the left, "to" below 1 on the right.</summary>
    public IEnumerable<Vector3> Edge(float from = -1, float to = 1)
    {
        var steps = Enumerable.Range(0, Steps).Select(i => i / (float)Steps).ToList();
        return steps.Select(t => Part(float.Lerp(from, to, t), 0)).Concat(steps.Select(t => Part(to, t)))
            .Concat(steps.Select(t => Part(float.Lerp(to, from, t), 1))).Concat(steps.Select(t => Part(from, 1 - t)));
    }

    public SKPath Outline(float from = -1, float to = 1) => Curves.Build(path => path.AddPoly([.. Edge(from, to).Select(Project)]));

    /// <summary>A point at a share of the width (-1 to 1) and of the height (0 to 1).</summary>
    public Vector3 Part(float across, float up) => At(across * Half(up * Height), up * Height);

    /// <summary>A line on the facet that follows its curvature.</summary>
    public SKPath Line(float u0, float v0, float u1, float v1) => Curves.Build(path => path.AddPoly(
        [.. Enumerable.Range(0, 7).Select(i => Point(float.Lerp(u0, u1, i / 6f), float.Lerp(v0, v1, i / 6f)))], close: false));

    /// <summary>Projects a flat drawing with y downwards onto the facet.</summary>
    public SKMatrix Frame(float u, float v, float scale)
    {
        var origin = Project(At(u, v));
        SKPoint right = Project(At(u + scale, v)) - origin, down = origin - Project(At(u, v + scale));
        return new SKMatrix(right.X, down.X, origin.X, right.Y, down.Y, origin.Y, 0, 0, 1);
    }

    private float Inside(float u, float v)
    {
        var half = Math.Max(0, Half(Math.Clamp(v, 0, Height)));
        return Math.Clamp(u, -half, half);
    }

    private Vector3 Normal(float u, float v) =>
        Vector3.Normalize(Vector3.Cross(At(u + .3f, v) - At(u - .3f, v), At(u, v + .3f) - At(u, v - .3f)) + new Vector3(0, 0, 1e-6f));
}
