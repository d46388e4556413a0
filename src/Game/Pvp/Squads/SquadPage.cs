namespace Hexbanner;

/// <summary>
/// One of the player's squads on a stage, with arrows to the others. What is shown becomes the current squad, with the
/// equipment that goes with it.
/// </summary>
public sealed partial class SquadPage : Component
{
    /// <summary>The preset after it is the defence squad, which isn't shown here.</summary>
    public const int LastPage = Player.DefensePreset - 1;

    private const string Enough = "#55d400", TooFew = "#ff9955";
    /// <summary>The opacity of stacks that don't take part in the battle.</summary>
    private const float IdleOpacity = 0.35f;

    public QvSpriteButton leftArrow, rightArrow;
    public QvTextMesh presetPage, equipPresetLabel;
    public QvButtonBase equipPresetButton;

    /// <summary>Indexed by slot. The first one stands in the middle.</summary>
    public ArmySelectUnit[] units;

    private readonly int[] morale = new int[Player.SquadSize];

    /// <summary>The preset on show.</summary>
    public int page { get; private set; }

    /// <summary>The faction of the hero who leads the squad, on which its morale depends. Null for the player's current hero.</summary>
    public CreatureFaction? heroFaction { get; set; }

    /// <summary>For battles in which bad morale doesn't reduce the stacks.</summary>
    public bool ignoresMorale { get; set; }

    /// <summary>Another squad is shown, or the same one has changed.</summary>
    public Action? onChanged { get; set; }

    private static Player player => Player.current;

    public IEnumerable<CreatureMetadata> creatures => units.Select(unit => unit.creature).OfType<CreatureMetadata>();
    public bool EmptyPreset => !creatures.Any();

    protected override void WhenStarted()
    {
        this.Listen(player.onUnitsPickedChanged, OnUnitsPickedChanged);
        equipPresetButton.Explain(static () => new Hint(
            Localization.GetMessage("ArmySelectPopup.Equipment"), Localization.GetMessage("ArmySelectPopup.EquipmentText")));
        foreach (var unit in units)
            unit.button.Explain(() => Explain(unit));
    }

    private Hint? Explain(ArmySelectUnit unit) => unit.creature is not { } creature ? null : new Hint(
        creature.title, Localization.GetMessageFormat("BattleStartPopup.OwnStack", creature.GetMaxCreatures(player.currentEquipPreset)))
        .With(unit.ExplainMorale(morale[Array.IndexOf(units, unit)], creatures, heroFaction ?? player.faction, player.currentEquipPreset));

    private void OnUnitsPickedChanged(Player changed)
    {
        if (changed.currentPreset <= LastPage)
            PreparePresetPage(changed.currentPreset);
    }

    public void PreparePresetPage(int preset)
    {
        page = Math.Clamp(preset, 0, LastPage);
        leftArrow.IsEnabled = page > 0;
        rightArrow.IsEnabled = page < LastPage;
        leftArrow.Tap = _ => PreparePresetPage(page - 1);
        rightArrow.Tap = _ => PreparePresetPage(page + 1);
        equipPresetButton.Tap = _ => OpenEquipment();
        presetPage.text = Localization.GetMessageFormat("ArmySelectPopup.Squad", page + 1);
        (player.currentPreset, player.currentEquipPreset) = (page, player.GetPresetEquip(page));
        equipPresetLabel.text = Localization.GetMessageFormat("SwapEquipPopup.SetTitle", player.currentEquipPreset + 1);
        ShowUnits();
        onChanged?.Invoke();
    }

    private void ShowUnits()
    {
        var squad = Enumerable.Range(0, units.Length)
            .Select(slot => CreatureMetadata.Find(player.GetPickedUnit(slot, out _, page)?.name)).ToArray();
        CreatureMetadata.CalculateMorale(heroFaction ?? player.faction, squad, static (slot, units) => units[slot], morale);
        if (ignoresMorale)
            Array.Fill(morale, 1);
        for (var slot = 0; slot < units.Length; slot++)
        {
            var unit = units[slot];
            unit.Set(squad[slot]);
            unit.SetMorale(morale[slot], player.currentEquipPreset);
            if (squad[slot] is { } creature)
                unit.countLabel.text = DescribeAmount(creature, unit.count, morale[slot]);
            if (squad[slot] != null && slot >= checkedStackCount)
                unit.opacityController.opacity = IdleOpacity;
        }
    }

    /// <summary>The size of a stack, and the size that the hero could lead. Bad morale reduces both.</summary>
    private static string DescribeAmount(CreatureMetadata creature, int count, int morale)
    {
        if (CreatureMetadata.MoraleAmountPenalty[morale + CreatureMetadata.MoraleMax] >= 0)
            return creature.GetAmountLabel(count, Enough, TooFew, false);
        var most = CreatureMetadata.ApplyMoralePenalty(creature.GetMaxCreatures(player.currentEquipPreset), morale);
        var unhappy = "#" + CommonUI.current.negativeLightColor.ToHex();
        return $"<color={(count < most ? TooFew : unhappy)}>{count}</color><color={unhappy}>/{most}</color>";
    }

    private void OpenEquipment()
    {
        if (!SwapEquipPopup.CheckAllowed())
            return;
        var popup = Popup.Spawn(Popup.Prototype<SwapEquipPopup>());
        (popup.preset, popup.presetEquip) = (page, player.GetPresetEquip(page));
        popup.onClose = () => PreparePresetPage(page);
    }
}
