namespace Hexbanner;

/// <summary>A node of the campaign: its spot tells whether the hero is there, has been there, or will meet somebody.</summary>
public sealed class StoryNode : Node
{
    private bool hasBeacon;

    public override string ResolveSpotSprite(NodeEvent? shown)
    {
        if (shown == null && isEnabled && events.Count > 0)
            return hasHero ? "spot_active" : icons == null ? "spot_done" : "spot_common";
        return base.ResolveSpotSprite(shown) switch
        {
            // Whoever stands there says it better than a sign at his feet.
            "spot_battle" when shown!.figure != "" => "spot_enemy",
            "spot_battle_boss" when shown!.figure != "" => "spot_enemy_boss",
            var usual => usual,
        };
    }

    /// <summary>Few nodes of a map ever shine at the same time.</summary>
    protected override void WhenShown()
    {
        if (hasBeacon || !NodeBeacon.IsNext(this))
            return;
        hasBeacon = true;
        NodeBeacon.Add(this);
    }

    public override void SetHasHero(bool value)
    {
        base.SetHasHero(value);
        ShowSpot(currentEvent);
    }
}
