namespace Hexbanner.Engine;

/// <summary>
/// The transforms of a figure's parts in a pose. One instance is shared by all clips, which are rendered one after another.
/// </summary>
internal sealed class FigureLayout
{
    private const float Degrees = MathF.PI / 180;

    public static readonly FigureLayout shared = new();

    private readonly FigurePose pose = new();
    private Matrix3x2[] places = new Matrix3x2[32];
    private float[] turns = new float[32];

    /// <summary>The opacity of the figure, from 0 to 1.</summary>
    public float opacity => Math.Clamp(1 - pose[FigurePose.Fade], 0, 1);

    /// <summary>The offset from its position and from its shadow.</summary>
    public Vector2 shift { get; private set; }

    public Matrix3x2 PlaceOf(int part) => places[part];

    public bool Shows(FigurePart part) => part.face is null || part.face == pose.face;

    internal bool IsBroken(Figure figure) =>
        Array.Exists(places[..figure.parts.Length], place => !float.IsFinite(place.M31 + place.M32 + place.GetDeterminant()));

    /// <summary>Computes the transforms at a share of the clip's duration, from 0 to 1.</summary>
    public void Arrange(Figure figure, ClipAsset clip, float time, in Matrix3x2 world)
    {
        clip.Sample(time, pose);
        if (places.Length < figure.parts.Length)
        {
            places = new Matrix3x2[figure.parts.Length];
            turns = new float[figure.parts.Length];
        }
        var whole = Whole(figure) * world;
        for (var i = 0; i < figure.parts.Length; i++)
            Arrange(figure.parts[i], i, whole);
    }

    private Matrix3x2 Whole(Figure figure)
    {
        shift = new Vector2(pose[FigurePose.X], figure.lift - pose[FigurePose.Y]) * figure.size;
        var squash = pose[FigurePose.Squash];
        var width = (1 + squash) * MathF.Cos(pose[FigurePose.Turn] * Degrees);
        return Matrix3x2.CreateScale(width, 1 - squash)
            * Matrix3x2.CreateRotation(-pose[FigurePose.Rotation] * Degrees)
            * Matrix3x2.CreateScale(figure.size)
            * Matrix3x2.CreateTranslation(shift);
    }

    private void Arrange(FigurePart part, int number, in Matrix3x2 whole)
    {
        var (outer, outerTurn) = part.parent < 0 ? (whole, 0) : (places[part.parent], turns[part.parent]);
        var turn = part.angle + pose.Angle(number);
        // Held objects keep their angle on the screen whatever the arm does, so that blades never cover the face.
        turns[number] = part.keepsAngle ? turn : turn + outerTurn;
        var own = Matrix3x2.CreateRotation(-(part.keepsAngle ? turn - outerTurn : turn) * Degrees);
        own.Translation = part.joint;
        places[number] = Matrix3x2.CreateScale(pose.Scale(number)) * own * outer;
    }
}
