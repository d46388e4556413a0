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
        var others = GlobalRandom.state;
        GlobalRandom.Seed(seed);
        _state = GlobalRandom.state;
        GlobalRandom.state = others;
    }

    /// <summary>The current state of the sequence.</summary>
    public RandomState state => _state;

    public float value
    {
        get
        {
            var others = Begin();
            var drawn = GlobalRandom.value;
            End(others);
            log?.Log(Entry("value", drawn));
            return drawn;
        }
    }

    public float Range(float min, float max)
    {
        var others = Begin();
        var drawn = GlobalRandom.Range(min, max);
        End(others);
        log?.Log(Entry("value", drawn));
        return drawn;
    }

    public int Range(int min, int max)
    {
        var others = Begin();
        var drawn = GlobalRandom.Range(min, max);
        End(others);
        log?.Log(Entry("value", drawn));
        return drawn;
    }

    /// <summary>Loads this sequence into the shared generator, and returns its previous state.</summary>
    private RandomState Begin()
    {
        CheckNotDecide();
        var others = GlobalRandom.state;
        GlobalRandom.state = _state;
        return others;
    }

    private void End(RandomState others)
    {
        _state = GlobalRandom.state;
        GlobalRandom.state = others;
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
