namespace Hexbanner;

// The running clan event and its chest.
public sealed partial class ClansPopupClan
{
    private const int HoursOfBeginner = 72;

    /// <summary>
    /// Seconds to wait at least before the page reloads at the end of an event, as the next reply may still contain that event.
    /// </summary>
    private const double ShortestReload = 10;

    /// <summary>The level of the chest that the clan has reached, from 1; 0 without one.</summary>
    public int numChest;

    /// <summary>
    /// The event whose chest is shown: the previous one until the player has opened its chest, then the running one.
    /// </summary>
    private ChestClanEventBase currentClanEvent =>
        player.chestClan.isCollected || _isObserving ? shownClan.currentClanEvent : shownClan.previousClanEvent;

    /// <summary>Without a contribution to the last event, no chest waits for the player.</summary>
    private static void UpdateChest(Clan clan)
    {
        var chest = player.chestClan;
        chest.UpdateChest(clan.currentClanEvent, clan.previousClanEvent);
        if (chest.isCollected || clan.participant.Exists(one => IsPlayer(one) && one.prevEventStarsValue > 0))
            return;
        chest.CollectChest(clan.previousClanEvent.id);
        player.Save(false);
    }

    public void RefreshChest()
    {
        if (this == null || _clan is null)
            return;
        var chest = player.chestClan;
        var shown = currentClanEvent;
        var isBeginner = chest.isBeginner && !_isObserving;
        var isWaiting = !chest.isCollected && !isBeginner && !_isObserving;
        shown.ConfigurePopup(this);
        apply.opacity = shown.AvailableApplyButton ? 1 : 0;
        opacityStarsClan.opacity = isBeginner || isWaiting ? 0 : 1;
        collectedText.opacity = isWaiting ? 1 : 0;
        lockedText.opacity = isBeginner ? 1 : 0;
        openNode.opacity = isWaiting ? 1 : 0;
        applyButton.IsEnabled = isWaiting && _currentRole != ClanRole.Candidate && cache.id != 0;
        timeNode.opacity = isWaiting || _isObserving ? 0 : 1;
    }

    /// <summary>Starts the countdown of the running event. At its end, the popup is opened anew.</summary>
    private void RunTimer()
    {
        var running = shownClan.currentClanEvent;
        var left = (running.activeTo - shownClan.timeNow).TotalSeconds;
        if (running.chestType == ChestClanType.None || left < 0)
        {
            timeNode.opacity = 0;
            return;
        }
        timeText.Until(Utilities.AddSeconds(Clock.utcNow, Math.Max(left, ShortestReload)), () =>
        {
            if (_isDone)
                return;
            Close();
            Spawn(Prototype<ClansPopupClan>());
        });
    }

    private void OpenChest()
    {
        if (_locking || _clan is null || _currentRole == ClanRole.Candidate)
            return;
        if (player.chestClan.isBeginner)
            AlertPopup.Create(Localization.GetMessageFormat("ClansPopupClan.JoinBefore", HoursOfBeginner));
        else if (player.chestClan.isCollected)
            _clan.currentClanEvent.HelpButtonTap(_clan);
        else
        {
            var popup = Spawn(Prototype<ClansPopupChest>());
            popup.clan = _clan;
            popup.numChest = numChest;
            popup.onRefresh = RefreshChest;
        }
    }
}
