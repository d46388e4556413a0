namespace Hexbanner;

public partial class BattleStartPopup
{
    /// <summary>The window of a special battle: it says how much the battle pays, and whether the squad may fight.</summary>
    protected static T Special<T>(string titleKey, Action<T, Transform> add) where T : BattleStartPopup, new() =>
        Kit.Popup<T>((it, at) =>
        {
            it.closeButton = Kit.Window(at, Localization.GetMessage(titleKey), Width, 560);
            AddArmies(it, at, 90);
            AddLoot(it, at, -78, 70);
            it.refillText = Kit.Label(at, "", 0, -146, TextLook.PaperBold, 22);
            FitText.Add(it.refillText, Width - 80);
            it.autoButton = Kit.Button(
                at, Localization.GetMessage("BattleStartPopup.Auto"), -320, -216, 230, 60, ButtonLook.Info);
            Kit.Picture(at, "coin", -168, -214, 52);
            it.rewardLabel = Kit.Label(at, "", -134, -214, TextLook.PaperBold, 25, TextAnchor.MiddleLeft);
            FitText.Add(it.rewardLabel, 270);
            it.startButton = Kit.Button(at, Localization.GetMessage("BattleStartPopup.Fight"), 300, -216, 270, 68, ButtonLook.Main);
            add(it, at);
        });
}
