using System.Collections;

namespace Hexbanner;

public partial class SettingsPopup
{
    private Routine? _saveAndQuit;

    /// <summary>Screens don't save during a battle, but quitting does, just like closing the window.</summary>
    private void AskToLeave()
    {
        if (BattleScene.current != null)
            Ask("SettingsPopup.LeaveInBattle", App.Quit).AsWarning();
        else
            Ask("SettingsPopup.SaveAndCloseApp", () =>
            {
                if (_saveAndQuit is not { isDone: false })
                    _saveAndQuit = StartCoroutine(SaveAndQuit());
            });
    }

    /// <summary>Quits when the server has stored the save, or when the player confirms to quit without it.</summary>
    public static IEnumerator SaveAndQuit()
    {
        Player.current.Save(true);
        ISaveManagerSaveResult? save = null;
        if (MetagameScreen.current != null)
            MetagameScreen.current.Save(out save, true);
        if (save is not null)
            yield return QuitAfter(save);
        else
            AlertPopup.Create(Localization.GetMessage("SettingsPopup.SaveNotAvailable"));
    }

    /// <summary>Quits after saving; if that fails, only after a confirmation.</summary>
    internal static IEnumerator QuitAfter(ISaveManagerSaveResult save)
    {
        yield return save;
        if (!save.IsSuccessful)
        {
            var prompt = PromptPopup.Create(Localization.GetMessage("SettingsPopup.NetworkNotReachable"), 1, 1).AsWarning();
            yield return prompt.WaitForResult();
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        App.Quit();
    }
}
