/*
 * Lets a battle start only with a squad of the event's current faction whose hero the player has
 * bought. Check judges the squad, shows the verdict and keeps it in _correctPlayerArmy, which
 * StartBattle relies on. Check therefore has to run after each change of the squad.
 */
namespace Hexbanner;

/// <summary>The start popup of a dungeon for squads of one faction.</summary>
public sealed partial class FactionDungeonBattleStartPopup : BattleStartPopup
{
    public FactionDungeonData data { get; set; } = null!;
    public FactionDungeonEvent factionEvent { get; set; } = null!;

    /// <summary>The portrait of the faction's hero.</summary>
    public QvSprite factionIcon;

    private bool _correctPlayerArmy;

    private CreatureFaction faction => factionEvent.currentFaction;
    private string factionTitle => Tables.GetFaction(faction).GetTitleNominative();

    protected override void ConfigureKind()
    {
        // The faction's enum name completes the bundle name, so renaming an enum member would
        // break the lookup.
        factionIcon.ChangeBundle(QvSpriteBundle.Load("WorldMapUI-" + faction), factionIcon.startSprite);
        Check();
    }

    protected override void OnChangePreset() => Check();

    protected override void OnUnitsPickedChanged(Player player)
    {
        base.OnUnitsPickedChanged(player);
        Check();
    }

    protected override void ConfigureRefillText() { }

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("FactionDungeonBattleStartPopup.GoldPercent", data.coeffBonusGold);

    /// <summary>Checks that the squad isn't empty and contains only creatures of the faction.</summary>
    private void Check()
    {
        // Empty slots become null and are dropped by OfType, so gaps in the squad don't count
        // against it.
        var squad = Enumerable.Range(0, Player.SquadSize)
            .Select(index => battleConfig.GetPlayerSlot(index, out var slot, out _) ? slot.creature : null)
            .OfType<CreatureMetadata>().ToList();
        // TrueForAll is true for an empty list, hence the separate test of the count. Three
        // creatures of which one belongs to another faction fail as well.
        _correctPlayerArmy = squad.Count > 0 && squad.TrueForAll(creature => creature.faction == faction);
        ShowVerdict(_correctPlayerArmy, _correctPlayerArmy
            ? Localization.GetMessage("AdventureWorldMapScript.DungeonLimited1.2")
            : Localization.GetMessageFormat("FactionDungeonBattleStartPopup.OnlyFactionSquad", factionTitle));
    }

    protected override void StartBattle()
    {
        if (!_correctPlayerArmy)
        {
            AlertPopup.Create(Localization.GetMessage("FactionDungeonBattleStartPopup.BadSquad"));
            return;
        }
        // The pattern also matches null, so a faction that the player doesn't have is treated like
        // one that isn't bought.
        if (Player.current.GetFaction(faction) is not { isBought: true })
        {
            AlertPopup.Create(Localization.GetMessageFormat("FactionDungeonBattleStartPopup.NeedHero", factionTitle));
            return;
        }
        // Stored before the base method starts the battle, so that the event already knows the
        // faction by then.
        factionEvent.startBattleFaction = faction;
        base.StartBattle();
    }
}
