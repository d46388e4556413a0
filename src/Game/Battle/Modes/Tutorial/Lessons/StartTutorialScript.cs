/*
 * Frames the first battle with dialogue and leads from it to the screen for a new game.
 * OnConfigure sets up the scene that BattleScene.current returns, OnShow speaks three lines one
 * after another, and OnWin and OnLose both pass a message key to TellResult. OnReturnToWorldMap
 * sets the destination.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The dialogue before the first battle. After the battle, won or lost, the player chooses a faction.</summary>
public sealed class StartTutorialScript : BattleSceneScript
{
    private static BattleScene scene => BattleScene.current;

    protected override IEnumerator? OnConfigure()
    {
        // These three are static, so values set for another battle would otherwise still be there
        // in this one.
        BattleScene.nodeName = null;
        BattleScene.eventName = null;
        BattleScene.previousScene = null;
        scene.ChangeConfiguration(new StartTutorialBattleConfiguration());
        scene.hud.exitButton.IsEnabled = false;
        scene.hud.settingsButton.IsEnabled = false;
        scene.hideWinPopup = true;
        scene.showEncountered = false;
        return null;
    }

    protected override IEnumerator OnShow()
    {
        // Each yielded step is handed to whoever runs the iterator, so the next line is requested
        // only when that caller resumes it; the box is closed last.
        var chat = scene.OpenChat();
        yield return chat.SpeakLeft("face_peasant", Localization.GetMessage("StartTutorialScript.AgainTutorial"), 0);
        yield return chat.SpeakLeft("face_archer", Localization.GetMessage("StartTutorialScript.FinalExam"), 0);
        yield return chat.SpeakLeft("face_footman", Localization.GetMessage("StartTutorialScript.DontWait"), 0);
        yield return chat.Close();
    }

    protected override IEnumerator OnWin() => TellResult("StartTutorialScript.Passed");

    protected override IEnumerator OnLose() => TellResult("StartTutorialScript.Failed");

    private static IEnumerator TellResult(string key)
    {
        // They would be visible behind the dialogue box.
        scene.hud.turnButtons.opacity = 0;
        var chat = scene.OpenChat();
        yield return chat.SpeakLeft("face_footman", Localization.GetMessage(key), 0);
        yield return chat.Close();
    }

    protected override IEnumerator? OnReturnToWorldMap()
    {
        scene.sceneToReturn = NewGameScreen.SceneName;
        return null;
    }
}
