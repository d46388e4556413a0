using System.Collections;

namespace Hexbanner;

/// <summary>An event that rests for a while after each use. Who can't wait pays with diamonds.</summary>
public abstract partial class CooldownEvent : NodeEvent
{
    private const string UnlockTimeKey = "unlockTime";

    private DateTime? _unlockTime;
    private Routine? _refresh;

    /// <summary>The end of the rest. The minimum date, or any other that has passed, means that there is none.</summary>
    public virtual DateTime unlockTimeUtc
    {
        get => _unlockTime ??= config.DateTimeUtc(UnlockTimeKey);
        set
        {
            _unlockTime = value;
            if (value == DateTime.MinValue)
                config?.Remove(UnlockTimeKey);
            else
                configW[UnlockTimeKey] = value;
            node.Refresh();
        }
    }

    public bool isUnlocked => Clock.utcNow >= unlockTimeUtc;

    public void UnlockCooldown() => unlockTimeUtc = DateTime.MinValue;

    /// <summary>Some events are open only on certain days.</summary>
    protected virtual bool isOpen(DayOfWeek day) => true;

    protected static DayOfWeek today => Clock.localNow.DayOfWeek;

    /// <summary>Says which event was paid for, and returns the name of the entry in the player's log.</summary>
    public abstract string FillCooldownLog(JObject log);

    /// <summary>What the event is about, once it doesn't rest.</summary>
    protected abstract IEnumerator? FireUnlocked();

    /// <summary>What the popup shows when the rest is over.</summary>
    public virtual string picture => "fight_large";

    /// <summary>Lets a kind of event put its own texts into the popup.</summary>
    protected virtual void ConfigureUnlockPopup(NodeEventCooldownPopup popup) { }

    public override void Configure(JObject? record)
    {
        base.Configure(record);
        _unlockTime = null;
        WaitForUnlock();
    }

    public override IEnumerator? Fire() => isUnlocked ? FireUnlocked() : ShowUnlockPopup();

    private IEnumerator ShowUnlockPopup()
    {
        var popup = Popup.Spawn(Popup.Prototype<NodeEventCooldownPopup>());
        popup.node = this;
        ConfigureUnlockPopup(popup);
        var goesOn = false;
        while (popup != null)
        {
            goesOn |= popup.startBattle;
            yield return null;
        }
        if (!goesOn || !isUnlocked)
            node.map.StepBack();
        else if (FireUnlocked() is { } action)
            // Step by step: the map understands what these steps yield.
            while (action.MoveNext())
                yield return action.Current;
    }

    public override void SetActive(bool active)
    {
        base.SetActive(active);
        UpdateIconsOpacity();
        WaitForUnlock();
    }

    private void WaitForUnlock()
    {
        StopCoroutine(_refresh);
        _refresh = isUnlocked ? null : StartCoroutine(RefreshAfterCooldown());
    }

    /// <summary>Shows that the event can be used again, as soon as it can.</summary>
    private IEnumerator RefreshAfterCooldown()
    {
        // Not one long wait: the clock goes on while the game is paused.
        while (!isUnlocked)
            yield return new WaitSeconds(MathF.Min(1, (float)(unlockTimeUtc - Clock.utcNow).TotalSeconds));
        _refresh = null;
        node.Refresh();
        UpdateIconsOpacity();
    }

    /// <summary>Rests from a moment in the past on, unless that rest is over already.</summary>
    protected bool Rest(JValue notification, TimeSpan cooldown)
    {
        var until = notification.DateTimeUtc("finishedOn", Clock.utcNow) + cooldown;
        if (until <= Clock.utcNow)
            return false;
        unlockTimeUtc = until;
        return true;
    }
}
