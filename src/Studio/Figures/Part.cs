namespace Hexbanner.Studio;

/// <summary>A part of a figure that rotates around its joint, which is at X, Y of the parent.</summary>
public sealed class Part(string name, Part? parent, float x, float y, float angle, int depth) : Picture
{
    public string Name { get; } = name;
    public Part? Parent { get; } = parent;
    public float X { get; } = x;
    public float Y { get; } = y;
    public float Angle { get; set; } = angle;

    /// <summary>Smaller values are farther from the viewer.</summary>
    public int Depth { get; set; } = depth;

    /// <summary>Held objects keep their angle on the screen independent of the arm, so that they never cover the face.</summary>
    public bool KeepsAngle { get; init; }

    public bool IsFar { get; set; }

    /// <summary>The expression in which this part is visible; null for all.</summary>
    public string? Face { get; init; }

    private float TurnOnScreen(Pose pose) =>
        KeepsAngle ? pose.Value(Name, Angle) : Angle + pose[Name] + (Parent?.TurnOnScreen(pose) ?? 0);

    public SKMatrix Placement(Pose pose)
    {
        var turn = KeepsAngle ? pose.Value(Name, Angle) - (Parent?.TurnOnScreen(pose) ?? 0) : Angle + pose[Name];
        var size = pose.Value(Name + ".s", 1);
        var own = SKMatrix.CreateTranslation(X, Y)
            .PreConcat(SKMatrix.CreateRotationDegrees(turn)).PreConcat(SKMatrix.CreateScale(size, size));
        return Parent is null ? own : Parent.Placement(pose).PreConcat(own);
    }
}
