/*
 * Lets recipes treat an item of the player and a resource from the tables alike: both report an
 * amount, add, spend, log and supply an icon through the same abstract members. Neither subclass
 * holds an amount; each call reads or changes the stock of Player.current at that moment.
 * ConfigureSprite draws whatever the subclass returns from GetIcon, and both Log overrides end in
 * Append with their own list name. Item ingredients can be constructed freely, while resource
 * ingredients come only from Get.
 */
using System.Collections;

namespace Hexbanner;

public enum CraftingResourceType { Unknown, ItemResource, Item }

/// <summary>An ingredient of recipes.</summary>
public abstract class CraftingResource
{
    public abstract CraftingResourceType type { get; }
    public abstract string id { get; }
    public abstract string title { get; }
    public abstract Hint hint { get; }
    public abstract bool notForPurchase { get; }
    /// <summary>
    /// Needed beside OnTap because a null routine doesn't tell whether a tap did anything: both
    /// subclasses open a popup and still return null. A subclass that reacts to taps must override
    /// the two together.
    /// </summary>
    public virtual bool hasTapHandler => false;
    public abstract int GetAvailableAmount();
    public abstract void GetIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale);

    /// <summary>Shows where the ingredient can be found.</summary>
    public virtual IEnumerator? OnTap() => null;

    public abstract void Add(int amount);
    public abstract bool Spend(int amount);

    /// <summary>Adds the amount to an action log entry; negative when it was spent.</summary>
    public abstract void Log(JObject log, int amount);

    public void ConfigureSprite(QvSprite sprite)
    {
        GetIcon(out var bundle, out var name, out var scale);
        CraftingRecipe.Show(sprite, bundle, name, scale);
    }

    /// <summary>
    /// Adds a new entry on each call and merges nothing: spending 3 and later 2 of one id leaves
    /// the amounts -3 and -2 in the list, not -5.
    /// </summary>
    protected static void Append(JObject log, string list, string id, int amount) =>
        log.EnsureArray(list)!.Add(new JObject { ["id"] = id, ["amount"] = amount });
}

/// <summary>An item of the player as an ingredient.</summary>
public sealed class CraftingResourceItem(Item item) : CraftingResource
{
    private const float IconScale = 0.65f;

    public Item item { get; } = item;

    public override CraftingResourceType type => CraftingResourceType.Item;
    public override string id => item.name;
    public override string title => item.GetTitle(null, -1);
    public override Hint hint => item.GetHint(null);
    public override bool notForPurchase => false;
    public override bool hasTapHandler => true;
    /// <summary>
    /// No entry for the item counts as an amount of 0.
    /// </summary>
    public override int GetAvailableAmount() => Player.current.GetItem(item)?.amount ?? 0;

    public override void GetIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale) =>
        (bundle, sprite, scale) = (item.iconBundle, item.GetIconSprite(Player.current.GetItem(item), -1), IconScale);

    public override IEnumerator? OnTap()
    {
        AlertPopup.Create(Localization.GetMessageFormat("CraftingResource.CreateItem", title));
        return null;
    }

    public override void Add(int amount) => Player.current.AddItem(item, amount, ItemSource.Craft);
    public override bool Spend(int amount) => Player.current.SpendItem(item, amount);
    /// <summary>
    /// The entry carries className, not the name that id returns.
    /// </summary>
    public override void Log(JObject log, int amount) => Append(log, "items", item.className, amount);
}

/// <summary>
/// A resource or grindstone as an ingredient. There is one instance for each, so that cost lists can compare references.
/// </summary>
public sealed class CraftingResourceItemResource : CraftingResource
{
    /// <summary>
    /// One slot for each row of Tables.ItemResources, at the same index, filled when Get is first
    /// asked for that row.
    /// </summary>
    private static readonly CraftingResourceItemResource?[] known = new CraftingResourceItemResource?[Tables.ItemResources.Length];

    public int index { get; }

    private CraftingResourceItemResource(int index) => this.index = index;

    /// <summary>
    /// Returns a reference into the table, so the instance needs to keep only its index.
    /// </summary>
    private ref readonly Tables.ItemResourceInfo row => ref Tables.ItemResources[index];

    /// <summary>The resource with this id, or null.</summary>
    public static CraftingResourceItemResource? Get(string? id)
    {
        var index = Tables.FindItemResourceIndex(id);
        // An unknown id gives a negative index, which has to be caught before the array is
        // accessed. Otherwise the stored instance is returned, or a new one is stored and returned
        // in a single step.
        return index < 0 ? null : known[index] ??= new CraftingResourceItemResource(index);
    }

    public override CraftingResourceType type => CraftingResourceType.ItemResource;
    public override string id => row.Id;
    public override string title => row.GetTitle();
    public override Hint hint => row.GetHint();
    public override bool notForPurchase => row.NotForPurchase;
    public override bool hasTapHandler => true;
    public override int GetAvailableAmount() => Player.current.GetItemResource(index);

    public override void GetIcon(out QvSpriteBundle? bundle, out string? sprite, out float scale)
    {
        bundle = QvSpriteBundle.Load("ItemResources");
        sprite = row.Icon;
        scale = 1;
    }

    public override IEnumerator? OnTap()
    {
        ItemResourcesBuyPopup.Spawn(index);
        return null;
    }

    /// <summary>
    /// Adding and spending identify the resource by its id, whereas GetAvailableAmount uses the
    /// table index.
    /// </summary>
    public override void Add(int amount) => Player.current.AddItemResource(id, amount);
    public override bool Spend(int amount) => Player.current.SpendItemResource(id, amount);
    public override void Log(JObject log, int amount) => Append(log, "itemResources", id, amount);
}
