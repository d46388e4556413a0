using System.Collections;

namespace Hexbanner;

public partial class SettingsPopup
{
    private Routine? _saveAndQuit;

    /// <summary>No screen saves during a battle, but the end of the game does, as when the window is closed.</summary>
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

    /// <summary>Ends the game when the server has the save, or when the player doesn't care.</summary>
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

    /// <summary>Ends the game after a save; when that fails, only if the player still wants to.</summary>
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
