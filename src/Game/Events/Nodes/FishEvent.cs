using System.Collections;

namespace Hexbanner;

/// <summary>A place to fish.</summary>
public sealed class FishEvent : CooldownEvent
{
    /// <summary>The routine of the story that sets <see cref="fishData"/>.</summary>
    public string onConfigure = "";

    /// <summary>The routine in which the player fishes.</summary>
    public string onAction = "";

    public string coinNameSprite = "";

    // With these the story shows the catch.
    public string fishSprite = "";
    public QvSpriteBundle? bundleItemResources;
    public QvSpriteBundle? bundleFish;

    public InfoPopup popupPrototype => Popup.Prototype<InfoPopup>();

    public FishData? fishData { get; set; }

    protected override string coinSprite => coinNameSprite.IfWhiteSpace("coin");

    public override string picture => "fish_large";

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
