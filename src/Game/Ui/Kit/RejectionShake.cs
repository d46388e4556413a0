namespace Hexbanner;

/// <summary>A damped horizontal shake, used when an input is rejected.</summary>
internal struct RejectionShake
{
    private const float Seconds = 0.4f;
    private const float Widest = 9;
    private const float SwingsPerSecond = 7;

    private float secondsLeft;

    public void Start() => secondsLeft = Seconds;

    /// <summary>Advances by one frame and returns the horizontal offset.</summary>
    public float Step()
    {
        secondsLeft = Math.Max(0, secondsLeft - Time.Step);
        return Widest * secondsLeft / Seconds * MathF.Sin(MathF.Tau * SwingsPerSecond * secondsLeft);
    }
}
