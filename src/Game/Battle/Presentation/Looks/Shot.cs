/*
 * Describes missiles and picks one for a shooter or an ability. Of goes by a trait of the figure
 * and falls back to magic, while Named goes by the name it is given and throws on an unknown one.
 * Both hand out shared instances from static tables that are built once. Those tables draw on the
 * fields above them, so the order of declaration matters.
 */
namespace Hexbanner;

/// <summary>Something that flies to its target.</summary>
/// <param name="sprite">What flies.</param>
/// <param name="effect">Shown where it lands.</param>
/// <param name="speed">Units a second.</param>
/// <param name="arc">How high it is thrown; 0 flies straight.</param>
internal sealed record Shot(
    string sprite, string effect, string startSound, string hitSound, float speed = 1000, float arc = 0)
{
    /// <summary>
    /// Static fields are initialised in the order they are written. These four must stay above
    /// byTrait, and byTrait above byName; moved below, arrow would still be null when a table
    /// copies it, and the "with" expressions would throw.
    /// </summary>
    public static readonly Shot arrow = new("arrow", "pierce", "bow_shot", "arrow_hit", 1100);
    public static readonly Shot bolt = new("bolt", "pierce", "crossbow_shot", "arrow_hit", 1300);
    public static readonly Shot bullet = new("bullet", "shot", "gun_shot", "hit_leather", 1600);
    public static readonly Shot magic = new("spell_bolt", "magic", "magic_bolt", "fx_debuff", 800);

    /// <summary>
    /// Keyed by traits of a figure, not by names of missiles. "longbow" and "bow" share one record,
    /// so a change to arrow alters both, as well as the fire, ice and poison arrows derived from it
    /// in byName.
    /// </summary>
    private static readonly Dictionary<string, Shot> byTrait = new()
    {
        ["longbow"] = arrow, ["bow"] = arrow, ["xbow"] = bolt, ["pistol"] = bullet,
        ["machine"] = new("cannonball", "explosion", "cannon_shot", "explosion", 800, 160),
        ["sling"] = new("stone", "blunt", "sling_shot", "stone_hit", 900, 70),
        ["bottle"] = new("bottle", "poison_hit", "throw", "bottle_break", 620, 150),
        ["lute"] = new("note", "magic", "fx_buff", "fx_debuff", 620),
        ["worm"] = new("thorn", "poison_hit", "throw", "bite_hit", 700, 120),
    };

    /// <summary>By what is thrown, for abilities that say so.</summary>
    private static readonly Dictionary<string, Shot> byName = new()
    {
        ["arrow"] = arrow, ["bolt"] = bolt, ["bullet"] = bullet, ["magic"] = magic,
        ["arrow_fire"] = arrow with { sprite = "arrow_fire", effect = "fire_hit" },
        ["arrow_ice"] = arrow with { sprite = "arrow_ice", effect = "ice_hit" },
        ["arrow_poison"] = arrow with { sprite = "arrow_poison", effect = "poison_arrow" },
        ["cannonball"] = byTrait["machine"], ["stone"] = byTrait["sling"], ["bottle"] = byTrait["bottle"],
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
        ["beer"] = new("bottle_beer", "splash", "throw", "bottle_break", 620, 150),
        ["dust"] = new("stone", "dust", "throw", "step_boots", 700, 60),
        ["lightning"] = new("spell_bolt", "lightning", "fx_lightning", "fx_lightning", 1600),
        ["soul"] = magic with { effect = "soul" },
    };

    /// <summary>
    /// Finding no trait is an ordinary case here: the figure then shoots the magic bolt.
    /// </summary>
    public static Shot Of(CreatureSwf? figure) => figure.FindByTrait(byTrait) ?? magic;

    /// <summary>
    /// There is no fallback as in Of, so a misspelt or wrongly cased name fails at once instead of
    /// flying as magic. "arrow_ice", for example, gives its own sprite and effect with the sounds
    /// and the speed of 1100 copied from arrow.
    /// </summary>
    public static Shot Named(string name) =>
        byName.TryGetValue(name, out var shot) ? shot : throw new ArgumentException($"Nobody knows how to throw \"{name}\".");
}
