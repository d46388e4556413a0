namespace Hexbanner;

public partial class BattleStartPopup
{
    /// <summary>Below the enemies, beside their leader.</summary>
    protected static readonly Vector2 belowEnemies = new(Side - 76, 42);

    /// <summary>The window of a special battle, with the gold bonus and the requirements for the squad.</summary>
    /// <param name="titleKey">The localization key of the title.</param>
    /// <param name="hintKey">The localization key of the hint; "" when the popup sets its own text.</param>
    /// <param name="hasAuto">Adds the button that simulates a battle which was won before.</param>
    /// <param name="add">Adds the elements that only this kind of popup has.</param>
    protected static T Special<T>(string titleKey, string hintKey, bool hasAuto, Action<T, Transform> add)
        where T : BattleStartPopup, new() => Kit.Popup<T>((it, at) =>
        {
            const float Left = -Width / 2 + 46;
            const float ButtonWidth = 230;
            const float Y = -216;
            var body = AddWindow(it, at, titleKey);
            it.refillText = Kit.Label(body, hintKey == "" ? "" : Localization.GetMessage(hintKey), 0, -142, TextLook.PaperBold, size: 23);
            FitText.Add(it.refillText, Width - 80);
            if (hasAuto)
                it.autoButton = Kit.Button(
                    body, Localization.GetMessage("BattleStartPopup.Auto"), Left + ButtonWidth / 2, Y, ButtonWidth, 60, ButtonLook.Info);
            var reward = Kit.Group(body, "reward", hasAuto ? Left + ButtonWidth + 44 : Left + 26, Y + 2);
            Kit.Sprite(reward, "coin", 0, 0, size: 54);
            it.rewardLabel = Kit.Label(reward, "", 38, 0, TextLook.PaperBold, size: 26, TextAnchor.MiddleLeft);
            FitText.Add(it.rewardLabel, hasAuto ? 210 : 420);
            it.rewardArea = Kit.HintArea(reward, 105, 0, 270, 60);
            it.startButton = Kit.Button(
                body, Localization.GetMessage("BattleStartPopup.Fight"), 300, Y, 280, 72, ButtonLook.Main, "icon_battle");
            add(it, body);
        });

    /// <summary>
    /// A position between both armies for the requirements of the battle. An icon of up to 96 units covers neither the numbers
    /// nor the buttons of the squad.
    /// </summary>
    protected static Transform BetweenArmies(Transform at) => Kit.Group(at, "between", 0, 114, -1);
}
