using System.Collections;

namespace Hexbanner;

/// <summary>An event that is locked for some time after each use. The player can pay diamonds to unlock it at once.</summary>
public abstract partial class CooldownEvent : NodeEvent
{
    private const string UnlockTimeKey = "unlockTime";

    private Routine? _refresh;

    /// <summary>The time at which the event unlocks. The minimum date means that it isn't locked.</summary>
    public virtual DateTime unlockTimeUtc
    {
        get => config.DateTimeUtc(UnlockTimeKey);
        set
        {
            if (value == DateTime.MinValue)
                config?.Remove(UnlockTimeKey);
            else
                configW[UnlockTimeKey] = value;
            node.Refresh();
        }
    }

    public bool isUnlocked => Clock.utcNow >= unlockTimeUtc;

    /// <summary>Tells on the map why the event can't be started now; null if it can.</summary>
    public virtual string? DescribeClosure() => isUnlocked ? null
        : Localization.GetMessageFormat("NodeEventCooldownPopup.Back", Utilities.MakeTime((long)(unlockTimeUtc - Clock.utcNow).TotalSeconds));

    public void UnlockCooldown() => unlockTimeUtc = DateTime.MinValue;

    /// <summary>Whether the event is available on a day of the week.</summary>
    protected virtual bool isOpen(DayOfWeek day) => true;

    protected static DayOfWeek today => Clock.localNow.DayOfWeek;

    /// <summary>
    /// Adds the keys that identify the event to the log entry for a paid unlock. Returns the name of the entry.
    /// </summary>
    public abstract string FillCooldownLog(JObject log);

    /// <summary>The event's action, which runs only while it is unlocked.</summary>
    protected abstract IEnumerator? FireUnlocked();

    /// <summary>The sprite that the popup shows when the event is unlocked.</summary>
    public virtual string popupIcon => "fight_large";

    /// <summary>Lets subclasses set the texts of the popup.</summary>
    protected virtual void ConfigureUnlockPopup(NodeEventCooldownPopup popup) { }

    public override void Configure(JObject? record)
    {
        base.Configure(record);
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
            // Passed on step by step, because the map handles some of the yielded values itself.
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

    /// <summary>Updates the node and its icon when the event unlocks.</summary>
    private IEnumerator RefreshAfterCooldown()
    {
        // Short waits, because the clock also runs while the game is paused.
        while (!isUnlocked)
            yield return new WaitSeconds(MathF.Min(1, (float)(unlockTimeUtc - Clock.utcNow).TotalSeconds));
        _refresh = null;
        node.Refresh();
        UpdateIconsOpacity();
    }

    /// <summary>Locks the event, counted from the end of the battle. Returns false if that time is already over.</summary>
    protected bool StartCooldown(JValue notification, TimeSpan cooldown)
    {
        var until = notification.DateTimeUtc("finishedOn", Clock.utcNow) + cooldown;
        if (until <= Clock.utcNow)
            return false;
        unlockTimeUtc = until;
        return true;
    }
}
