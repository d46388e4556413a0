namespace Hexbanner;

/// <summary>The cost of a spell's level, for old saves.</summary>
public struct SpellLevelInfo
{
    public int minLevel;
    public int cost;
}

/// <summary>
/// An action that a side casts through its hero. Each side has its own instances of the templates, which are created for one
/// battle.
/// </summary>
public abstract partial class Spell : AnimatedActionBase
{
    public SpellSchool school;

    /// <summary>1 is the most common.</summary>
    public int tier = 1;

    /// <summary>The mana cost of the first cast in a battle.</summary>
    public int baseCost;

    /// <summary>The additional mana cost for each further cast.</summary>
    public int overheat;

    /// <summary>The weight of the spell in the random choice of a scroll.</summary>
    public int weight;

    /// <summary>Scrolls no longer contain it once the player has its highest level.</summary>
    public bool hasLimit;

    /// <summary>The levels as counted in old saves.</summary>
    public SpellLevelInfo[] _levelsOld = [];

    /// <summary>The number of slices required for each level.</summary>
    public int[] levels = [];

    public QvSpriteBundle?[] preloadSpriteBundles = [];
    public string[] preloadSounds = [];

    /// <summary>The level and progress with which this instance is cast.</summary>
    public IPlayerSpellData data { get; private set; }

    /// <summary>The ability that a hero has because of his faction: it costs no mana, but has a cooldown in rounds.</summary>
    public bool isHeroAbility { get; private set; }

    public int initialCooldown { get; private set; }
    public int cooldown { get; private set; }

    /// <summary>The number of casts in this battle.</summary>
    public int timesCasted { get; private set; }

    public int maxLevel => levels.Length - 1;
    public int maxLevelOld => _levelsOld.Length - 1;

    /// <summary>The level of the spell for a number of collected slices.</summary>
    public int GetLevelSpell(int countSlice)
    {
        var next = Array.FindIndex(levels, slices => countSlice < slices);
        return Math.Max(0, (next < 0 ? levels.Length : next) - 1);
    }

    /// <summary>The name of the template: school, dot, own name.</summary>
    public override string className => name;

    /// <summary>The target of such a spell is hidden from the opponent.</summary>
    public bool laysTrap => className is "Ice.Trap" or "Fire.Trap";

    /// <summary>Initializes this instance with the level that its side owns.</summary>
    public virtual void Configure(IPlayerSpellData data, BattlePlayerBase? player)
    {
        ArgumentNullException.ThrowIfNull(data);
        this.data = data;
        SetPlayer(player);
    }

    /// <summary>Whether the player has to choose a tile.</summary>
    public abstract bool RequiresTargeting();

    public override int GetChargesLeft() => -1;
}
