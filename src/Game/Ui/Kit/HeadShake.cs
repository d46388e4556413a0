namespace Hexbanner;

/// <summary>How a card says no: it swings to the sides, less and less.</summary>
internal struct HeadShake
{
    private const float Seconds = 0.4f;
    private const float Widest = 9;
    private const float SwingsPerSecond = 7;

    private float secondsLeft;

    public void Start() => secondsLeft = Seconds;

    /// <summary>Lets a frame pass, and tells how far to the side the card is then.</summary>
    public float Step()
    {
        secondsLeft = Math.Max(0, secondsLeft - Time.Step);
        return Widest * secondsLeft / Seconds * MathF.Sin(MathF.Tau * SwingsPerSecond * secondsLeft);
    }
}
