namespace Hexbanner;

/// <summary>One army slot in the popup before a battle.</summary>
public class BattleStartUnit : Component
{
    private const float EmptyOpacity = 0.25f;

    public QvOpacityController opacityController;
    public QvSprite icon;
    public QvSpriteButton button;
    public int index;

    public CreatureMetadata? creature { get; private set; }
    public bool isEmpty => creature == null;

    protected int count { get; private set; }

    /// <summary>Called when the slot was tapped.</summary>
    public Action<BattleStartUnit>? selected { get; set; }

    /// <summary>Names, counts and describes the creatures; null for an empty slot.</summary>
    public virtual Hint? Explain() => creature is not { } shown ? null
        : count > 1 ? shown.hint with { title = $"{shown.title} × {Tables.FormatAmount(count)}" }
        : shown.hint;

    /// <param name="morale">The morale of the stack in this battle, or <see cref="BattleConfiguration.OwnMorale"/>.</param>
    public virtual void Set(CreatureMetadata? creature, int count, bool clickable, int morale)
    {
        button.ShouldReceiveInput = clickable;
        button.Tap = clickable ? _ => selected?.Invoke(this) : null;
        (this.creature, this.count) = (creature, count);
        opacityController.opacity = isEmpty ? EmptyOpacity : 1;
        if (creature != null)
            icon.ChangeBundle(creature.iconSpriteBundle, creature.iconSprite);
        else
            icon.Play(null);
    }
}

/// <summary>A slot of the player's own army, with the current and the maximum number of creatures.</summary>
public class BattleStartUnitPlayer : BattleStartUnit
{
    private const string Full = "#55d400";
    private const string NotFull = "#ff9955";

    public QvTextMesh countLabel;
    public QvSprite shadeSprite;

    /// <summary>An empty slot, while the player has creatures that aren't in the squad.</summary>
    public bool canBeFilled => isEmpty && Player.current.FindWaitingUnits().Count > 0;

    public override void Set(CreatureMetadata? creature, int count, bool clickable, int morale)
    {
        base.Set(creature, count, clickable, morale);
        countLabel.text = creature != null ? DescribeCount(creature, count, morale) : "";
        shadeSprite.opacity = creature != null ? 1 : 0;
    }

    public override Hint? Explain() => creature is { } shown
        ? new Hint(shown.title, Localization.GetMessageFormat("BattleStartPopup.OwnStack", MostOf(shown))).With(FindWayToFill(shown))
        : new Hint(Localization.GetMessage("BattleStartPopup.FreePlace"), Localization.GetMessage(
            button.ShouldReceiveInput && canBeFilled ? "BattleStartPopup.FreePlaceOwn" : "BattleStartPopup.FreePlaceText"));

    private static int MostOf(CreatureMetadata creature) => creature.GetMaxCreatures(Player.current.currentEquipPreset);

    private string? FindWayToFill(CreatureMetadata creature) => count >= MostOf(creature) ? null
        : Player.current.level < BattleStartPopup.LevelOfShop
            ? Localization.GetMessageFormat("BattleStartPopup.FillLater", BattleStartPopup.LevelOfShop)
        : button.ShouldReceiveInput ? Localization.GetMessage("BattleStartPopup.FillNow")
        : null;

    private string DescribeCount(CreatureMetadata creature, int count, int morale)
    {
        var player = Player.current;
        var unit = player.GetPickedUnit(index, out var own, player.currentPreset);
        if (morale == BattleConfiguration.OwnMorale)
            morale = own;
        if (unit is null || unit.name != creature.className
            || CreatureMetadata.MoraleAmountPenalty[morale + CreatureMetadata.MoraleMax] >= 0)
            return creature.GetAmountLabel(count, Full, NotFull, false);
        // Low morale reduces the number of creatures in the battle.
        var most = CreatureMetadata.ApplyMoralePenalty(MostOf(creature), morale);
        var low = "#" + CommonUI.current.negativeLightColor.ToHex();
        return $"<color={(count < most ? NotFull : low)}>{count}</color><color={low}>/{most}</color>";
    }
}
