namespace Hexbanner;

public partial class BattleStartPopup
{
    /// <summary>The window of a special battle: it says how much the battle pays, and whether the squad may fight.</summary>
    protected static T Special<T>(string titleKey, Action<T, Transform> add) where T : BattleStartPopup, new() =>
        Kit.Popup<T>((it, at) =>
        {
            var body = AddWindow(it, at, titleKey);
            it.refillText = Kit.Label(body, "", 0, -146, TextLook.PaperBold, 22);
            FitText.Add(it.refillText, Width - 80);
            it.autoButton = Kit.Button(
                body, Localization.GetMessage("BattleStartPopup.Auto"), -320, -216, 230, 60, ButtonLook.Info);
            Kit.Picture(body, "coin", -168, -214, 52);
            it.rewardLabel = Kit.Label(body, "", -134, -214, TextLook.PaperBold, 25, TextAnchor.MiddleLeft);
            FitText.Add(it.rewardLabel, 270);
            it.startButton = Kit.Button(
                body, Localization.GetMessage("BattleStartPopup.Fight"), 300, -216, 280, 72, ButtonLook.Main, "icon_battle");
            add(it, body);
        });
}
