/*
 * Brings the duels screen from opening to a state that can be shown. Load runs as a coroutine, and
 * a failed save, squad check or status request closes the popup and ends it early. On success
 * Accept passes the reply to Configure and lets the popup appear. The steps share one loading
 * popup through _loading.
 */
using System.Collections;

namespace Hexbanner;

// Loading: reports a pending duel, saves the player, checks his squad, and asks the server for the duel status.
public sealed partial class Duels2Popup
{
    private LoadingPopup? _loading;

    private IEnumerator Load()
    {
        var isRefused = false;
        if (player.pendingDuel is { } pending)
        {
            ShowLoading();
            using var report = Remote.EndDuel(pending.MakeData());
            yield return report;
            // True for an error that CheckOffline denies; without an error the left side is null
            // and the result false. It is kept outside the block, because report is disposed at
            // the block's end.
            isRefused = report.error?.CheckOffline() == false;
            if (report.status == RemoteRequestStatus.OK)
                DuelBattleScript.ClearPendingDuel();
        }
        if (MetagameScreen.current != null)
        {
            // Asks for a loading popup only if the report above has not opened one already.
            MetagameScreen.current.Save(out var save, createLoadingPopup: _loading == null);
            if (save is not null)
                yield return save;
            if (save is { IsSuccessful: false })
            {
                Abandon();
                // All other reasons are told by the screen.
                if (save.Status is SaveManagerSaveResultStatus.Offline or SaveManagerSaveResultStatus.RemoteError)
                    AlertPopup.Create(Localization.GetMessage("Duels2Popup.PlayerOffline"));
                yield break;
            }
        }
        ShowLoading();
        if (!BattleStartPopup.CheckUnitsPickedAtStars())
        {
            _loading!.Close();
            // The alert waits until the loading popup is gone, and the squad editor opens when the
            // alert is closed.
            yield return Utilities.WaitForPopup(_loading);
            AlertPopup.Create(Localization.GetMessage("BattleStartPopup.ArmyLimitStars")).onClose =
                _ => Spawn(Prototype<ArmySelectPopup>());
            Close();
            yield break;
        }
        yield return new WaitSeconds(1);
        using var request = Remote.GetDuelsStatus();
        yield return request;
        _loading!.Close();
        yield return Utilities.WaitForPopup(_loading);
        if (request.status != RemoteRequestStatus.OK)
        {
            Close();
            ReportError(request.error!);
            yield break;
        }
        // Sending it again would fail too. Without a connection, the result is kept for the next time.
        if (isRefused)
            DuelBattleScript.ClearPendingDuel();
        Accept(request.result ?? new JObject());
    }

    private void ShowLoading()
    {
        // Load can get here twice; the second call keeps the popup that a pending duel has brought
        // up.
        if (_loading == null)
            _loading = LoadingPopup.Create(Localization.GetMessage("Duels2Popup.GetDuels"), 0.5f, 1);
    }

    private void Abandon()
    {
        if (_loading != null)
            _loading.Close();
        Close();
    }

    private void Accept(JObject status)
    {
        pvpSettingsButton.gameObject.SetActive(status.Bool("showOnline"));
        // Without a factor in the reply it is 1, for which the settings popup keeps its plain
        // note.
        goldFactor = status.Float("goldFactor", 1);
        player.arenaAvailable = status.Bool("arenaAvailable");
        // The panels are filled before _isLoaded ends the hidden state, or they would appear
        // empty.
        Configure(new DuelsConfiguration(status));
        _isLoaded = true;
    }

    /// <summary>
    /// Runs after Close, so it uses nothing of the popup. Codes without a text of their own end in
    /// the offline message.
    /// </summary>
    private static void ReportError(RemoteError error)
    {
        switch (error.code)
        {
            case "not_in_ladder":
                Ask("RegForDuels", () =>
                {
                    // The flag is static and so outlives the change of level.
                    LobbyScreen.sOfferRegistration = true;
                    Loader.LoadLevel("lobby");
                });
                break;
            case "invalid_version":
                CommonUI.current.MakeInvalidVersionPopup(Localization.GetMessage("Duels2Popup.UpdateAppForDuels"), null);
                break;
            case MaintenanceNotice.Code:
                MaintenanceNotice.Show(error);
                break;
            default:
                AlertPopup.Create(Localization.GetMessage(error.code switch
                {
                    "is_banned" => "Duels2Popup.PlayerBanned",
                    "maintenance" => "Duels2Popup.Maintenance",
                    _ => "Duels2Popup.PlayerOffline",
                }));
                break;
        }
    }

    private static void Ask(string key, Action agreed) => PromptPopup.Ask(Localization.GetMessage("Duels2Popup." + key), agreed);
}
