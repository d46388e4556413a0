namespace Hexbanner;

/// <summary>How something on the map moves as a whole: with the waves, or through the air.</summary>
public enum MapMotion { None, Bob, Fly }

/// <summary>Moves a boat or a bird around its place on the map.</summary>
public sealed class MapMover : Component
{
    private const float Height = 2.5f;
    private const float Lean = 2;
    private const float BobSeconds = 3.4f;

    /// <summary>Who flies goes to and fro, and a little up and down.</summary>
    private static readonly Vector2 flight = new(170, 22);
    private const float FlightSeconds = 34;

    public MapMotion way;

    private Vector3 home, size;
    private float phase;

    protected override void WhenStarted()
    {
        home = transform.localPosition;
        size = transform.localScale;
        // Neighbours don't move as one.
        phase = home.X * 0.37f + home.Y * 0.11f;
    }

    protected override void EachFrame()
    {
        if (WorldMap.current is not { } map || !map.view.IsVisible(home.X))
            return;
        if (way == MapMotion.Bob)
        {
            var time = Time.now * MathF.Tau / BobSeconds + phase;
            transform.localPosition = home with { Y = home.Y + Height * MathF.Sin(time) };
            transform.localAngle = Lean * MathF.Sin(time * 0.7f);
            return;
        }
        var turn = Time.now * MathF.Tau / FlightSeconds + phase;
        transform.localPosition = home + new Vector3(flight.X * MathF.Sin(turn), flight.Y * MathF.Sin(turn * 2.3f), 0);
        transform.localScale = size with { X = size.X * MathF.Sign(MathF.Cos(turn)) };
    }
}
