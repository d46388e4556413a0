/*
 * Maps a creature's traits to the effect and sounds of its hits. WeaponStyle.Of passes its trait
 * table to the generic FindByTrait, which walks the figure's traits and returns the first listed
 * entry, or null. Of turns that null into the fist style, so callers get a style even for a
 * missing figure.
 */
namespace Hexbanner;

/// <summary>The effect and sounds of a weapon's hit.</summary>
/// <param name="effect">The effect shown on the target.</param>
internal sealed record WeaponStyle(string effect, string swingSound, string hitSound)
{
    /// <summary>
    /// These styles must stay above byTrait: static fields are initialized in textual order, so a
    /// table placed before them would be filled with nulls.
    /// </summary>
    private static readonly WeaponStyle sword = new("slash", "swing_light", "sword_hit");
    private static readonly WeaponStyle axe = new("slash_heavy", "swing_heavy", "axe_hit");
    private static readonly WeaponStyle hammer = new("blunt", "swing_heavy", "mace_hit");
    private static readonly WeaponStyle spear = new("pierce", "stab", "spear_hit");
    private static readonly WeaponStyle staff = new("blunt", "swing_light", "staff_hit");
    private static readonly WeaponStyle fist = new("blunt", "swing_light", "punch");
    private static readonly WeaponStyle bite = new("bite", "swing_light", "bite_hit");
    private static readonly WeaponStyle claws = new("claws", "swing_light", "claw_hit");
    private static readonly WeaponStyle horns = new("blunt", "swing_heavy", "punch");

    /// <summary>
    /// Keys are matched exactly, including case.
    /// </summary>
    private static readonly Dictionary<string, WeaponStyle> byTrait = new()
    {
        ["sword"] = sword,
        ["sabre"] = sword,
        ["dagger"] = sword,
        ["khopesh"] = sword,
        ["cleaver"] = sword,
        ["great"] = axe,
        ["greataxe"] = axe,
        ["axe"] = axe,
        ["scythe"] = axe,
        ["shovel"] = hammer,
        ["hammer"] = hammer,
        ["mace"] = hammer,
        ["club"] = hammer,
        ["ladle"] = staff,
        ["wrench"] = hammer,
        ["spear"] = spear,
        ["fork"] = spear,
        ["trident"] = spear,
        ["harpoon"] = spear,
        ["drill"] = spear,
        ["staff"] = staff,
        ["crook"] = staff,
        ["wand"] = staff,
        ["bonestaff"] = staff,
        ["lute"] = staff,
        ["whip"] = new("slash", "whip", "hit_leather"),
        ["wolf"] = bite,
        ["cerberus"] = bite,
        ["worm"] = bite,
        ["hydra"] = bite,
        ["dragon"] = bite,
        ["bonedragon"] = bite,
        ["bat"] = bite,
        ["bear"] = claws,
        ["bison"] = horns,
        ["unicorn"] = horns,
        ["ghost"] = new("death_hit", "swing_light", "hit_ghost"),
    };

    /// <summary>
    /// A null figure is allowed here, because an extension method can be called on null.
    /// </summary>
    public static WeaponStyle Of(CreatureSwf? figure) => figure.FindByTrait(byTrait) ?? fist;
}

internal static class Traits
{
    /// <summary>The entry for the figure's first trait that is listed.</summary>
    public static T? FindByTrait<T>(this CreatureSwf? figure, Dictionary<string, T> listed) where T : class
    {
        // The figure's order of traits decides, not the table's: with "wolf" before "axe" the
        // result is the bite style.
        foreach (var trait in figure?.traits ?? [])
            if (listed.TryGetValue(trait, out var found))
                return found;
        // Null can stand for "nothing listed" because T is limited to classes.
        return null;
    }
}
