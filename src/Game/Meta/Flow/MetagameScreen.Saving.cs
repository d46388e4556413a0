namespace Hexbanner;

public abstract partial class MetagameScreen
{
    /// <summary>Seconds until a failed save is repeated without a new change.</summary>
    private const int RetrySeconds = 60;

    /// <summary>The time limit for the save when the game is minimized: 100 steps of 100 ms.</summary>
    private const int PauseSteps = 100;
    private static readonly TimeSpan PauseStep = TimeSpan.FromMilliseconds(100);

    /// <summary>Older taps are dropped: after this time the player can see that he has to wait.</summary>
    private const float DelayedTapSeconds = 1;

    /// <summary>Action and time, in seconds, of the last tap during a save.</summary>
    private (Action action, double time)? _delayedTap;

    private ISaveManagerSaveResult? _saveResult;
    private LoadingPopup? _saveLoadingPopup;

    /// <summary>In seconds of <see cref="Time.unscaled"/>: by the date, a clock that is set back would stop all saving.</summary>
    private double? retryTime;

    protected bool hasDelayedTap => _delayedTap is not null;

    protected bool isSaving => _saveResult is not null;

    /// <summary>
    /// Saves the player if he is marked for saving, and locks the controls until the save is complete. Returns false if no save
    /// was started; <paramref name="save"/> is then the running save. It is null if the player isn't marked, even while one runs.
    /// </summary>
    public bool Save(out ISaveManagerSaveResult? save, bool createLoadingPopup)
    {
        save = player.shouldSave ? _saveResult : null;
        if (!player.shouldSave || save is not null)
            return false;
        player.shouldSave = false;
        retryTime = null;
        save = _saveResult = SaveManager.Save(player, false);
        if (createLoadingPopup && _saveLoadingPopup == null)
        {
            _saveLoadingPopup = LoadingPopup.Create(Localization.GetMessage("Screen.Saving"), waitTime: 1, minimumShowTime: 1);
            _saveLoadingPopup.LetTouchesThrough();
        }
        LockControls();
        return true;
    }

    /// <summary>Runs the action of a tap as soon as the save has ended and the controls are unlocked.</summary>
    protected void DelayTap(Action action) => _delayedTap = (action, Time.unscaled);

    private void RunDelayedTap()
    {
        if (!isIdleEffective || _delayedTap is not var (action, time))
            return;
        _delayedTap = null;
        if (Time.unscaled - time < DelayedTapSeconds)
            action();
    }

    private void SaveIfDue()
    {
        if (retryTime <= Time.unscaled)
            player.shouldSave = true;
        if (player.shouldSave && _saveResult is null && SaveManager.lastFailedSave + GameConfig.saveCooldown < Time.unscaled)
            Save(out _, createLoadingPopup: true);
    }

    /// <summary>Returns false if the result of the save leads to another scene.</summary>
    private bool FinishSave(ref bool isSessionLost)
    {
        if (_saveResult is not { IsCompleted: true } save)
            return true;
        if (_saveLoadingPopup != null)
            _saveLoadingPopup.Close();
        _saveLoadingPopup = null;
        _saveResult = null;
        UnlockControls();
        switch (save.Status)
        {
            case SaveManagerSaveResultStatus.NotAuthenticated:
                isSessionLost = true;
                return true;
            case SaveManagerSaveResultStatus.InvalidVersion:
                Restart(null);
                return false;
            // The server is available again, but the game was started without its configuration.
            case SaveManagerSaveResultStatus.RemoteError or SaveManagerSaveResultStatus.OK when !GameConfig.isConfigured:
                Restart(Scenes.current);
                return false;
            case SaveManagerSaveResultStatus.ExceedTimeOffline:
                EndOfflineSession();
                return false;
            case SaveManagerSaveResultStatus.RemoteError or SaveManagerSaveResultStatus.Offline
                or SaveManagerSaveResultStatus.NotSaved when player.isOnline:
                retryTime = Time.unscaled + RetrySeconds;
                return true;
            default:
                return true;
        }
    }

    private void Restart(string? sceneToReturn)
    {
        LockControls();
        // The restart reads the player from the file, so changes since the save began have to be written first.
        if (player.shouldSave)
            SaveManager.Save(player, isLocalSave: true);
        LoaderScreen.Restart(sceneToReturn);
    }

    private void EndOfflineSession()
    {
        LockControls();
        AlertPopup.Create(Localization.GetMessage("Screen.TimeLimit")).onClose = _ => LobbyScreen.Logout(RemoveMode.None, null);
    }

    protected override void WhenPaused(bool isPaused)
    {
        if (!isPaused)
            player.CheckParcels(openingCity: false);
        // When the game is closed, it saves during its last frames.
        else if (player.shouldSave && !App.isQuitting)
            SaveBeforePause();
    }

    /// <summary>There are no frames while the window is minimized, so the save is stepped in a loop.</summary>
    private void SaveBeforePause()
    {
        player.shouldSave = false;
        var save = SaveManager.Save(player, false);
        if (save.IsCompleted)
            return;
        for (var i = 0; SaveManager.StepProcess() && i < PauseSteps && !save.IsCompleted; i++)
            Clock.Sleep(PauseStep);
        if (!save.IsCompleted)
            player.shouldSave = true;
        Log.Info($"{(save.IsCompleted ? "Successful Save: " : "Error Save")}{save.Status}");
    }
}
