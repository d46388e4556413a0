/*
 * Ties a scene position to a player location; Find returns null when no spot matches.
 */
namespace Hexbanner;

/// <summary>Where a side's hero stands.</summary>
public partial class BattleHeroSpot : Component
{
    public PlayerLocation location;

    public static BattleHeroSpot? Find(PlayerLocation location) =>
        FindObjectsOfType<BattleHeroSpot>().Find(spot => spot.location == location);
}
