/*
 * Loads a clan from the server, fills the page with it and keeps it up to date. OnConfigure
 * decides whether the player observes a foreign clan and starts a coroutine: Refresh for a silent
 * chest update, Load otherwise. An answer goes through ReadJson, which replaces _clan, and then
 * through Initialize to the widgets, except in Refresh, which only updates the chest. For the
 * player's own clan, Load then repeats the request every ten seconds through Update. _isObserving
 * must be right before Initialize runs, and _locking holds back updates while a question is open.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The page of a clan: the player's own, or another one that he can join.</summary>
public sealed partial class ClansPopupClan : Popup
{
    private const int MaxSizeWidthTextBox = 420;
    private const float SecondsToRefresh = 10;

    /// <summary>The id of the clan to show; 0 for the player's own.</summary>
    public int clanId;

    public Action<ClansPopupClan>? onClose;

    /// <summary>Only updates the state of the player's clan chest from the server, and closes without having appeared.</summary>
    public bool forceClose;

    /// <summary>
    /// Null until the first answer. Each later answer puts a new object here, so don't keep a
    /// reference to it across a wait.
    /// </summary>
    private Clan? _clan;
    private bool _isObserving;
    private bool _isLoaded;

    /// <summary>True from a question until its request has ended. Other taps are ignored meanwhile.</summary>
    private bool _locking;

    private ClanRole _currentRole;
    private int _leaderAbsenceInDays;
    private string _foundedDate = "";
    private bool _clanAdActive;
    private int _clanAdViews, _clanAdMaxViews, _clanAdOutdate;

    private Clan shownClan => _clan ?? throw new InvalidOperationException("The clan isn't loaded yet.");

    private static Player player => Player.current;
    private static ClansCache cache => player.cache.clans;

    /// <summary>Opens a clan from a list. The list closes too if the player has joined or left a clan meanwhile.</summary>
    public static void OpenFrom(Popup list, int clan, Action whenClosed)
    {
        // Remembered before the page opens, for the comparison on closing: if it was 0 and the
        // player has joined clan 57, the ids differ and the list closes as well.
        var before = cache.id;
        var popup = Spawn(Prototype<ClansPopupClan>());
        popup.clanId = clan;
        popup.onClose = _ =>
        {
            whenClosed();
            if (cache.id != before)
                list.Close();
        };
    }

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        if (clanId == 0)
            clanId = cache.id;
        // An id of 0 has just been replaced by the player's own, so it doesn't count as observing.
        _isObserving = cache.id != clanId;
        closeButton.Tap = _ =>
        {
            // While the player writes, the back key only ends that. The question whether to save needs this window.
            if (infoClan.isSelected)
                EventSystem.current!.Select(null);
            else if (!_locking)
                Close();
        };
        pager.turned = ConfigurePage;
        infoButton.Tap = _ => OpenInfo();
        joinButton.Tap = _ => JoinClan();
        settingsButton.Tap = _ => BeginEditInfo();
        applyButton.Tap = _ => OpenChest();
        helpButton.Tap = _ => _clan?.currentClanEvent.HelpButtonTap(_clan);
        Explain(helpButton, () => _clan?.currentClanEvent.hint);
        infoClan.onEndEdit = OnEndEditInfoClan;
        tabs.isLocked = () => _locking;
        this.Listen(player.onRemoteStatusChanged, _ => CheckMembership());
        StartCoroutine(forceClose ? Refresh() : Load());
    }

    protected override void OnClose()
    {
        base.OnClose();
        onClose?.Invoke(this);
    }

    private IEnumerator Refresh()
    {
        using var request = Remote.GetClan(0, 0);
        yield return request;
        if (request is { status: RemoteRequestStatus.OK, result: { } result })
        {
            // The request for clan 0 is answered with the player's own clan, whatever clanId was.
            _isObserving = false;
            ReadJson(result);
            UpdateChest(shownClan);
        }
        // Reached after a failure too, which is passed over without a message, so that the
        // invisible page doesn't remain.
        Close();
    }

    private IEnumerator Load()
    {
        if (!_isObserving)
        {
            using var own = Remote.GetClan(0, cache.lastIdMessages);
            yield return ClanRequests.Wait(own, "ClansPopupClan.GettingClan");
            if (own is { status: RemoteRequestStatus.OK, result: { } found })
            {
                Open(found);
                RunTimer();
                // The lambda reads lastIdMessages anew for each request, so that each poll sends
                // the latest id known by then.
                this.Follow(SecondsToRefresh, () => Remote.GetClan(0, cache.lastIdMessages), Update);
                yield break;
            }
            // Only not_found leads on: the server knows no clan of the player, so clanId is loaded
            // below as a foreign one. Other errors, and a missing error, end here.
            if (own.error?.code != "not_found")
            {
                Fail(own.error);
                yield break;
            }
        }
        using var other = Remote.GetClan(clanId, 0);
        yield return ClanRequests.Wait(other, "ClansPopupClan.GettingClan");
        // Needed when the first request found no own clan: Initialize would otherwise show the
        // tabs and update the player's chest from a foreign clan.
        _isObserving = true;
        if (other is { status: RemoteRequestStatus.OK, result: { } result })
            Open(result);
        else if (other.error?.code == "not_found")
            Close(Localization.GetMessage("ClansPopupClan.NotAMember"));
        else
            Fail(other.error);
    }

    /// <summary>Shows what the other members have changed, unless the player is being asked something.</summary>
    private void Update(JObject? result)
    {
        // A skipped answer isn't queued; a later poll brings the state again. Going on would
        // replace _clan and reset the description field while a question is open.
        if (_locking || result is null)
            return;
        ReadJson(result);
        Initialize();
        ClanMembership.TellNews();
    }

    /// <summary>Closes the page of a clan that the player no longer belongs to.</summary>
    private void CheckMembership()
    {
        // With clanId 57, the page closes once cache.id is 0 or another clan. For an observed clan
        // a differing id is normal, so it is left alone.
        if (_locking || _isObserving || !_isLoaded || cache.id == clanId)
            return;
        Close();
        ClanMembership.TellNews();
    }

    private void Fail(RemoteError? error)
    {
        Close();
        ClanRequests.AlertUnavailable(error);
    }

    private void Open(JObject result)
    {
        ReadJson(result);
        Initialize();
        // Set last, so that CheckLoading reports loading until the widgets are filled.
        _isLoaded = true;
    }

    private void ReadJson(JObject result)
    {
        _clan = Clan.Read(result);
        _leaderAbsenceInDays = result.Int("leaderAbsenceInDays");
        _foundedDate = result.String("createdOn") ?? "";
        _clanAdActive = result.Bool("clanAdActive");
        _clanAdViews = result.Int("clanAdViews", -1);
        _clanAdMaxViews = result.Int("clanAdMaxViews", -1);
        _clanAdOutdate = result.Int("clanAdOutdate", -1);
    }

    private void Initialize()
    {
        if (_clan is null)
            return;
        if (!_isObserving)
            UpdateChest(_clan);
        _currentRole = getCurrentRole();
        clanName.text = _clan.name.EscapeMarkup();
        Utilities.ScaleTextWidth(clanName, MaxSizeWidthTextBox);
        clanRating.text = Tables.FormatAmount(_clan.rating);
        // For an observed clan the permissions in the answer are disregarded, here and in
        // OpenInfo.
        var canEdit = !_isObserving && _clan.permissions.HasFlag(ClanPermissions.EditClan);
        infoClan.placeholder = Localization.GetMessage(canEdit ? "ClansPopupClan.ClanDescription" : "ClansPopupClan.NoDescription");
        infoClan.text = _clan.infoClan;
        infoClan.interactable = false;
        editNode.opacity = canEdit ? 1 : 0;
        _clan.currentClanEvent.SetIconEvent(iconStars, HeadIconSize);
        RefreshChest();
        ConfigurePage();
        tabs.Show(_clan.countUnreadMessages);
        tabs.node.opacity = _isObserving ? 0 : 1;
        observingNode.opacity = _isObserving ? 1 : 0;
        // Offered only to a player without a clan; a member of another one can look at the page
        // but gets no button.
        join.opacity = _isObserving && cache.id == 0 ? 1 : 0;
        joinButton.text = Localization.GetMessage(_clan.entry == ClanEntryType.Premoderated
            ? "ClansPopupClan.AskToJoin"
            : "ClansPopupClan.LowerButtonsJoinButtonContentText0");
    }

    private void OpenInfo()
    {
        if (_locking || _clan is null)
            return;
        var info = Spawn(Prototype<ClansPopupInfo>());
        info.clanPopup = this;
        info.id = _clan.id;
        info.isObserving = _isObserving;
        info.minRating = _clan.minRating;
        info.entryType = _clan.entry;
        info.clanLanguageOrigin = _clan.language;
        info.currentRole = _currentRole;
        info.laws = _isObserving ? ClanPermissions.None : _clan.permissions;
        info.leaderAbsenceInDays = _leaderAbsenceInDays;
        info.foundedDate = _foundedDate;
        info.clanAdActive = _clanAdActive;
        info.clanAdViews = _clanAdViews;
        info.clanAdMaxViews = _clanAdMaxViews;
        info.clanAdOutdate = _clanAdOutdate;
        // Lets the info window mark the ad as active and raise the view count to its maximum, say
        // from 3 to 10, without a new request. The next ReadJson overwrites both.
        info.action = () => (_clanAdActive, _clanAdViews) = (true, _clanAdMaxViews);
    }

    /// <summary>Takes over the rules for joining after they were saved.</summary>
    public void UpdatePolitics(int minRating, ClanEntryType entryType, string language)
    {
        // Changes only the copy in _clan, so that OpenInfo passes on the new rules even before the
        // next answer. Nothing is redrawn.
        if (this != null && _clan is not null)
        {
            _clan.minRating = minRating;
            _clan.entry = entryType;
            _clan.language = language;
        }
    }
}
