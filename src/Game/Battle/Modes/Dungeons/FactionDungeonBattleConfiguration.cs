namespace Hexbanner;

/// <summary>A dungeon battle for squads of one faction, led by the player's hero of that faction.</summary>
public sealed class FactionDungeonBattleConfiguration(
    DungeonData data, FactionDungeonEvent source, List<BattleSlotConfiguration>? savedEnemy)
    : DungeonBattleConfiguration(data, source, savedEnemy)
{
    private readonly FactionDungeonData _factionDungeonData = source.factionData;
    private readonly DungeonData _data = data;

    // The battle reads the event's faction after the map scene, and the event with it, has been destroyed.
    private readonly FactionDungeonEvent _event = source;

    /// <summary>True once the battle has begun. From then on low morale no longer reduces the number of creatures.</summary>
    private bool _isStarted;

    protected override float goldFactor => _factionDungeonData.coeffBonusGold;
    protected override string logName => "faction_dungeon";

    /// <summary>The number of the squad with the most stacks of the faction.</summary>
    public override int GetPreset()
    {
        var (best, most) = (Player.current.currentPreset, 0);
        for (var preset = 0; preset < Player.DefensePreset; preset++)
            if (CountStacks(preset) is var count && count > most)
            {
                best = preset;
                most = count;
            }
        return best;
    }

    private int CountStacks(int preset) => Enumerable.Range(0, Player.SquadSize).Count(slot =>
        GetCurrentPlayerSlot(slot, out var unit, preset, -1) && unit.creature?.faction == _event.currentFaction);

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        var player = Player.current;
        if (!GetCurrentPlayerSlot(index, out slot, -1, -1) || player.GetPickedUnit(index) is not { } unit)
            return false;
        // Morale is computed by slot, so that an empty slot doesn't shift the values of those after it.
        var morale = new int[Player.SquadSize];
        CreatureMetadata.CalculateMorale(
            _event.currentFaction, player, (at, owner) => CreatureMetadata.Find(owner.GetPickedUnit(at)?.name), morale);
        outerMorale = morale[index];
        slot.count = unit.GetAmount(_isStarted ? 1 : outerMorale, player.currentEquipPreset);
        return slot.isUsable;
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        if (side is BattlePlayer { side: PlayerSide.Player } human)
            human.SetPlayerProvider(MakeHero(_event.startBattleFaction));
        _isStarted = true;
        return side;
    }

    /// <summary>The player's hero of the faction, with all spells of that faction which the player knows.</summary>
    private ChallengeHeroData MakeHero(CreatureFaction faction)
    {
        var player = Player.current;
        var known = (Tables.GetFaction(faction).spellsName ?? []).SelectMany(group => group)
            .Select(name => player.GetAvailableSpellNew(name)).OfType<IPlayerSpellData>();
        return new()
        {
            skinId = player.GetFaction(faction)?.currentSkinId ?? faction + "Common",
            indexFactions = (int)faction,
            spell = [.. known.Select(spell => new SimpleSpellData(spell.name, spell.level, spell.sliceCount))],
            dataPlayer = _data,
        };
    }
}
