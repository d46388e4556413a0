namespace Hexbanner;

/// <summary>The story of a map. Events and triggers start its methods by name and wait until they are over.</summary>
public abstract class WorldMapScript : Component
{
    public QvSpriteBundle? attributeRewardsBundle;

    public WorldMap map { get; internal set; }
}
