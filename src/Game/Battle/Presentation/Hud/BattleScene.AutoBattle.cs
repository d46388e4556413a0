using System.Collections;

namespace Hexbanner;

// Lets the AI play the player's side: for free with a blessing, otherwise a limited number of times.
public sealed partial class BattleScene
{
    public const int MinLevelForAiBattle = 10;

    private const string AutobattleKey = "OtherOptions.Autobattle";
    private const float PromptDepth = 20;

    private static readonly Color colorWhenOn = new Color32(82, 52, 0);
    private static readonly Color colorWhenOff = new Color32(235, 198, 84);
    private static readonly Color colorWhenUnavailable = new Color32(190, 184, 196);

    /// <summary>How much of the gold is left when the AI takes over in the first rounds.</summary>
    public static int earlyAutoPercent => (int)MathF.Round(Player.current.cache.vars.aiBattleGoldFactor * 100);

    public bool aiBattleAllowed;
    public bool aiBattleActivated;

    /// <summary>The AI decides for the player, unless he has to be asked first whether he wants to leave.</summary>
    public bool isAiDeciding => aiBattleActivated && !(hasHud && hud.isExitRequested);

    /// <summary>The round in which the player first switched to the AI.</summary>
    public int? aiBattleActivatedRound;

    /// <summary>Whether the AI began the battle for the player, because of his settings.</summary>
    public bool isAutoFromStart { get; private set; }

    private void AllowAiBattle()
    {
        if (tutorial is null && configuration is null or { isAiBattleAllowed: true })
            aiBattleAllowed = players.Exists(side => side.isAiBattleSupported);
        if (Preferences.GetInt(AutobattleKey) != 0
            && Player.current.blessing.GetBonusAvailable(BlessBonusType.Autobattle, -1))
        {
            SetAiBattle(true);
            isAutoFromStart = aiBattleActivated;
        }
    }

    private void ConfigureAiBattleButton()
    {
        if (hud.aiBattleButton == null)
            return;
        hud.aiBattleButton.IsEnabled = aiBattleAllowed || tutorial is null;
        if (hud.aiBattleButton.IsEnabled)
            hud.aiBattleButton.Tap = OnAiBattleTap;
        if (aiBattleAllowed && (Player.current.level >= MinLevelForAiBattle || aiBattleActivated))
            return;
        // It looks disabled, but a tap still tells why.
        var sprite = hud.aiBattleButton.DisabledState;
        hud.aiBattleButton.ChangeSprite(sprite, sprite, sprite, sprite);
        if (hud.autobattleLabel != null)
            hud.autobattleLabel.color = colorWhenUnavailable;
        if (hud.autobattlePanel != null)
            hud.autobattlePanel.SetActive(false);
    }

    public void SetAiBattle(bool active)
    {
        if (!aiBattleAllowed || isOver || active == aiBattleActivated)
            return;
        aiBattleActivated = active;
        if (active)
        {
            Player.current.autobattleFree.Consume();
            aiBattleActivatedRound ??= currentRound;
        }
        if (!hasHud)
            return;
        // Who starts the AI no longer wants to leave. The late question would appear where he has just answered another one.
        if (active)
            hud.TakeExitRequest();
        if (hud.autobattleLabel != null)
        {
            hud.autobattleLabel.text =
                Localization.GetMessage(active ? "BattleScene.AutobattleTextStop" : "BattleScene.AutobattleTextStart");
            hud.autobattleLabel.color = active ? colorWhenOn : colorWhenOff;
        }
        if (hud.aiBattleButton != null)
            hud.aiBattleButton.isSelected = active;
    }

    private void OnAiBattleTap(QvButtonBase button)
    {
        if (isOver || !hud.TakeClick(button))
            return;
        var player = Player.current;
        if (aiBattleActivated)
        {
            if (button is HelpButton { isSelected: true })
                SetAiBattle(false);
        }
        else if (!aiBattleAllowed)
            AlertPopup.Create(Localization.GetMessage("WaitingForPlayerActionState.AutobattleUnavailable"));
        else if (player.level < MinLevelForAiBattle)
            AlertPopup.Create(Localization.GetMessageFormat(
                "WaitingForPlayerActionState.AutobattleAvailableFrom", MinLevelForAiBattle));
        else if (player.blessing.hasBlessing || player.autobattleFree.Attempts != 0 || player.autobattleFree.Locking)
            StartAiBattle(player.cache.vars);
        else
            Ask("WaitingForPlayerActionState.AutobattleAvailableOnly", () => StartCoroutine(ResolveAutobattle()));
    }

    /// <summary>Switching early reduces the gold, about which the player is told once.</summary>
    private void StartAiBattle(PlayerCacheVars rules)
    {
        if (currentRound >= rules.aiBattleMinRound || aiBattleActivatedRound is not null)
            SetAiBattle(true);
        else
            Ask("WaitingForPlayerActionState.AutobattleWarning", () => SetAiBattle(true),
                rules.aiBattleMinRound, earlyAutoPercent);
    }

    private void Ask(string question, Action yes, params object[] values) =>
        PromptPopup.Ask(WithDefeatNote(Localization.GetMessageFormat(question, values)), yes);

    /// <summary>Puts before a question what a defeat would cost.</summary>
    internal string WithDefeatNote(string question) =>
        configuration?.defeatNote is { } note ? note + "\n" + question : question;

    /// <summary>Offers the blessing that unlocks the AI for the player's side.</summary>
    public IEnumerator ResolveAutobattle()
    {
        if (blessPopupPrototype == null)
            yield break;
        var shop = Popup.Spawn(blessPopupPrototype);
        yield return Utilities.WaitForPopup(shop);
        if (!Player.current.blessing.hasBlessing)
            yield break;
        var notice = AlertPopup.Create(Localization.GetMessage("BattleScene.BlessActivate"));
        yield return Utilities.WaitForPopup(notice);
        if (!Player.current.blessing.GetBonusAvailable(BlessBonusType.Autobattle, -1))
            yield break;
        SetAiBattle(true);
        if (hasHud && hud.autobattlePanel != null)
            hud.autobattlePanel.SetActive(false);
    }
}
