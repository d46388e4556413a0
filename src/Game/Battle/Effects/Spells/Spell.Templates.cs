namespace Hexbanner;

public abstract partial class Spell
{
    private const string Folder = "Spells";

    /// <summary>Only exists for old saves; players can't get it any more.</summary>
    private const string HiddenSpell = "Rage.FuriosityOld";

    private static Spell[]? _palette;

    public static Spell? Find(string? name) =>
        string.IsNullOrEmpty(name) ? null : Resources.Load<Spell>($"{Folder}/{name}");

    /// <summary>All spells, sorted by school, tier and name. Random choices depend on this order.</summary>
    public static Spell[] EnsurePalette()
    {
        if (_palette is not null)
            return _palette;
        World.onReset += () => _palette = null;
        return _palette =
        [
            .. Resources.LoadAll<Spell>(Folder).OrderBy(spell => spell.school).ThenBy(spell => spell.tier)
                .ThenBy(spell => spell.name, StringComparer.Ordinal),
        ];
    }

    public static List<Spell> FindFilterSort(Predicate<Spell>? filter = null, Comparison<Spell>? sort = null) =>
        Utilities.FilterSort(EnsurePalette().Where(spell => spell.name != HiddenSpell), filter, sort);

    /// <summary>The spells of a school. For other schools than the hero's main one, the most common spell is left out.</summary>
    public static ArraySegment<Spell> GetSpellsOrdered(SpellSchool school, SpellSchool mainSchool)
    {
        var all = EnsurePalette();
        var first = Array.FindIndex(all, spell => spell.school == school);
        if (first < 0)
            return [];
        var end = Array.FindLastIndex(all, spell => spell.school == school) + 1;
        return new(all, school == mainSchool ? first : ++first, end - first);
    }

    /// <summary>The side's own instance of a spell for one battle, or null when no such spell exists.</summary>
    public static Spell? Instantiate(
        string? name, IPlayerSpellData data, Transform? parent, BattlePlayerBase? player) =>
        Find(name) is { } template ? Instantiate(template, data, parent, player) : null;

    public static Spell Instantiate(Spell template, IPlayerSpellData data, Transform? parent, BattlePlayerBase? player)
    {
        var copy = Instantiate(template, parent);
        if (FindHeroAbility(player != null ? player.player : null) is { } ability && ability.id == template.className)
        {
            copy.isHeroAbility = true;
            copy.initialCooldown = ability.initialCooldown;
            copy.cooldown = ability.cooldown;
        }
        copy.Configure(data, player);
        return copy;
    }

    /// <summary>The ability that the hero has because of his faction.</summary>
    private static Tables.FactionSpecialSpellInfo? FindHeroAbility(IPlayerProvider? hero) =>
        hero is null ? null : Tables.GetFaction(hero.faction).heroAbility;
}
