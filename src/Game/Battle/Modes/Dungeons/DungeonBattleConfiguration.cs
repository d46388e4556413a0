namespace Hexbanner;

/// <summary>
/// A dungeon battle against a randomly generated army. After the first victory the player can skip the battle for diamonds
/// (instant auto-battle).
/// </summary>
public partial class DungeonBattleConfiguration : BattleConfiguration
{
    private const int DiamondWorth = 40;

    private Formation? _formation;

    public readonly ItemResourcesConfiguration? loot;

    /// <summary>Whether the player has won this dungeon before.</summary>
    public readonly bool cleared;

    /// <summary>The price of the instant auto-battle in diamonds.</summary>
    public readonly int autoBattleCost;

    protected readonly int _preset;
    protected readonly bool _useCommonPreset;
    protected readonly string _campaign;
    protected readonly string _battle;
    protected readonly DungeonData _dungeonData;

    /// <summary>The enemy's army, ranged stacks first.</summary>
    protected List<BattleSlotConfiguration> _slotsEnemy;

    /// <param name="source">The map event that starts the battle, or null.</param>
    /// <param name="savedEnemy">The army that was generated at an earlier visit, or null.</param>
    public DungeonBattleConfiguration(DungeonData data, DungeonEvent? source, List<BattleSlotConfiguration>? savedEnemy)
    {
        var hasSource = source != null;
        scene = hasSource && !string.IsNullOrWhiteSpace(source!.arena) ? source.arena : $"battle.{data.campaignId}.{data.dungeonId}";
        _preset = data.preset;
        _campaign = data.campaignId;
        _battle = data.dungeonId;
        _dungeonData = data;
        loot = data.loot;
        if (savedEnemy is { Count: > 0 })
            _slotsEnemy = [.. savedEnemy];
        else
        {
            CreateDungeonArmy(data, true, out _slotsEnemy);
            if (hasSource)
                source!.SaveEnemyArmy(_slotsEnemy);
        }
        var leadership = _slotsEnemy.Where(slot => slot.isUsable).Sum(slot => slot.creature!.leadership * slot.count);
        autoBattleCost = (int)MathF.Ceiling(GetAutoBattleGold(leadership) / DiamondWorth);
        if (!hasSource)
            return;
        _useCommonPreset = source!.useCommonPreset;
        cleared = source.config.Bool("cleared");
        nodeName = source.node.name;
        eventName = source.name;
    }

    public Formation formation => _formation ??= MakeFormation(_slotsEnemy);

    public override string? category => "PvE";
    public override bool isAutoBattleAllowed => allowsAutoBattleLater && cleared;
    public override bool allowsAutoBattleLater => true;
    public override bool isAiBattleAllowed => true;
    public override int GetPreset() => _useCommonPreset ? Player.current.commonPreset : _preset;

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetPlaced(_slotsEnemy, formation, index, out slot);
    }

    /// <summary>Returns the stack of an army at a slot of the field.</summary>
    protected static bool GetPlaced(
        List<BattleSlotConfiguration> army, Formation places, int index, out BattleSlotConfiguration slot)
    {
        var entry = places[index];
        slot = entry >= 0 && entry < army.Count && army[entry].isUsable ? army[entry] : default;
        return slot.isUsable;
    }

    public override void GetPossibleItemResources(List<string> target) => loot?.AddIds(target);

    /// <summary>The enemy stacks on the field, for the action log.</summary>
    public JArray GetEnemyArmyLog()
    {
        var army = new JArray();
        for (var i = 0; i < EnemySlots; i++)
            if (GetEnemySlot(i, out var slot, out _))
                army.Add(Describe(slot));
        return army;
    }

    protected static JObject Describe(BattleSlotConfiguration slot) =>
        new() { ["id"] = slot.creature!.className, ["count"] = slot.count };
}
