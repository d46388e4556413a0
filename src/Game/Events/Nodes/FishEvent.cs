using System.Collections;

namespace Hexbanner;

/// <summary>A fishing spot.</summary>
public sealed class FishEvent : CooldownEvent
{
    /// <summary>The map script routine that creates <see cref="fishData"/>.</summary>
    public string onConfigure = "";

    /// <summary>The map script routine that runs when the player fishes.</summary>
    public string onAction = "";

    public string coinNameSprite = "";

    // The sprites with which the map script shows the catch.
    public string fishSprite = "";
    public QvSpriteBundle? bundleItemResources;
    public QvSpriteBundle? bundleFish;

    public InfoPopup popupPrototype => Popup.Prototype<InfoPopup>();

    public FishData? fishData { get; set; }

    protected override string coinSprite => coinNameSprite.IfWhiteSpace("coin");

    public override string popupIcon => "fish_large";

    protected override IEnumerator FireUnlocked()
    {
        if (fishData is null)
            yield return StartScript(onConfigure);
        yield return StartScript(onAction);
        if (isCancelled)
            LeaveNode();
        else if (node.hasHero)
            node.map.StepBack();
    }

    protected override void ConfigureUnlockPopup(NodeEventCooldownPopup popup)
    {
        popup.availableText = Localization.GetMessage("FishEvent.FishAvailable");
        popup.waitText = Localization.GetMessage("FishEvent.FishNotAvailable");
        popup.availableButtonText = Localization.GetMessage("FishEvent.ComeHere");
    }

    public override string FillCooldownLog(JObject log)
    {
        log["node"] = node.name;
        return "fish.cooldown";
    }
}
