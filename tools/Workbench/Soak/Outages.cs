namespace Hexbanner.Workbench;

/// <summary>
/// Simulates failures at random times: the server is stopped or killed and restarted with its database, or a single request is
/// lost, delayed or repeated.
/// </summary>
internal sealed class Outages(InProcessServer world, int seed)
{
    private const int MinutesBetween = 2;
    private const int MaxSeconds = 60;

    /// <summary>These actions are disturbed most often, because they handle payments and goods.</summary>
    private static readonly string[] actions = ["save", "save", "getParcels", "reserveExchangeOperation", "armOffer"];

    private readonly Random chance = new(seed);
    private double? end;

    /// <summary>Call it after every frame, except while an example is shown.</summary>
    public void Step()
    {
        if (end is { } due)
        {
            if (Time.unscaled < due)
                return;
            end = null;
            var isKilled = chance.Next(2) == 0;
            world.Restart(isKilled);
            SoakCoverage.Report("outages", isKilled ? "server killed" : "server restarted");
        }
        else if (chance.Next(MinutesBetween * 60 * Time.StepsPerSecond) > 0)
            return;
        else if (chance.Next(2) == 0)
        {
            world.isReachable = false;
            end = Time.unscaled + chance.Next(MaxSeconds);
        }
        else
        {
            var fault = (NetworkError)chance.Next(Enum.GetValues<NetworkError>().Length);
            string[] asked = [.. actions, .. world.answeredActions.Distinct()];
            world.Disturb(asked[chance.Next(asked.Length)], fault);
            SoakCoverage.Report("network errors", $"{fault}");
        }
    }
}
