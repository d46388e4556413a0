namespace Hexbanner;

/// <summary>
/// A dungeon battle with a random squad from the player's own creatures, either all of light factions or all of dark ones.
/// </summary>
public sealed class RandomDungeonBattleConfiguration : DungeonBattleConfiguration
{
    private const int ArmySize = 5;

    /// <summary>The levels of a squad may add up to this number plus its number of stacks.</summary>
    private const int MaxStars = 10;

    private readonly RandomDungeonData _randomDungeonData;

    /// <summary>Ranged stacks first.</summary>
    private readonly List<BattleSlotConfiguration> _playerArmy = [];

    private readonly int[] _unitsMorale;
    private readonly Formation _playerFormation;

    /// <summary>A creature that the player owns, as a candidate for the squad.</summary>
    /// <param name="weight">How full the stack is, in percent of the possible size. Fuller stacks are picked more often.</param>
    public readonly record struct UnitData(CreatureMetadata meta, int weight, int amount);

    public RandomDungeonBattleConfiguration(
        DungeonData data, RandomDungeonEvent source, List<BattleSlotConfiguration>? savedEnemy)
        : base(data, source, savedEnemy)
    {
        _randomDungeonData = source.randomData;
        ConfigurePlayerArmy();
        _playerFormation = MakeFormation(_playerArmy);
        _unitsMorale = new int[_playerArmy.Count];
        CreatureMetadata.CalculateMorale(
            CreatureFaction.Unknown, _playerArmy, static (slot, army) => army[slot].creature, _unitsMorale);
        RefreshArmy();
    }

    private static int preset => Player.current.mainEquipPreset;

    private void ConfigurePlayerArmy()
    {
        var hero = Player.current.currentFaction?.faction ?? CreatureFaction.Unknown;
        var isDark = Tables.darkFactions.Contains(hero) == GlobalRandom.value <= _randomDungeonData.sideProbability;
        var candidates = FindCandidates(isDark);
        if (candidates.Count == 0)
            candidates = FindCandidates(!isDark);
        for (var attempt = 1; attempt <= _randomDungeonData.regenerationCount; attempt++)
        {
            DrawArmy([.. candidates]);
            var full = _playerArmy.Count(slot => slot.count >= slot.creature!.GetMaxCreatures(preset));
            if (full >= _playerArmy.Count * _randomDungeonData.fullnessPercent)
                break;
        }
        var ordered = _playerArmy.OrderByDescending(slot => slot.creature!.creature.isShooter).ToList();
        _playerArmy.Clear();
        _playerArmy.AddRange(ordered);
    }

    /// <summary>The player's creatures of the light or dark factions for which he has enough leadership.</summary>
    private static List<UnitData> FindCandidates(bool isDark)
    {
        var factions = isDark ? Tables.darkFactions : Tables.lightFactions;
        var units = new List<UnitData>();
        foreach (var creature in CreatureMetadata.FindFilterSortAvailable(creature => factions.Contains(creature.faction)))
            if (Player.current.GetAvaliableUnit(creature.className) is { amount: > 0 and var owned }
                && creature.GetMaxCreatures(preset) is > 0 and var most)
                units.Add(new(creature, (int)MathF.Round(owned * 100f / most), owned));
        return units;
    }

    private void DrawArmy(List<UnitData> units)
    {
        _playerArmy.Clear();
        var (stars, shooters) = (0, _randomDungeonData.amountPlayerShooter);
        AddSlots(units, true, shooters, ref stars);
        AddSlots(units, false, ArmySize - shooters, ref stars);
        // Fill the remaining slots with whatever is left.
        AddSlots(units, false, ArmySize - _playerArmy.Count, ref stars);
        AddSlots(units, true, ArmySize - _playerArmy.Count, ref stars);
    }

    private void AddSlots(List<UnitData> units, bool isShooter, int count, ref int stars)
    {
        for (; count > 0 && GetUnit(units, isShooter, ref stars) is { } slot; count--)
            _playerArmy.Add(slot);
    }

    private BattleSlotConfiguration? GetUnit(List<UnitData> units, bool isShooter, ref int stars)
    {
        Utilities.Shuffle(units);
        var most = _playerArmy.Count + MaxStars - stars;
        var eligible = units.FindAll(unit => unit.meta.creature.isShooter == isShooter && unit.meta.level <= most);
        var drawn = Utilities.PickByWeight(eligible.Select(unit => unit.weight), GlobalRandom.Range);
        if (drawn < 0)
            return null;
        var unit = eligible[drawn];
        units.Remove(unit);
        stars += unit.meta.level;
        return new() { creature = unit.meta, count = unit.amount };
    }

    /// <summary>Updates the stack sizes: the player can gain or lose creatures after the squad was picked.</summary>
    public override void RefreshArmy()
    {
        for (var i = 0; i < _playerArmy.Count; i++)
        {
            var owned = Player.current.GetAvaliableUnit(_playerArmy[i].creature!.className);
            _playerArmy[i] = _playerArmy[i] with { count = owned?.GetAmount(_unitsMorale[i], preset) ?? 0 };
        }
    }

    protected override float goldFactor => _randomDungeonData.coeffBonusGold;
    protected override string logName => "random_dungeon";

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetPlaced(_playerArmy, _playerFormation, index, out slot);
    }

    public override void BattleStart(BattleScene scene)
    {
        var log = DescribeForLog();
        log["army"] = _playerArmy.Select(slot => (JValue?)Describe(slot)).ToJArray();
        log["enemyArmy"] = GetEnemyArmyLog();
        Player.current.LogAction("battle.random_dungeon.start", log);
    }
}
