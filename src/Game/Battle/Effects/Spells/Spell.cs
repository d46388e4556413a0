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

    /// <summary>Scrolls no longer bring it to a player who has its highest level.</summary>
    public bool hasLimit;

    /// <summary>How old saves counted levels.</summary>
    public SpellLevelInfo[] _levelsOld = [];

    /// <summary>For each level the slices from which the spell has it.</summary>
    public int[] levels = [];

    public QvSpriteBundle?[] preloadSpriteBundles = [];
    public string[] preloadSounds = [];

    /// <summary>The owned spell with which this copy casts.</summary>
    public IPlayerSpellData data { get; private set; }

    /// <summary>The ability that a hero has from his faction: it costs no runes, but needs rounds to return.</summary>
    public bool isHeroAbility { get; private set; }

    public int initialCooldown { get; private set; }
    public int cooldown { get; private set; }

    /// <summary>Casts in this battle.</summary>
    public int timesCasted { get; private set; }

    public int maxLevel => levels.Length - 1;
    public int maxLevelOld => _levelsOld.Length - 1;

    /// <summary>The level of a spell of which somebody has so many slices.</summary>
    public int GetLevelSpell(int countSlice)
    {
        var next = Array.FindIndex(levels, slices => countSlice < slices);
        return Math.Max(0, (next < 0 ? levels.Length : next) - 1);
    }

    /// <summary>The template's name: school, point and own name.</summary>
    public override string className => name;

    /// <summary>Where such a spell is aimed stays its caster's secret.</summary>
    public bool laysTrap => className is "Ice.Trap" or "Fire.Trap";

    /// <summary>Readies this copy for what its side owns of the spell.</summary>
    public virtual void Configure(IPlayerSpellData data, BattlePlayerBase? player)
    {
        ArgumentNullException.ThrowIfNull(data);
        this.data = data;
        SetPlayer(player);
    }

    /// <summary>Whether somebody must pick a tile.</summary>
    public abstract bool RequiresTargeting();

    public override int GetChargesLeft() => -1;
}
