using System.Collections;

namespace Hexbanner;

public partial class SettingsPopup
{
    private Routine? _saveAndQuit;

    /// <summary>No screen saves during a battle, but the end of the game does, as when the window is closed.</summary>
    private void AskToLeave()
    {
        if (BattleScene.current != null)
            Ask("SettingsPopup.LeaveInBattle", App.Quit);
        else
            Ask("SettingsPopup.SaveAndCloseApp", () => _saveAndQuit ??= StartCoroutine(SaveAndQuit()));
    }

    private IEnumerator SaveAndQuit()
    {
        // The first step runs before the field knows the routine.
        yield return null;
        Player.current.Save(true);
        ISaveManagerSaveResult? save = null;
        if (MetagameScreen.current != null)
            MetagameScreen.current.Save(out save, true);
        if (save is not null)
            yield return QuitAfter(save);
        else
            AlertPopup.Create(Localization.GetMessage("SettingsPopup.SaveNotAvailable"));
        _saveAndQuit = null;
    }

    private static IEnumerator QuitAfter(ISaveManagerSaveResult save)
    {
        yield return save;
        if (!save.IsSuccessful)
        {
            var prompt = PromptPopup.Create(Localization.GetMessage("SettingsPopup.NetworkNotReachable"), 1, 1);
            yield return prompt.WaitForResult();
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        App.Quit();
    }
}
