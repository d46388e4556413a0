namespace Hexbanner;

/// <summary>The position of a side's hero.</summary>
public sealed class BattleHeroSpot : Component
{
    private static readonly List<BattleHeroSpot> s_spots = [];

    public PlayerLocation _location;

    /// <summary>The most recently created spot, if there are several.</summary>
    public static BattleHeroSpot? Find(PlayerLocation location) =>
        s_spots.FindLast(spot => spot != null && spot._location == location);

    protected override void WhenCreated() => s_spots.Add(this);

    protected override void WhenDestroyed() => s_spots.Remove(this);
}
