namespace Hexbanner;

/// <summary>
/// The random number generator of one battle. It is isolated from all other generators, so that two devices with the same seed
/// get the same numbers.
/// </summary>
public sealed class BattleRandom : IRandom
{
    public string? logTag;
    public BattleLog? log;

    /// <summary>Reports an error when random numbers are taken during a decision.</summary>
    public bool notDecide;

    private RandomState _state;

    public BattleRandom(int seed)
    {
        var previous = GlobalRandom.state;
        GlobalRandom.Seed(seed);
        _state = GlobalRandom.state;
        GlobalRandom.state = previous;
    }

    /// <summary>The current state of the sequence.</summary>
    public RandomState state => _state;

    public float value
    {
        get
        {
            var previous = Begin();
            var result = GlobalRandom.value;
            End(previous);
            log?.Log(Entry("value", result));
            return result;
        }
    }

    public float Range(float min, float max)
    {
        var previous = Begin();
        var result = GlobalRandom.Range(min, max);
        End(previous);
        log?.Log(Entry("value", result));
        return result;
    }

    public int Range(int min, int max)
    {
        var previous = Begin();
        var result = GlobalRandom.Range(min, max);
        End(previous);
        log?.Log(Entry("value", result));
        return result;
    }

    /// <summary>Loads this sequence into the shared generator, and returns its previous state.</summary>
    private RandomState Begin()
    {
        CheckNotDecide();
        var previous = GlobalRandom.state;
        GlobalRandom.state = _state;
        return previous;
    }

    private void End(RandomState previous)
    {
        _state = GlobalRandom.state;
        GlobalRandom.state = previous;
    }

    /// <summary>Only one of the two devices runs the decision, so random numbers taken there would differ.</summary>
    private void CheckNotDecide()
    {
        if (!notDecide || log is null)
            return;
        var scene = BattleScene.current;
        if (scene == null)
            log.Log(Entry("error", "no_battle_scene"));
        else if (scene.processingPlayerInput)
            log.Log(Entry("error", "deciding"));
    }

    private JObject Entry(string key, JValue content) => new() { ["t"] = "random", ["tag"] = logTag ?? "", [key] = content };
}
