namespace Hexbanner;

/// <summary>
/// Base of the screens between battles, the city and the map. Saves the player whenever nothing else goes on there, and
/// notices when the session has ended.
/// </summary>
public abstract partial class MetagameScreen : GameScreen
{
    private bool _prevIdleEffective;
    private int _locks;

    public static new MetagameScreen? current => GameScreen.current as MetagameScreen;

    protected static Player player => Player.current;

    /// <summary>Set by <see cref="LockControls"/>, cleared by the last <see cref="UnlockControls"/>.</summary>
    public bool controlsLocked { get; protected set; }

    public bool isIdleEffective => PopupBase.popupsCount == 0 && !controlsLocked && CheckIdle();

    /// <summary>
    /// Nested calls count: the controls work again after as many calls of <see cref="UnlockControls"/>. A screen overrides
    /// both to switch its buttons off and on.
    /// </summary>
    public virtual void LockControls() => controlsLocked = ++_locks > 0;

    public virtual void UnlockControls() => controlsLocked = --_locks > 0;

    /// <summary>Whether the screen itself has nothing to do. Popups and locked controls are checked already.</summary>
    protected virtual bool CheckIdle() => true;

    /// <summary>An override calls this first.</summary>
    protected override void WhenStarted()
    {
        player.cache.informing.RefreshInforming();
        player.offers.RefreshOffers();
        IapManager.Activate();
    }

    /// <summary>An override calls this last.</summary>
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
        if (!_prevIdleEffective)
            OfferRegistration();
        _prevIdleEffective = true;
        isSessionLost = !Remote.isAuthenticated && !string.IsNullOrEmpty(Remote.remoteSessionToken);
        SaveIfDue();
        if (player.offers.shouldCheck)
            player.offers.RefreshOffers();
    }

    /// <summary>Asks a guest once to register, after the server has set the variable "offerRegistration".</summary>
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
        LockControls();
        if (Remote.isDeleted)
            LobbyScreen.Logout(RemoveMode.SaveDelete, null);
        else
            AlertPopup.Create(Localization.GetMessage("LobbyScreen.AnotherDeviceEnter")).onClose =
                _ => LobbyScreen.Logout(RemoveMode.SaveDelete, null);
    }
}
