namespace Hexbanner;

/// <summary>Base of map scripts. Node events and triggers call their methods by name and wait for them.</summary>
public abstract class WorldMapScript : Component
{
    public QvSpriteBundle? attributeRewardsBundle;

    public WorldMap map { get; internal set; }

    /// <summary>The faction of the player's current hero.</summary>
    protected static CreatureFaction heroFaction => Player.current.currentFaction?.faction ?? CreatureFaction.Unknown;

    protected static string GetCurrentHeroPortrait() => heroFaction switch
    {
        CreatureFaction.Knights => "face_hero_knight",
        CreatureFaction.Academy => "face_mage",
        CreatureFaction.Pirates => "face_hero_captain",
        CreatureFaction.Rogues => "face_thief_king",
        CreatureFaction.Undead => "face_soulreaper",
        CreatureFaction.Orcs => "face_shaman",
        CreatureFaction.Northern => "face_hero_wizard",
        CreatureFaction.Elves => "face_elf",
        CreatureFaction.Demons => "face_demon",
        CreatureFaction.Dwarf => "face_dwarf",
        _ => "face_peasant",
    };
}
