namespace Hexbanner.Workbench;

/// <summary>
/// Simulates failures at random times: the server is stopped or killed and restarted with its database, sometimes with a wrong clock, or a
/// single request is lost, delayed or repeated. Most often that happens right after a payment, whose goods only come with the next save.
/// </summary>
internal sealed class Outages
{
    private const int MinutesBetween = 2;
    private const int MaxSeconds = 60;

    /// <summary>One in so many payments is followed by a failure.</summary>
    private const int PaymentsBetween = 3;

    /// <summary>One in so many servers starts with a wrong clock.</summary>
    private const int StartsBetween = 4;

    /// <summary>So many saves can fail one after the other.</summary>
    private const int MaxLostSaves = 3;

    /// <summary>These actions are disturbed most often, because they handle payments and goods.</summary>
    private static readonly string[] actions = ["save", "save", "getParcels", "reserveExchangeOperation", "armOffer"];

    private readonly InProcessServer world;
    private readonly Random chance;
    private readonly WrongClock clock;
    private double? end;

    public Outages(InProcessServer world, int seed)
    {
        (this.world, chance) = (world, new Random(seed));
        clock = new(world, chance);
        world.whenAnswered += action =>
        {
            if (action == "reserveExchangeOperation" && chance.Next(PaymentsBetween) == 0)
                LoseNextSave();
        };
    }

    /// <summary>Call it after every frame, except while an example is shown.</summary>
    public void Step()
    {
        if (end is { } due)
        {
            if (Time.unscaled < due)
                return;
            end = null;
            var isKilled = chance.Next(2) == 0;
            if (clock.isOn)
                clock.End(isKilled);
            else if (chance.Next(StartsBetween) == 0)
                clock.Begin(isKilled);
            else
                world.Restart(isKilled);
            SoakCoverage.Report("outages", isKilled ? "server killed" : "server restarted");
        }
        else if (chance.Next(MinutesBetween * 60 * Time.StepsPerSecond) > 0)
            return;
        else if (chance.Next(2) == 0)
            Stop();
        else
        {
            var fault = (NetworkError)chance.Next(Enum.GetValues<NetworkError>().Length);
            string[] asked = [.. actions, .. world.answeredActions.Distinct()];
            world.Disturb(asked[chance.Next(asked.Length)], fault);
            SoakCoverage.Report("network errors", $"{fault}");
        }
    }

    private void Stop()
    {
        world.isReachable = false;
        end = Time.unscaled + chance.Next(MaxSeconds);
    }

    /// <summary>The player pays as soon as the order is answered, and then saves.</summary>
    private void LoseNextSave()
    {
        var fault = (NetworkError?)(chance.Next(3) switch { 0 => NetworkError.LoseRequest, 1 => NetworkError.LoseReply, _ => null });
        if (fault is { } lost)
            for (var saves = chance.Next(MaxLostSaves); saves >= 0; saves--)
                world.Disturb("save", lost);
        else
            Stop();
        SoakCoverage.Report("failures after a payment", fault is null ? "server stopped" : $"{fault}");
    }
}
