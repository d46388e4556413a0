namespace Hexbanner;

/// <summary>The movement of a sprite on the map: up and down like a boat, or back and forth like a bird.</summary>
public enum MapMotion { None, Bob, Fly }

/// <summary>Moves a sprite around its original position.</summary>
public sealed class MapMover : Component
{
    private const float Height = 2.5f;
    private const float Lean = 2;
    private const float BobSeconds = 3.4f;

    /// <summary>The distances that birds fly horizontally and vertically, in world units.</summary>
    private static readonly Vector2 flight = new(170, 22);
    private const float FlightSeconds = 34;

    public MapMotion way;

    private Vector3 home, size;
    private float phase;

    protected override void WhenStarted()
    {
        home = transform.localPosition;
        size = transform.localScale;
        // A different phase for each sprite, so that neighbors don't move in sync.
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
