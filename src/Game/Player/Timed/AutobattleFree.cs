namespace Hexbanner;

/// <summary>The number of free battles that the AI may play for the player. It regenerates one by one.</summary>
public sealed class AutobattleFree
{
    public readonly Event onUpdateAttempts = new();
    public int Attempts;
    public int MaxAttempts;

    /// <summary>Whether the current battle has used an attempt already.</summary>
    public bool Locking;

    public float _cooldown;
    public float _timeSinceAttempt;

    /// <summary>Applies the variables of the server.</summary>
    public void InitParams()
    {
        var vars = Player.current.cache.vars;
        MaxAttempts = vars.autobattleFreeAttemptCount;
        _cooldown = vars.autobattleReloadPeriod;
    }

    public void Consume()
    {
        var player = Player.current;
        if (Locking || player.blessing.GetBonusAvailable(BlessBonusType.Autobattle, -1))
            return;
        Locking = true;
        if (Attempts == 0)
            return;
        if (Attempts == MaxAttempts)
            _timeSinceAttempt = 0;
        player.allFreeAutobattleAttempts++;
        Attempts--;
        onUpdateAttempts.Fire();
        player.LogAction("autobattleFree", new JObject
        {
            ["attempts"] = Attempts,
            ["maxAttempts"] = MaxAttempts,
            ["timeSinceAttempt"] = _timeSinceAttempt,
            ["cooldown"] = _cooldown,
        });
    }

    public void Step(float dt)
    {
        if (Attempts >= MaxAttempts)
            return;
        _timeSinceAttempt += dt;
        while (_timeSinceAttempt >= _cooldown && Attempts < MaxAttempts)
        {
            _timeSinceAttempt -= _cooldown;
            Attempts++;
            if (Attempts == MaxAttempts)
                _timeSinceAttempt = 0;
            onUpdateAttempts.Fire();
        }
    }

    public void WriteJson(JObject data)
    {
        data["count"] = Attempts;
        if (Attempts < MaxAttempts)
            data["time"] = _timeSinceAttempt;
    }

    public void ReadJson(JObject? data)
    {
        // Otherwise a save that is read before the first call would have no attempts left.
        InitParams();
        Attempts = data is null ? MaxAttempts : Math.Clamp(data.Int("count"), 0, MaxAttempts);
        _timeSinceAttempt = Attempts == MaxAttempts ? 0 : Math.Max(0, data.Float("time"));
    }
}
