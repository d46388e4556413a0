/*
 * Holds the starting data of each faction's hero and the battle bonus that comes with it. A row's
 * position must equal its enum number, because GetFaction uses that number as the array index; its
 * uint cast turns -1 into a huge value, so negative and too large numbers both end at row 0.
 * GetSortedFactions orders a new array by index instead, which puts Northern (position 7, index 2)
 * straight after Knights. While the table is built, Stronger and Tougher only create callbacks;
 * the effects are added later, when a callback is run with a stack.
 */
namespace Hexbanner;

public static partial class Tables
{
    /// <summary>
    /// A whole percentage, so 5 means 5 %, unlike the skin bonuses, where the same share is written
    /// 0.05. Stronger and Tougher both pass it on, so a change here shifts the attack and the hit
    /// point bonus of all ten factions together. As a constant it has its value before any static
    /// field is initialised. The table's initialiser reads no other static field either, so it
    /// doesn't depend on the order in which the fields of this partial class are set up.
    /// </summary>
    private const int FactionBonusPercent = 5;

    /// <summary>Indexed by <see cref="CreatureFaction"/>; the first row is for Unknown.</summary>
    public static readonly FactionInfo[] Factions =
    [
        default,
        new()
        {
            Id = CreatureFaction.Knights, index = 1, MinLevel = 3, diamondCost = 40, unlockKey = "",
            HeroSpriteBundle = "Units1", HeroSprite = "army_hero_knight",
            onInitializeCreatureStack = Tougher(CreatureProfession.Defender),
            heroAbility = new("Rage.Furiosity", 1, 5), startSpell = "Courage.Cannon",
            SpellSchools = [SpellSchool.Rage, SpellSchool.Courage, SpellSchool.Fire],
            spellsName =
            [
                ["Ice.Shard", "Nature.Slow", "Ice.Shield", "Ice.DestroyMagic"],
                [
                    "Rage.Furiosity", "Courage.Boost", "Courage.Brew", "Rage.Trance", "Rage.Berserk",
                    "Rage.Inspiration",
                ],
                ["Courage.Cannon", "Fire.Shield", "Darkness.DestroyArmor", "Nature.Concentration", "Courage.Bomb"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Academy, index = 7, MinLevel = 10, diamondCost = 70, unlockKey = "",
            HeroSpriteBundle = "Units1", HeroSprite = "army_mage",
            onInitializeCreatureStack = Stronger(CreatureProfession.Mage),
            heroAbility = new("Darkness.DestroyArmor", 1, 5), startSpell = "Fire.Arrow",
            SpellSchools = [SpellSchool.Fire, SpellSchool.Darkness, SpellSchool.Courage],
            spellsName =
            [
                ["Courage.Boost", "Courage.Brew", "Rage.Trance", "Rage.Berserk"],
                ["Darkness.DestroyArmor", "Fire.Arrow", "Fire.Shield", "Courage.Bomb", "Fire.Infernal", "Fire.Rain"],
                [
                    "Darkness.BlackSpot", "Mystics.Poison", "Mystics.Weakness", "Darkness.Teleport",
                    "Mystics.Distraction",
                ],
            ],
        },
        new()
        {
            Id = CreatureFaction.Pirates, index = 3, MinLevel = 3, diamondCost = 40, unlockKey = "",
            HeroSpriteBundle = "Units3", HeroSprite = "army_heropirate",
            onInitializeCreatureStack = Stronger(CreatureProfession.Warrior),
            heroAbility = new("Courage.Boost", 1, 5), startSpell = "Courage.Cannon",
            SpellSchools = [SpellSchool.Courage, SpellSchool.Darkness, SpellSchool.Rage],
            spellsName =
            [
                ["Rage.Furiosity", "Fire.Shield", "Darkness.DestroyArmor", "Courage.Bomb", "Nature.Concentration"],
                ["Courage.Boost", "Courage.Cannon", "Courage.Brew", "Rage.Trance", "Rage.Berserk", "Courage.Supply"],
                ["Darkness.BlackSpot", "Mystics.Weakness", "Darkness.Teleport"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Rogues, index = 6, MinLevel = 6, diamondCost = 50, unlockKey = "",
            HeroSpriteBundle = "Units2", HeroSprite = "army_thiefking",
            onInitializeCreatureStack = Tougher(CreatureProfession.Warrior),
            heroAbility = new("Darkness.BlackSpot", 1, 6), startSpell = "Mystics.Poison",
            SpellSchools = [SpellSchool.Mystics, SpellSchool.Nature, SpellSchool.Ice],
            spellsName =
            [
                ["Nature.Slow", "Ice.Shield", "Nature.Resurrect", "Ice.Trap"],
                [
                    "Darkness.BlackSpot", "Mystics.Poison", "Mystics.Weakness", "Darkness.Teleport",
                    "Mystics.Distraction", "Mystics.Phantom",
                ],
                ["Courage.Boost", "Courage.Brew", "Rage.Trance", "Courage.Counter"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Undead, index = 9, MinLevel = 14, diamondCost = 100, unlockKey = "",
            HeroSpriteBundle = "Units3", HeroSprite = "army_soulreaper",
            onInitializeCreatureStack = Stronger(CreatureProfession.Defender),
            heroAbility = new("Mystics.Weakness", 1, 5), startSpell = "Mystics.Poison",
            SpellSchools = [SpellSchool.Darkness, SpellSchool.Ice, SpellSchool.Mystics],
            spellsName =
            [
                ["Ice.Shard", "Nature.Slow", "Ice.Shield", "Nature.Resurrect"],
                [
                    "Mystics.Weakness", "Mystics.Poison", "Darkness.BlackSpot", "Darkness.Teleport",
                    "Mystics.Distraction", "Darkness.Parcel",
                ],
                ["Fire.Arrow", "Rage.Furiosity", "Fire.Shield", "Darkness.DestroyArmor", "Courage.Bomb"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Orcs, index = 8, MinLevel = 12, diamondCost = 80, unlockKey = "",
            HeroSpriteBundle = "Units2", HeroSprite = "army_orcshaman",
            onInitializeCreatureStack = Tougher(CreatureProfession.Archer),
            heroAbility = new("Ice.Shield", 1, 6), startSpell = "Ice.Shard",
            SpellSchools = [SpellSchool.Nature, SpellSchool.Rage, SpellSchool.Fire],
            spellsName =
            [
                ["Fire.Arrow", "Rage.Furiosity", "Fire.Shield", "Darkness.DestroyArmor", "Courage.Bomb"],
                ["Ice.Shield", "Ice.Shard", "Nature.Slow", "Nature.Resurrect", "Ice.Trap", "Nature.Sleep"],
                ["Darkness.BlackSpot", "Mystics.Poison", "Mystics.Weakness", "Darkness.Teleport"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Northern, index = 2, MinLevel = 3, diamondCost = 40, unlockKey = "",
            HeroSpriteBundle = "Units2", HeroSprite = "army_hero_wizardress",
            onInitializeCreatureStack = Tougher(CreatureProfession.Mage),
            heroAbility = new("Nature.Slow", 1, 5), startSpell = "Ice.Shard",
            SpellSchools = [SpellSchool.Ice, SpellSchool.Nature, SpellSchool.Mystics],
            spellsName =
            [
                ["Courage.Boost", "Courage.Brew", "Rage.Trance", "Courage.Counter"],
                ["Nature.Slow", "Ice.Shard", "Ice.Shield", "Nature.Resurrect", "Ice.Trap", "Ice.Immobilize"],
                [
                    "Darkness.BlackSpot", "Mystics.Poison", "Mystics.Weakness", "Mystics.Distraction",
                    "Ice.DestroyMagic",
                ],
            ],
        },
        new()
        {
            Id = CreatureFaction.Elves, index = 4, MinLevel = 14, diamondCost = 100, unlockKey = "942b677c",
            HeroSpriteBundle = "", HeroSprite = "",
            onInitializeCreatureStack = Stronger(CreatureProfession.Archer),
            heroAbility = new("Nature.Concentration", 1, 5), startSpell = "Darkness.DestroyArmor",
            SpellSchools = [SpellSchool.Ice, SpellSchool.Fire, SpellSchool.Courage],
            spellsName =
            [
                ["Ice.Shield", "Nature.Slow", "Ice.Trap", "Nature.ResurrectMass"],
                [
                    "Nature.Concentration", "Fire.Arrow", "Rage.Furiosity", "Fire.Shield", "Darkness.DestroyArmor",
                    "Fire.Infernal",
                ],
                ["Courage.Boost", "Courage.Brew", "Rage.Trance", "Rage.Berserk", "Courage.Counter"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Demons, index = 10, MinLevel = 14, diamondCost = 100, unlockKey = "06b34726",
            HeroSpriteBundle = "", HeroSprite = "",
            onInitializeCreatureStack = Stronger(CreatureProfession.Archer),
            heroAbility = new("Fire.Shield", 1, 5), startSpell = "Fire.Arrow",
            SpellSchools = [SpellSchool.Courage, SpellSchool.Fire, SpellSchool.Darkness],
            spellsName =
            [
                ["Courage.Boost", "Courage.Brew", "Rage.Trance", "Courage.Counter", "Rage.Berserk"],
                ["Fire.Shield", "Fire.Arrow", "Darkness.DestroyArmor", "Nature.Concentration", "Fire.Infernal"],
                ["Ice.Shard", "Darkness.BlackSpot", "Mystics.Weakness", "Mystics.Distraction", "Fire.Trap"],
            ],
        },
        new()
        {
            Id = CreatureFaction.Dwarf, index = 5, MinLevel = 14, diamondCost = 100, unlockKey = "47b51b7c",
            HeroSpriteBundle = "", HeroSprite = "",
            onInitializeCreatureStack = Stronger(CreatureProfession.Defender),
            heroAbility = new("Courage.Brew", 1, 5), startSpell = "Ice.Shard",
            SpellSchools = [SpellSchool.Ice, SpellSchool.Courage, SpellSchool.Darkness],
            spellsName =
            [
                ["Ice.Shield", "Ice.Shard", "Nature.Slow", "Nature.Resurrect", "Ice.Trap"],
                ["Courage.Brew", "Courage.Cannon", "Courage.Boost", "Rage.Berserk", "Fire.Golem"],
                ["Mystics.Poison", "Mystics.Distraction", "Mystics.Weakness", "Darkness.Teleport"],
            ],
        },
    ];

    /// <summary>The opposing groups of factions in the random dungeon.</summary>
    public static readonly CreatureFaction[] lightFactions =
    [
        CreatureFaction.Elves, CreatureFaction.Dwarf, CreatureFaction.Knights, CreatureFaction.Pirates,
        CreatureFaction.Northern,
    ];

    /// <summary>
    /// Together with lightFactions this splits the ten playable factions into two groups of five:
    /// each faction is in exactly one group, and Unknown is in neither. A new faction therefore
    /// needs an entry in one of the two lists as well as its row in the table, since nothing
    /// derives the groups from the rows. The order here follows neither the enum nor the display
    /// index, so a position in this list can't be used to look up a row; pass the value itself to
    /// GetFaction.
    /// </summary>
    public static readonly CreatureFaction[] darkFactions =
    [
        CreatureFaction.Demons, CreatureFaction.Undead, CreatureFaction.Orcs, CreatureFaction.Academy,
        CreatureFaction.Rogues,
    ];

    /// <summary>The row for a faction from external data: unknown numbers return the first row.</summary>
    public static ref readonly FactionInfo GetFaction(CreatureFaction faction) =>
        ref Factions[(uint)faction < (uint)Factions.Length ? (int)faction : 0];

    /// <summary>All rows in display order.</summary>
    public static FactionInfo[] GetSortedFactions() => [.. Factions.OrderBy(faction => faction.index)];

    /// <summary>A damage bonus for creatures of one profession under a hero of the faction.</summary>
    private static Action<CreatureStack> Stronger(CreatureProfession profession) => stack =>
    {
        // Tested each time the callback runs, against the profession captured when the row was
        // built. With the Academy row, a stack of mages gets an AttackFactionEffect of 5 for Mage,
        // and a stack of archers is left as it was. The creature's own faction isn't compared, so
        // mages from another faction gain the bonus too, whereas the default rule for skin effects
        // goes by faction alone. Each match creates a new effect, so no two stacks share an
        // instance.
        if (stack.creature.metadata.profession == profession)
            stack.AddEffectToList(new AttackFactionEffect(FactionBonusPercent, profession));
    };

    /// <summary>A hit point bonus for creatures of one profession under a hero of the faction.</summary>
    private static Action<CreatureStack> Tougher(CreatureProfession profession) => stack =>
    {
        // Works like the test in Stronger but adds hit points; Knights use it for defenders,
        // Rogues for warriors, Orcs for archers and Northern for mages. Each of the ten rows holds
        // one callback from either Stronger or Tougher, so a faction improves attack or hit
        // points, not both. The callback doesn't look for an effect from an earlier run: calling
        // it twice for one stack calls AddEffectToList twice. Row 0 is a default value without a
        // callback, so code that may receive the Unknown row has to check for null before invoking
        // it.
        if (stack.creature.metadata.profession == profession)
            stack.AddEffectToList(new HitPointsFactionEffect(FactionBonusPercent, profession));
    };
}
