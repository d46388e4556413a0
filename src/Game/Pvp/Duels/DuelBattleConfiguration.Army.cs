namespace Hexbanner;

// Adapts a recorded army: creatures that no player can own are replaced, and armies with too many stars are weakened.
public sealed partial class DuelBattleConfiguration
{
    private void ConfigureArmy()
    {
        if (_enemy.army is not { Length: > 0 } army)
            return;
        var leadership = new int[Enum.GetValues<CreatureProfession>().Length];
        CalcLeadership(leadership);
        UnknownFactions(leadership);
        for (var stars = CountStars(); stars > Player.MaxSquadLevel;)
        {
            var strongest = GetCreatureWithMaxLevel()!;
            var weaker = CreatureMetadata.FindFilterSortAvailable(creature => creature.level < strongest.level);
            // Nothing weaker is left: then the army stays as strong as it is.
            if (FindReplacement([.. weaker.OrderByDescending(creature => creature.level)], strongest) is not { } replacement)
                break;
            Replace(strongest, replacement, ref stars, leadership);
        }
    }

    /// <summary>
    /// Fills in the leadership of each profession's last stack, since a replacement takes the place of a single one. Professions that the
    /// army lacks get the smallest value.
    /// </summary>
    private void CalcLeadership(int[] leadership)
    {
        foreach (var unit in _enemy.army!)
            if (CreatureMetadata.Find(unit.type) is { } creature)
                leadership[(int)creature.profession] = creature.leadership * unit.count;
        var least = leadership.Where(amount => amount != 0).DefaultIfEmpty().Min();
        for (var i = 0; i < leadership.Length; i++)
            if (leadership[i] == 0)
                leadership[i] = least;
    }

    /// <summary>Replaces creatures that no player can own by others of the same level.</summary>
    private void UnknownFactions(int[] leadership)
    {
        var army = _enemy.army!;
        for (var i = 0; i < army.Length; i++)
        {
            if (CreatureMetadata.Find(army[i].type) is not { } unknown || unknown.CheckAvailableForPlayer())
                continue;
            var candidates = CreatureMetadata.FindFilterSortAvailable(creature => creature.level == unknown.level);
            army[i] = candidates.Find(creature => !HasInArmy(creature)) is { } found ? MakeUnit(found, leadership) : default;
        }
    }

    private int CountStars() => _enemy.army!.Sum(unit => CreatureMetadata.Find(unit.type)?.level ?? 0);

    private CreatureMetadata? GetCreatureWithMaxLevel() =>
        _enemy.army!.Select(unit => CreatureMetadata.Find(unit.type)).OfType<CreatureMetadata>().MaxBy(creature => creature.level);

    /// <summary>The first candidate that is a shooter or a fighter like the template, preferably of its faction.</summary>
    private CreatureMetadata? FindReplacement(List<CreatureMetadata> candidates, CreatureMetadata template)
    {
        var free = candidates.FindAll(creature => creature.creature.isShooter == template.creature.isShooter && !HasInArmy(creature));
        return free.Find(creature => creature.faction == template.faction) ?? free.FirstOrDefault();
    }

    private void Replace(CreatureMetadata old, CreatureMetadata replacement, ref int stars, int[] leadership)
    {
        stars += replacement.level - old.level;
        _enemy.army![Array.FindIndex(_enemy.army, unit => unit.type == old.className)] = MakeUnit(replacement, leadership);
    }

    private static DuelsEnemyUnit MakeUnit(CreatureMetadata creature, int[] leadership) => new()
    {
        type = creature.className,
        count = creature.leadership > 0 ? leadership[(int)creature.profession] / creature.leadership : 0,
    };

    private bool HasInArmy(CreatureMetadata creature) => Array.Exists(_enemy.army!, unit => unit.type == creature.className);
}
