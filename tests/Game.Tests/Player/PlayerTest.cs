namespace Hexbanner.Tests;

public abstract class PlayerTest : GameTest
{
    protected static Player player => Player.current;

    protected static CreatureMetadata Creature(string name) => CreatureMetadata.Find(name)!;

    /// <summary>Sets variables of the server.</summary>
    protected static void SetRules(string json) => player.cache.vars.raw = (JObject)JValue.FromJson(json)!;

    /// <summary>Gives the player a blessing for an hour, with these bonuses and their values, if they have any.</summary>
    protected static void Bless(params (BlessBonusType type, float? value)[] bonuses)
    {
        var rows = bonuses.Select(bonus => bonus.value is { } value
            ? $$"""{"id":{{(int)bonus.type}},"available":true,"level":0,"levels":[{{value}}]}"""
            : $$"""{"id":{{(int)bonus.type}},"available":true,"level":0,"activeOnly":true}""");
        SetRules($$"""{"blessBonus":[{{string.Join(",", rows)}}]}""");
        player.blessing._time = 3600;
    }

    protected static Func<int> Count<T>(Event<T> happening)
    {
        var count = 0;
        happening.AddListener(_ => count++);
        return () => count;
    }

    protected static Func<int> Count<T0, T1>(Event<T0, T1> happening)
    {
        var count = 0;
        happening.AddListener((_, _) => count++);
        return () => count;
    }

    protected static Func<int> Count(Event happening)
    {
        var count = 0;
        happening.AddListener(() => count++);
        return () => count;
    }

    /// <summary>The entries of the action log since the last call.</summary>
    protected static JObject[] TakeLog()
    {
        var lines = player._log.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        player._log.Clear();
        return [.. lines.Select(line => (JObject)JValue.FromJson(line)!)];
    }
}
