/*
 * Describes how a projectile looks, sounds and flies, and decides which one an ability throws. Of
 * starts from the projectile named in the look, then the one for a trait of the figure, then
 * magic, and lets the look replace details of the impact. Named serves the abilities that always
 * throw a certain projectile, such as lightning. The styles are shared static records; variants
 * are made as copies using "with", so a change for one ability doesn't reach another.
 */
namespace Hexbanner;

/// <summary>A projectile.</summary>
/// <param name="sprite">The sprite of the projectile; without one it is a lightning bolt.</param>
/// <param name="effect">The effect at the point of impact.</param>
/// <param name="speed">World units per second.</param>
/// <param name="arc">The height of the trajectory; 0 is a straight line.</param>
internal sealed record ProjectileStyle(
    string sprite, string effect, string startSound, string hitSound, float speed = 1000, float arc = 0)
{
    /// <summary>The effect at the start position.</summary>
    public string flash { get; init; } = "";

    /// <summary>The effect on the tiles around the target.</summary>
    public string around { get; init; } = "";

    /// <summary>
    /// Static fields are initialized from top to bottom. These four must stay above both tables,
    /// and byTrait above byName, because the later ones read the earlier; in another order they
    /// would find null while the class is being initialized.
    /// </summary>
    public static readonly ProjectileStyle arrow = new("arrow", "pierce", "bow_shot", "arrow_hit", 1100);
    public static readonly ProjectileStyle bolt = new("bolt", "pierce", "crossbow_shot", "arrow_hit", 1300);
    public static readonly ProjectileStyle bullet = new("bullet", "shot", "gun_shot", "hit_leather", 1600) { flash = "muzzle" };
    /// <summary>
    /// Both the last resort of Of and the base of six named styles. What they don't override comes
    /// from here: "leaf" has its own sprite, effect and hit sound, but keeps the start sound
    /// "magic_bolt" and the speed 800, so a change here affects them too.
    /// </summary>
    public static readonly ProjectileStyle magic = new("spell_bolt", "magic", "magic_bolt", "fx_debuff", 800);

    /// <summary>
    /// Keyed by the traits of a figure, for abilities whose look names no projectile. The styles of
    /// "lute" and "worm" exist only here, so a look can't ask for them by name.
    /// </summary>
    private static readonly Dictionary<string, ProjectileStyle> byTrait = new()
    {
        ["longbow"] = arrow,
        ["bow"] = arrow,
        ["xbow"] = bolt,
        ["pistol"] = bullet,
        ["machine"] = new("cannonball", "explosion", "cannon_shot", "explosion", 800, 160) { flash = "muzzle" },
        ["sling"] = new("stone", "blunt", "sling_shot", "stone_hit", 900, 70),
        ["bottle"] = new("bottle", "poison_hit", "throw", "bottle_break", 620, 150),
        ["lute"] = new("note", "song", "fx_buff", "fx_debuff", 620),
        ["worm"] = new("thorn", "poison_hit", "throw", "bite_hit", 700, 120),
    };

    /// <summary>By the name of the projectile, for abilities that define it.</summary>
    private static readonly Dictionary<string, ProjectileStyle> byName = new()
    {
        ["arrow"] = arrow,
        ["bolt"] = bolt,
        ["bullet"] = bullet,
        ["magic"] = magic,
        ["arrow_fire"] = arrow with { sprite = "arrow_fire", effect = "fire_hit" },
        ["arrow_ice"] = arrow with { sprite = "arrow_ice", effect = "ice_hit" },
        ["arrow_poison"] = arrow with { sprite = "arrow_poison", effect = "poison_arrow" },
        ["cannonball"] = byTrait["machine"],
        ["stone"] = byTrait["sling"],
        ["bottle"] = byTrait["bottle"],
        ["fireball"] = new("fireball", "fire_hit", "spell_fire_arrow", "hit_flesh", 800),
        ["meteor"] = new("meteor", "fire_rain", "spell_fire_arrow", "explosion", 900, 260),
        ["iceshard"] = new("iceshard", "ice_hit", "cast_ice", "spell_ice_shard"),
        ["snowball"] = new("snowball", "ice_hit", "throw", "hit_leather", 700, 110),
        ["axe"] = new("axe", "slash_heavy", "throw", "axe_hit", 760, 60),
        ["dagger"] = new("dagger", "pierce", "throw", "spear_hit", 1000),
        ["cleaver"] = new("cleaver", "slash", "throw", "axe_hit", 760, 60),
        ["ladle"] = new("ladle", "blunt", "throw", "staff_hit", 700, 90),
        ["spear"] = new("spear", "pierce", "throw", "spear_hit", 900, 40),
        ["net"] = new("net", "dust", "throw", "hit_leather", 700, 90),
        ["thorn"] = new("thorn", "nature_hit", "cast_nature", "spear_hit", 900),
        ["beer"] = new("bottle_beer", "brew", "throw", "bottle_break", 620, 150),
        ["sand"] = new("sand_bag", "sand", "throw", "step_boots", 700, 60),
        ["lightning"] = new("", "lightning_chain", "fx_lightning", "fx_burn"),
        ["soul"] = magic with { sprite = "soul_bolt", effect = "soul" },
        ["light"] = magic with { sprite = "light_bolt", effect = "light_hit" },
        ["leaf"] = magic with { sprite = "leaf_bolt", effect = "nature_hit", hitSound = "hit_wood" },
        ["fairy"] = magic with { sprite = "fairy_bolt", effect = "light_hit" },
        ["water"] = magic with { sprite = "water_bolt", effect = "water_hit", hitSound = "step_wet" },
        ["dark"] = magic with { sprite = "dark_bolt", effect = "death_hit", hitSound = "hit_ghost" },
        ["arrow_gold"] = arrow with { sprite = "arrow_gold", effect = "light_hit", speed = 1500 },
        ["flame_arrow"] = arrow with { sprite = "flame_arrow", effect = "fire_hit", hitSound = "fx_burn" },
        ["potato"] = new("potato", "mash", "throw", "punch", 760, 90),
        ["chicken"] = new("chicken", "dust", "throw", "step_wet", 520, 130),
        ["card"] = new("card", "slash", "throw", "whip", 900),
        ["clod"] = new("clod", "earth_hit", "throw", "stone_hit", 720, 90),
        ["boulder"] = new("boulder", "earth_quake", "throw", "land", 600, 170),
        ["bomb"] = new("bomb", "explosion", "fuse", "explosion", 700, 160),
        ["mine"] = new("mine", "dust", "throw", "hit_machine", 600, 120),
    };

    /// <summary>The projectile defined by the data, otherwise the default one for the weapon.</summary>
    public static ProjectileStyle Of(ActionLook look, CreatureSwf? figure = null)
    {
        // A name in the look is binding: if it is unknown, Named throws instead of falling back to
        // the weapon. Callers that leave out the figure have already checked that look.shot isn't
        // empty.
        var shot = look.shot != "" ? Named(look.shot) : figure.FindByTrait(byTrait) ?? magic;
        // Sprite, start sound, flash, speed and arc stay as they are. With the shot "axe" and the
        // effect "blood", the axe still flies at 760 with an arc of 60 and sounds like "axe_hit",
        // but leaves blood. The tiles around the target always come from the look.
        return shot with
        {
            effect = look.effect.IfEmpty(shot.effect),
            hitSound = look.sound.IfEmpty(shot.hitSound),
            around = look.around,
        };
    }

    /// <summary>
    /// Names are case-sensitive. An unknown one fails while the visuals are being built, not when
    /// the projectile is thrown.
    /// </summary>
    public static ProjectileStyle Named(string name) =>
        byName.TryGetValue(name, out var shot) ? shot : throw new ArgumentException($"Nobody knows how to throw \"{name}\".");
}
