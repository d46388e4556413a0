namespace Hexbanner.Engine;

/// <summary>
/// The offset of each value from the initial pose: some for the whole figure, then angle and scale of each part.
/// </summary>
internal sealed class FigurePose
{
    public const int X = 0, Y = 1, Rotation = 2, Squash = 3, Turn = 4, Fade = 5, FirstPart = 6;

    private float[] values = new float[64];

    public string face = "";

    public float this[int channel] => values[channel];

    public float Angle(int part) => values[FirstPart + part * 2];

    public float Scale(int part) => 1 + values[FirstPart + part * 2 + 1];

    public void Rest(int partCount)
    {
        if (values.Length < FirstPart + partCount * 2)
            values = new float[FirstPart + partCount * 2];
        Array.Clear(values);
        face = "calm";
    }

    public void Add(int channel, float offset) => values[channel] += offset;
}
