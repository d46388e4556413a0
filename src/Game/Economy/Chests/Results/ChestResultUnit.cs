namespace Hexbanner;

/// <summary>
/// Creatures of one kind. If the kind is new to the player, he gets a whole squad; if his stack is full, he gets another kind
/// instead.
/// </summary>
public class ChestResultUnit(CreatureMetadata? creature, int amount) : ChestResult
{
    /// <summary>The share of the player's leadership that the squad of a new kind takes.</summary>
    private const float FirstStack = 0.8f;

    private const int TotalWeight = 100;

    public CreatureMetadata? creature = creature;
    public int amount = amount;
    public bool isNew, isSpecial, isPrize;

    public bool isFullStack = creature != null
        && Player.current.GetAvaliableUnit(creature.className) is { } owned
        && owned.amount >= creature.GetMaxCreatures(Player.current.mainEquipPreset);

    public override bool isEmpty => creature == null;
    public override Hint? hint => creature?.hint;

    /// <summary>Replaces the reward because the player's stack is full.</summary>
    protected virtual void Replace()
    {
        creature = GetRandomCommonCreature() ?? creature;
        amount = 1;
    }

    public override void Apply()
    {
        if (isFullStack)
            Replace();
        if (creature == null)
            return;
        var player = Player.current;
        if (player.GetAvaliableUnit(creature.className) is null)
        {
            var leadership = player.GetAttributeValue(PlayerAttribute.LeadershipBase, player.mainEquipPreset);
            isNew = true;
            amount = Math.Max(1, (int)(leadership * FirstStack / Math.Max(1, creature.leadership)));
        }
        Give(player, creature);
    }

    protected void Give(Player player, CreatureMetadata unit)
    {
        player.AddUnits(unit, amount);
        if (isNew)
            player.AddUnitToSquad(unit);
    }

    /// <summary>Draws a common creature of the player's factions. Those with less leadership are more likely.</summary>
    public static CreatureMetadata? GetRandomCommonCreature()
    {
        var player = Player.current;
        var candidates = CreatureMetadata.FindFilterSortUnlocked(unit => unit.rareness == CreatureRareness.Common
            && unit.minLevel <= player.level && player.GetFaction(unit.faction) is not null);
        var drawn = Utilities.PickByWeight(candidates.Select(GetWeight), GlobalRandom.Range);
        return drawn < 0 ? candidates.LastOrDefault() : candidates[drawn];
    }

    private static int GetWeight(CreatureMetadata unit) => unit.leadership == 0 ? 0 : TotalWeight / unit.leadership;

    public override JObject GetLog() => new()
    {
        ["type"] = "unit",
        ["isNew"] = isNew,
        ["unit"] = new JObject { ["id"] = creature?.className, ["count"] = amount },
    };

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip) =>
        sprite.ChangeBundle(creature?.iconSpriteBundle, creature?.iconSprite);

    public override string GetComment() =>
        isNew || creature == null || Player.current.GetAvaliableUnit(creature.className) is null
            ? Localization.GetMessage("ChestResult.New")
            : "+" + amount;

    public override void ConfigureBottomText(QvTextMesh text)
    {
        var gold = CommonUI.current.goldColor;
        text.text = isSpecial ? Utilities.Paint(gold, Localization.GetMessage("ChestResult.Special"))
            : isPrize ? Utilities.Paint(gold, Localization.GetMessage("EventMainRewardPopup.Title0")) + "!"
            : creature == null ? "" : CreatureMetadata.GetRarenessLabel(creature.rareness);
    }
}

/// <summary>A full stack still grows by two rare creatures or by one other.</summary>
public sealed class ChestResultUnitPremium(CreatureMetadata? creature, int amount) : ChestResultUnit(creature, amount)
{
    protected override void Replace()
    {
        isFullStack = false;
        amount = creature!.rareness == CreatureRareness.Rare ? 2 : 1;
    }
}

/// <summary>A full stack still grows by one.</summary>
public sealed class ChestResultUnitPremiumSmall(CreatureMetadata? creature, int amount) : ChestResultUnit(creature, amount)
{
    protected override void Replace()
    {
        isFullStack = false;
        amount = 1;
    }
}

/// <summary>Gives exactly this number of creatures, also of new kinds and to full stacks.</summary>
public sealed class ChestResultUnitSimple : ChestResultUnit
{
    public ChestResultUnitSimple(CreatureMetadata? creature, int amount, bool isPrize) : base(creature, amount) =>
        this.isPrize = isPrize;

    public override void Apply()
    {
        if (creature == null)
            return;
        isNew = Player.current.GetAvaliableUnit(creature.className) is null;
        Give(Player.current, creature);
    }
}

public sealed class ChestResultUnitClan : ChestResultUnit
{
    public ChestResultUnitClan(CreatureMetadata? creature, int amount, bool isSpecial, bool isPrize) : base(creature, amount)
    {
        isFullStack = false;
        this.isSpecial = isSpecial;
        this.isPrize = isPrize;
    }
}
