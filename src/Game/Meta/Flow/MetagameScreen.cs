using System.Collections;

namespace Hexbanner;

/// <summary>Base of the city and the map. Saves the player while the screen is idle, and detects a lost session.</summary>
public abstract partial class MetagameScreen : GameScreen
{
    private const string FirstScene = "main";

    private bool _prevIdleEffective;
    private int _locks;
    private bool _isLeavingSession;

    /// <summary>The city or the map, whichever the player saw last.</summary>
    public static string lastScene { get; private set; } = FirstScene;

    static MetagameScreen() => World.onReset += () => lastScene = FirstScene;

    public static new MetagameScreen? current => GameScreen.current as MetagameScreen;

    protected static Player player => Player.current;

    /// <summary>True from the first <see cref="LockControls"/> to the last <see cref="UnlockControls"/>.</summary>
    public bool controlsLocked { get; protected set; }

    public bool isIdleEffective => PopupBase.popupsCount == 0 && !controlsLocked && CheckIdle();

    /// <summary>For coroutines that show something in the city or on the map as soon as nothing else is open there.</summary>
    public static IEnumerator WaitUntilFree()
    {
        // A battle has no screen, and looking for one in each of its frames would take long.
        while (PopupBase.popupsCount > 0 || BattleScene.current != null || current is null || Loader.isLeaving)
            yield return null;
    }

    /// <summary>
    /// Calls can be nested: the controls stay locked until <see cref="UnlockControls"/> was called as often. Subclasses override
    /// both to disable and enable their buttons.
    /// </summary>
    public virtual void LockControls() => controlsLocked = ++_locks > 0;

    public virtual void UnlockControls() => controlsLocked = --_locks > 0;

    /// <summary>Whether the screen itself is idle. Popups and locked controls are checked elsewhere.</summary>
    protected virtual bool CheckIdle() => true;

    /// <summary>Subclasses call this first.</summary>
    protected override void WhenStarted()
    {
        lastScene = Scenes.current;
        player.cache.informing.RefreshInforming();
        player.offers.RefreshOffers();
        IapManager.Activate();
        ExchangeOrder.Resume();
        ClanFounding.Resume();
    }

    /// <summary>Subclasses call this last.</summary>
    protected override void EachFrame()
    {
        RefreshStatus();
        var isSessionLost = false;
        RunDelayedTap();
        if (isIdleEffective)
            WorkWhileIdle(out isSessionLost);
        else
            _prevIdleEffective = false;
        if (FinishSave(ref isSessionLost) && isSessionLost)
            LeaveLostSession();
        player.PingParcels();
    }

    private static void RefreshStatus()
    {
        if (player is not { refreshStatus: true, isLoaded: true, hasContent: true, isOnline: true })
            return;
        player.refreshStatus = false;
        Remote.RefreshStatus().OnCompleted(request =>
        {
            if (request.status == RemoteRequestStatus.OK)
                player.RefreshFactions();
        });
    }

    private void WorkWhileIdle(out bool isSessionLost)
    {
        if (!_prevIdleEffective && !Loader.isLeaving)
            OfferRegistration();
        _prevIdleEffective = true;
        isSessionLost = !Remote.isAuthenticated && !string.IsNullOrEmpty(Remote.remoteSessionToken);
        SaveIfDue();
        if (!Loader.isLeaving)
        {
            player.cache.informing.ShowNew();
            ClanMembership.TellNews();
        }
        if (player.offers.shouldCheck)
            player.offers.RefreshOffers();
    }

    /// <summary>Asks a guest once to register, if the server has set the variable "offerRegistration".</summary>
    private static void OfferRegistration()
    {
        if (player.cache.registerType != 0 || !player.variables.Bool("offerRegistration"))
            return;
        player.variables.Remove("offerRegistration");
        PromptPopup.Create(Localization.GetMessage("Screen.RegisterForPurchase"), 1, 1).onResult = prompt =>
        {
            if (prompt.result != PromptPopupResult.Yes)
                return;
            LobbyScreen.sOfferRegistration = true;
            Loader.LoadLevel("lobby");
        };
    }

    private void LeaveLostSession()
    {
        // A save that has begun at the same time also reports it.
        if (_isLeavingSession)
            return;
        _isLeavingSession = true;
        if (Remote.isLost)
        {
            Restart(Scenes.current);
            return;
        }
        LockControls();
        if (Remote.isDeleted)
            LobbyScreen.Logout(RemoveMode.SaveDelete, null);
        else
            AlertPopup.Create(Localization.GetMessage("LobbyScreen.AnotherDeviceEnter")).onClose =
                _ => LobbyScreen.Logout(RemoveMode.None, null);
    }
}
