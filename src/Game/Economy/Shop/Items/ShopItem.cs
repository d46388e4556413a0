using System.Collections;

namespace Hexbanner;

/// <summary>Something that a <see cref="ShopPopup"/> sells for gold.</summary>
public abstract class ShopItem
{
    /// <summary>Remaining stock. Most items are unlimited.</summary>
    public virtual int amount => int.MaxValue;

    /// <summary>Whether the remaining stock is shown.</summary>
    public virtual bool hasAmountLabel => false;

    public virtual void DecreaseAmount(int count) { }

    public abstract void Show(ThingTile tile);

    /// <summary>Text below the icon.</summary>
    public virtual string? GetComment() => null;

    public virtual int GetCost() => 1;

    public virtual bool CanBeBought() => true;

    /// <summary>Delivers the item. The shop is locked until the returned routine has ended.</summary>
    public abstract IEnumerator? Buy();

    /// <summary>Explains the item in a tooltip; null when there is nothing to explain.</summary>
    public virtual Hint? hint => null;

    /// <summary>Opens the full explanation.</summary>
    public virtual void ShowHint() { }

    public abstract JValue GetLog();
}

/// <summary>One more creature of a kind that the player already owns.</summary>
public sealed class PlayerUnitShopItem : ShopItem
{
    public readonly PlayerUnitData data;
    public readonly CreatureMetadata creature;

    public PlayerUnitShopItem(PlayerUnitData data)
    {
        ArgumentNullException.ThrowIfNull(data);
        this.data = data;
        creature = CreatureMetadata.Find(data.name) ?? throw new ArgumentException("Creature not found", nameof(data));
    }

    public override Hint? hint => creature.hint;

    public override void ShowHint() => CommonUI.current.MakeUnitInfoPopup(creature);

    private int most => creature.GetMaxCreatures(Player.current.mainEquipPreset);

    public override void Show(ThingTile tile) => tile.Show(creature);

    public override string GetComment() =>
        CanBeBought() ? $"{data.amount}/{most}" : $"{Utilities.Paint(CommonUI.current.positiveColor, data.amount.ToString())}/{most}";

    public override int GetCost() => creature.GetCost(data.amount, 1);

    public override bool CanBeBought() => data.amount < most;

    public override IEnumerator? Buy()
    {
        Player.current.AddUnits(creature, 1, Player.CreatureSource.Shop);
        return null;
    }

    public override JValue GetLog() => new JObject
    {
        ["type"] = "unit",
        ["unit"] = new JObject { ["id"] = creature.className, ["count"] = 1 },
    };
}
