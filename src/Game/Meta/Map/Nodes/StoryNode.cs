namespace Hexbanner;

/// <summary>
/// A node of the campaign map. Its spot shows whether the hero is here, was here before, or has a battle ahead.
/// </summary>
public sealed class StoryNode : Node
{
    /// <summary>The building or object behind the spot.</summary>
    public QvSprite? building;

    /// <summary>The sprite of <see cref="building"/> when all events are over; empty to keep it.</summary>
    public string doneIcon = "";

    private bool hasBeacon;

    public override string ResolveSpotSprite(NodeEvent? shown)
    {
        if (shown == null && isEnabled && events.Count > 0)
            return hasHero ? "spot_active" : building == null ? "spot_done" : "spot_visited";
        return base.ResolveSpotSprite(shown) switch
        {
            // The visible enemy replaces the battle sign on the spot.
            "spot_battle" when shown!.figure != "" => "spot_enemy",
            "spot_battle_boss" when shown!.figure != "" => "spot_enemy_boss",
            // Dungeons that are closed for good.
            "spot_common" when shown is CooldownEvent => "spot_visited",
            var usual => usual,
        };
    }

    /// <summary>The effect is created on demand, because only a few nodes need it at a time.</summary>
    protected override void WhenShown()
    {
        if (building != null && doneIcon != "" && isDone)
            building.Play(doneIcon);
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
