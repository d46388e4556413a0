namespace Hexbanner.Workbench;

/// <summary>
/// The server ends or is killed now and then in the middle of the evening, and comes back with what its database holds. At other
/// times only a message is lost, late or doubled.
/// </summary>
internal sealed class Outages(OwnWorld world, int seed)
{
    private const int MinutesBetween = 2;
    private const int MostSeconds = 60;

    /// <summary>What costs or gives something goes with these. Any other action takes its turn as well.</summary>
    private static readonly string[] actions = ["save", "save", "getParcels", "reserveExchangeOperation", "armOffer"];

    private readonly Random chance = new(seed);
    private double? end;

    /// <summary>To be called after every frame in which the player is the evening's own.</summary>
    public void Step()
    {
        if (end is { } due)
        {
            if (Time.unscaled < due)
                return;
            end = null;
            var isKilled = chance.Next(2) == 0;
            world.Restart(isKilled);
            Sights.Tell("troubles", isKilled ? "server killed" : "server restarted");
        }
        else if (chance.Next(MinutesBetween * 60 * Time.StepsPerSecond) > 0)
            return;
        else if (chance.Next(2) == 0)
        {
            world.isReachable = false;
            end = Time.unscaled + chance.Next(MostSeconds);
        }
        else
        {
            var fault = (Fault)chance.Next(Enum.GetValues<Fault>().Length);
            string[] asked = [.. actions, .. world.answeredActions.Distinct()];
            world.Disturb(asked[chance.Next(asked.Length)], fault);
            Sights.Tell("troubles", $"{fault}");
        }
    }
}
