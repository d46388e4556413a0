using System.Collections;

namespace Hexbanner;

/// <summary>The frame of the first battle: a few words before it, and the choice of a faction after it, however it ends.</summary>
public sealed class StartTutorialScript : BattleSceneScript
{
    private static BattleScene scene => BattleScene.current;

    protected override IEnumerator? OnConfigure()
    {
        (BattleScene.nodeName, BattleScene.eventName, BattleScene.previousScene) = (null, null, null);
        scene.ChangeConfiguration(new StartTutorialBattleConfiguration());
        (scene.ui!.exitButton.IsEnabled, scene.ui.settingsButton.IsEnabled) = (false, false);
        (scene.hideWinPopup, scene.showEncountered) = (true, false);
        return null;
    }

    protected override IEnumerator OnShow()
    {
        var chat = scene.OpenChat();
        yield return chat.SpeakLeft("face_peasant", Localization.GetMessage("StartTutorialScript.AgainTutorial"), 0);
        yield return chat.SpeakLeft("face_archer", Localization.GetMessage("StartTutorialScript.FinalExam"), 0);
        yield return chat.SpeakLeft("face_footman", Localization.GetMessage("StartTutorialScript.DontWait"), 0);
        yield return chat.Close();
    }

    protected override IEnumerator OnWin()
    {
        yield return scene.OpenChat().Close();
    }

    protected override IEnumerator OnLose() => OnWin();

    protected override IEnumerator? OnReturnToWorldMap()
    {
        scene.sceneToReturn = NewGameScreen.SceneName;
        return null;
    }
}
