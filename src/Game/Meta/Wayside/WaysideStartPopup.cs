/*
 * Shows the player which army bars the road and lets him inspect both sides before he fights.
 * Create spawns the popup and gives it a battle built for the current player; the overrides then
 * adapt the inherited battle popup to the state in WaysideRoad, whose land, rank and streak choose
 * the texts, the sprites and the enemy's figure. Both panels pass through Explain, which makes
 * their units open an info popup.
 */
namespace Hexbanner;

/// <summary>Tells who bars the road. Where the shop would open, a creature shows what it can do.</summary>
public sealed partial class WaysideStartPopup : BattleStartPopup
{
    public QvTextMesh title;
    public QvTextMesh story;

    private int squads;

    public static WaysideStartPopup Create()
    {
        var popup = Spawn(Prototype<WaysideStartPopup>());
        popup.battleConfig = WaysideBattleConfiguration.ForPlayer(Player.current);
        return popup;
    }

    protected override void OnConfigure()
    {
        // Counted before the base configures anything, because the hint and the preset arrow both
        // read it.
        squads = Followers.FormSquads(Player.current).Count;
        base.OnConfigure();
    }

    /// <summary>
    /// One hint is shown, the most pressing first: a unit with morale below zero outranks spare
    /// squads. With three squads and one unit at -1, the player reads the morale hint.
    /// </summary>
    protected override void ConfigureRefillText() => refillText.text = Localization.GetMessage(
        Enumerable.Range(0, Player.SquadSize).Any(IsGrumbling) ? "Wayside.HintMorale"
        : squads > 1 ? "Wayside.HintSquads"
        : "Wayside.Hint");

    /// <summary>
    /// An empty slot yields null and so doesn't count, whatever its morale value.
    /// </summary>
    private static bool IsGrumbling(int slot) => Player.current.GetPickedUnit(slot, out var morale) is not null && morale < 0;

    protected override void ConfigureRewardLabel()
    {
        var people = Tables.GetFaction(WaysideRoad.land.people);
        title.text = Localization.GetMessage($"Wayside.{people.Id}.Land");
        rewardLabel!.text = Localization.GetMessageFormat($"Wayside.{WaysideRoad.rank}", people.GetTitleNominative());
        // A negative streak replaces the story of this people and rank with a common text.
        story.text = Localization.GetMessage(WaysideRoad.streak < 0 ? "Wayside.Again" : $"Wayside.{people.Id}.{WaysideRoad.rank}");
        lootDesign.ChangeBundle(QvSpriteBundle.Load($"WorldMapUI-{people.Id}"), "hero");
    }

    /// <summary>
    /// Lists the keys that ConfigureRewardLabel composes at run time and that therefore appear
    /// nowhere as whole literals: one for each rank, and for each land its ranks plus "Land".
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
    [
        .. Enum.GetNames<WaysideRank>().Select(rank => $"Wayside.{rank}"),
        .. WaysideRoad.lands.SelectMany(land =>
            Enum.GetNames<WaysideRank>().Append("Land").Select(key => $"Wayside.{land.people}.{key}")),
    ];

    protected override void ConfigurePlayerPanel()
    {
        base.ConfigurePlayerPanel();
        _playerPanel!.equipPresetButton!.gameObject.SetActive(false);
        // Applies the arrow, the unit taps and the hint to the preset that is selected at the
        // start, as after a later change.
        OnChangePreset();
    }

    protected override void ConfigureEnemyPanel()
    {
        base.ConfigureEnemyPanel();
        _enemyPanel!.enemySprite!.Play(WaysideRoad.rank switch
        {
            WaysideRank.Scouts => "raid_easy",
            WaysideRank.Band => "raid_normal",
            _ => "raid_hard",
        });
        Explain(_enemyPanel, battleConfig.GetEnemySlot);
    }

    protected override void OnChangePreset()
    {
        // Presets count from 0, so with three squads the arrow works at 0 and 1 and stops at 2.
        _playerPanel!.rightButton!.IsEnabled = Player.current.currentPreset < squads - 1;
        Explain(_playerPanel, battleConfig.GetPlayerSlot);
        ConfigureRefillText();
    }

    private static void Explain(BattleStartPanel panel, BattleStartPanelSlotDelegate army) => panel.UpdateSlots(unit =>
    {
        // A slot for which the delegate returns false takes no input. The tap handler depends on
        // this, as it uses the slot's creature without a null check.
        unit.button.ShouldReceiveInput = army(unit.index, out var slot, out _);
        unit.button.Tap = _ =>
        {
            CommonUI.current.MakeUnitInfoPopup(slot.creature!);
            // No need to introduce it again on the field.
            if (!Player.current.seenUnits.Contains(slot.creature!.className))
                Player.current.seenUnits.Add(slot.creature.className);
        };
    });
}
