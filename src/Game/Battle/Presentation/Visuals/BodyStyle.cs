/*
 * Gives each creature figure its sounds, its walking speed and whether it counts as lifeless. Of
 * looks the figure up in byTrait, a table from trait names to styles, and falls back to cloth when
 * nothing matches. Several traits share one style object, so a change to a named style reaches all
 * traits that refer to it.
 */
namespace Hexbanner;

/// <summary>The sounds of a creature when it is hit, dies or walks, and its walking speed.</summary>
/// <param name="pace">World units per second.</param>
internal sealed record BodyStyle(string hitSound, string deathSound, string stepSound, float pace = 300)
{
    /// <summary>Hits don't push it back, and no spirit rises when it breaks.</summary>
    public bool isLifeless { get; init; }

    /// <summary>
    /// Also the fallback in Of, so a change here reaches figures without a listed trait, and the
    /// two lady styles, which copy all but the death sound.
    /// </summary>
    private static readonly BodyStyle cloth = new("hit_flesh", "death_human", "step_boots");
    private static readonly BodyStyle armour = new("hit_metal", "death_knight", "step_armor");
    private static readonly BodyStyle goblin = new("hit_flesh", "death_goblin", "step_paws");
    private static readonly BodyStyle brute = new("hit_flesh", "death_brute", "step_heavy", 260);
    private static readonly BodyStyle stone = new("hit_stone", "death_stone", "step_stone", 250);
    private static readonly BodyStyle demon = new("hit_scale", "death_demon", "step_hooves");
    private static readonly BodyStyle dragon = new("hit_scale", "death_dragon", "fly_dragon", 320);
    private static readonly BodyStyle horse = new("hit_leather", "death_horse", "step_hooves", 430);
    /// <summary>
    /// Without a pace of its own it gets the default, so a bonedragon walks at 300 and not at the
    /// 320 of dragon.
    /// </summary>
    private static readonly BodyStyle bones = new("hit_bone", "death_skeleton", "step_bones");

    /// <summary>
    /// Static fields are initialised in the order of the text, so this table has to stay below the
    /// styles it uses; above them it would read null, and the with expressions would throw. A key
    /// written twice causes no error: the later entry wins. The boulder is a copy of stone, so its
    /// isLifeless doesn't reach golem or totem.
    /// </summary>
    private static readonly Dictionary<string, BodyStyle> byTrait = new()
    {
        ["wolf"] = new("hit_leather", "death_wolf", "step_paws", 410),
        ["cerberus"] = new("hit_leather", "death_wolf", "step_paws", 410),
        ["bear"] = new("hit_leather", "death_bear", "step_heavy", 340),
        ["bison"] = new("hit_leather", "death_bear", "step_hooves", 390),
        ["bat"] = new("hit_leather", "death_bat", "fly_bat", 410),
        ["unicorn"] = horse,
        ["rider"] = horse,
        ["centaur"] = horse,
        ["worm"] = dragon,
        ["hydra"] = dragon,
        ["dragon"] = dragon,
        ["bonedragon"] = bones,
        ["goblin"] = goblin,
        ["orc"] = brute,
        ["ogre"] = brute,
        ["cyclops"] = brute,
        ["yeti"] = brute,
        ["golem"] = stone,
        ["icegolem"] = stone,
        ["magma"] = new("hit_stone", "death_fire", "step_stone"),
        ["totem"] = stone,
        ["rock"] = stone,
        ["boulder"] = stone with { isLifeless = true },
        ["automaton"] = new("hit_machine", "death_machine", "step_wheels"),
        ["machine"] = new("hit_machine", "death_machine", "step_wheels"),
        ["demon"] = demon,
        ["fiend"] = demon,
        ["skull"] = bones,
        ["bones"] = bones,
        ["frog"] = new("hit_leather", "death_frog", "step_wet"),
        ["ent"] = new("hit_wood", "death_wood", "step_wood"),
        ["bark"] = new("hit_wood", "death_wood", "step_wood"),
        ["lady"] = cloth with { deathSound = "death_woman" },
        ["elflady"] = cloth with { deathSound = "death_woman" },
        ["mail"] = armour,
        ["plate"] = armour,
        ["ghost"] = new("hit_ghost", "death_ghost", "fly_hover"),
        ["brute"] = brute,
        ["giant"] = brute,
    };

    public static BodyStyle Of(CreatureSwf? figure) => figure.FindByTrait(byTrait) ?? cloth;
}
