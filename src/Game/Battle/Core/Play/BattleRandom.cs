namespace Hexbanner;

/// <summary>
/// The random numbers of one battle. Nobody else's draws change them, so that two devices with one seed
/// draw the same.
/// </summary>
public sealed class BattleRandom : IRandom
{
    public string? logTag;
    public BattleLog? log;

    /// <summary>Reports draws that are made while a side decides.</summary>
    public bool notDecide;

    private RandomState _state;

    public BattleRandom(int seed)
    {
        var others = GlobalRandom.state;
        GlobalRandom.Seed(seed);
        _state = GlobalRandom.state;
        GlobalRandom.state = others;
    }

    /// <summary>Where the sequence stands.</summary>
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

    /// <summary>Puts this sequence into the common generator, and gives back where that stood.</summary>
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

    /// <summary>Both devices must draw alike, but only one of them decides.</summary>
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
