using System.Text.Json.Serialization;

namespace Hexbanner;

/// <summary>The cost of a spell's level in old saves.</summary>
public struct SpellLevelInfo
{
    public int minLevel;
    public int cost;
}

/// <summary>
/// An action that a side casts through its hero. Each side casts with its own copies of the templates,
/// which are made for one battle.
/// </summary>
public abstract partial class Spell : AnimatedActionBase
{
    public SpellSchool school;

    /// <summary>1 is the commonest.</summary>
    public int tier = 1;

    /// <summary>Runes for the first cast in a battle.</summary>
    public int baseCost;

    /// <summary>Runes that every further cast costs more.</summary>
    public int overheat;

    /// <summary>How often the spell is drawn from a scroll.</summary>
    public int weight;

    /// <summary>How old saves counted levels.</summary>
    public SpellLevelInfo[] _levelsOld = [];

    /// <summary>For each level the slices from which the spell has it.</summary>
    public int[] levels = [];

    public QvSpriteBundle?[] preloadSpriteBundles = [];
    public string[] preloadSounds = [];

    /// <summary>The owned spell with which this copy casts.</summary>
    [JsonIgnore] public IPlayerSpellData data;

    /// <summary>The ability that a hero has from his faction: it costs no runes, but needs rounds to return.</summary>
    [JsonIgnore] public bool isHeroAbility;

    [JsonIgnore] public int initialCooldown;
    [JsonIgnore] public int cooldown;

    /// <summary>Casts in this battle.</summary>
    [JsonIgnore] public int timesCasted;

    public int maxLevel => levels.Length - 1;
    public int maxLevelOld => _levelsOld.Length - 1;
}
