using System.Collections;

namespace Hexbanner;

/// <summary>A prison whose inmates the player can free for gold. Its cooldown is that of the player's prison chest.</summary>
public sealed class PrisonEvent : CooldownEvent
{
    /// <summary>The map script routine with the dialogue.</summary>
    public string onAction = "";

    public string coinNameSprite = "";

    /// <summary>The popup that shows the reward.</summary>
    public Shop2ChestResultPopup popupPrototype => Popup.Prototype<Shop2ChestResultPopup>();

    public override DateTime unlockTimeUtc
    {
        get => Player.current.chestPrison.unlockTimeUtc;
        set
        {
            Player.current.chestPrison.unlockTimeUtc = value;
            node.Refresh();
        }
    }

    protected override string coinSprite => coinNameSprite;

    public override string popupIcon => "key_large";

    protected override IEnumerator FireUnlocked()
    {
        yield return StartScript(onAction);
        stopExecution |= isCancelled;
        node.map.StepBack();
    }

    protected override void ConfigureUnlockPopup(NodeEventCooldownPopup popup)
    {
        popup.availableText = Localization.GetMessage("PrisonEvent.GuardianIsBack");
        popup.waitText = Localization.GetMessage("PrisonEvent.GuardianMiss");
        popup.availableButtonText = Localization.GetMessage("PrisonEvent.ComeHere");
    }

    public override string FillCooldownLog(JObject log)
    {
        log["node"] = node.name;
        return "prison.cooldown";
    }
}
