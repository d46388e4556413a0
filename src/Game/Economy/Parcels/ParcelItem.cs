/*
 * Reads one good from the server's JSON, decides whether the client can give it, and gives it.
 * Player.ConsumeParcel calls CheckConsume on all goods of a parcel before it calls Consume on the
 * first, so the giving methods can rely on those checks. Consume tries OpenChests and then Give,
 * which hands the remaining types to GiveToArmy and GiveGoods; null means that nothing was given.
 * Each branch that gives something also fills the log entry and returns a result for the popups.
 */
namespace Hexbanner;

/// <summary>One good of a parcel.</summary>
public readonly partial struct ParcelItem(JValue? json)
{
    private const float SecondsPerDay = 86400;

    /// <summary>Larger amounts are treated as errors, since they would overflow the player's totals.</summary>
    private const int MaxAmount = 100_000_000;

    /// <summary>The limit for goods that are given one by one, and for days.</summary>
    private const int MaxRepetitions = 1000;

    /// <summary>
    /// The server sends the position in the enum, for example 1 for Diamonds and 2 for Gold, so new
    /// members belong at the end. The cast accepts unknown numbers too; they match no case in
    /// CheckGood or CheckChest and are refused there.
    /// </summary>
    public readonly ParcelItemType type = (ParcelItemType)json.Int("type");

    /// <summary>The id of a creature, item, material, spell, skin, chest or period, depending on the type.</summary>
    public readonly string itemId = json.String("itemId") ?? "";

    public readonly int itemLevel = json.Int("itemLevel");
    public readonly int amount = json.Int("amount");

    /// <summary>The name of the player who sent the gift.</summary>
    public readonly string? sender = json.String("senderName");

    public readonly JObject? extra = json.Object("extra");
    public readonly JObject? extraParams = json.Object("creaturePlayerParams");

    /// <summary>
    /// A missing, zero or negative amount still gives one good: 0 and -5 become 1, and 3 stays 3.
    /// Diamonds, gold and bless points test the amount itself instead, and give nothing below 1.
    /// </summary>
    private int atLeastOne => Math.Max(1, amount);

    /// <summary>Whether the client can give the good to the player.</summary>
    public bool CheckConsume() => amount <= most && CheckGood();

    /// <summary>
    /// Amulets are stored as wood amulets, so their limit is divided by what one of them is worth:
    /// if a level equals 100 wood amulets, at most 1,000,000 are accepted, and the product stays
    /// within MaxAmount.
    /// </summary>
    private int most => type switch
    {
        ParcelItemType.Chest or ParcelItemType.Scroll or ParcelItemType.Blessing or ParcelItemType.CreaturePercent => MaxRepetitions,
        ParcelItemType.ItemAmulet => MaxAmount / ItemAmulet.GetAmountWoodAmulet(itemLevel),
        _ => MaxAmount,
    };

    /// <summary>
    /// The first group is accepted without a lookup, even the types for which Consume gives
    /// nothing, because one refused good makes ConsumeParcel refuse the entire parcel. Types not
    /// named here go to CheckChest, which returns false for those it doesn't know.
    /// </summary>
    private bool CheckGood() => type switch
    {
        ParcelItemType.None or ParcelItemType.Diamonds or ParcelItemType.Gold or ParcelItemType.BlessPoints
            or ParcelItemType.ClanGift or ParcelItemType.ClanAd or ParcelItemType.Battlepass => true,
        ParcelItemType.Creature or ParcelItemType.CreaturePercent =>
            CreatureMetadata.Find(itemId)?.CheckAvailableForPlayer() == true,
        ParcelItemType.CreaturePlayer => itemId != "",
        ParcelItemType.Item or ParcelItemType.ItemAmulet => Item.Find(itemId) != null,
        ParcelItemType.ItemResources => Tables.FindItemResourceIndex(itemId) >= 0,
        ParcelItemType.Spell => Spell.Find(itemId) != null,
        ParcelItemType.Blessing => Parcel.BlessingTypes.Contains(itemId),
        ParcelItemType.Skin => SkinMetadata.Find(itemId) != null,
        ParcelItemType.SuitableItem => ComplexBundleSuitableItem.TryReadType(itemId, out _),
        _ => CheckChest(),
    };

    /// <summary>Gives the good to the player, and adds it to the parcel's log and to the results.</summary>
    /// <param name="offerId">The offer that sold the good, for goods that were chosen when the offer was shown.</param>
    public void Consume(Player player, JObject log, List<ParcelConsumedResult> results, int offerId = 0)
    {
        var entry = new JObject { ["type"] = type.ToString() };
        var given = OpenChests(player, log, entry);
        if (Give(player, offerId, log, entry) is { } good)
            given.Add(good);
        // Without a good the entry is dropped, so the log lists only what was given. This happens
        // for the type None, or for gold with an amount of 0.
        if (given.Count == 0)
            return;
        log.EnsureArray("items")!.Add(entry);
        results.AddRange(given);
    }

    /// <summary>
    /// Diamonds, gold or points without a positive amount fail their condition and reach the
    /// default case, where both methods return null.
    /// </summary>
    private ParcelConsumedResult? Give(Player player, int offerId, JObject log, JObject entry)
    {
        switch (type)
        {
            case ParcelItemType.Diamonds when amount > 0:
                player.AddDiamonds(amount, "Parcel", "");
                Count(log, entry, "diamonds");
                return new ParcelConsumedDiamonds(amount, sender);
            case ParcelItemType.Gold when amount > 0:
                player.AddGold(amount);
                Count(log, entry, "gold");
                return new ParcelConsumedGold(amount);
            case ParcelItemType.BlessPoints when amount > 0:
                // The server has counted them already.
                entry["amount"] = amount;
                return new ParcelConsumedBlessPoints(amount);
            case ParcelItemType.Blessing:
                return GiveBlessing(player, entry);
            default:
                return GiveToArmy(player, offerId, entry) ?? GiveGoods(player, offerId, entry);
        }
    }

    private ParcelConsumedResult? GiveToArmy(Player player, int offerId, JObject entry)
    {
        switch (type)
        {
            case ParcelItemType.Creature:
                return GiveCreature(player, entry, CreatureMetadata.Find(itemId), atLeastOne);
            case ParcelItemType.CreaturePercent when CreatureMetadata.Find(itemId) is { } creature:
                // The product is calculated as long, because it could exceed an int before the
                // division. The division rounds down, and the clamp guarantees one creature: 15
                // percent of 250 gives 37, and 10 percent of 5 gives 0, raised to 1.
                var part = (long)creature.GetMaxCreatures(player.mainEquipPreset) * amount / 100;
                var given = GiveCreature(player, entry, creature, (int)Math.Clamp(part, 1, int.MaxValue));
                // GiveCreature has logged the number of creatures as the amount, so the percentage
                // needs a key of its own.
                entry["amountPercent"] = amount;
                return given;
            case ParcelItemType.CreaturePlayer:
                // The creature and its number come from Pick, by the offer and the extra
                // parameters, and not from itemId and amount.
                var drawn = ComplexBundleCreaturePlayer.Pick(offerId, extraParams, out var count);
                return GiveCreature(player, entry, drawn, count);
            case ParcelItemType.Spell when Spell.Find(itemId) is { } spell:
                GiveSpell(player, entry);
                return new ParcelConsumedSpell(spell, atLeastOne);
            case ParcelItemType.Skin when SkinMetadata.Find(itemId) is { } skin:
                player.AddFaction(skin.faction, true);
                player.AddSkin(skin);
                Name(entry, atLeastOne, withLevel: true);
                return new ParcelConsumedSkin(skin);
            default:
                return null;
        }
    }

    private ParcelConsumedResult? GiveGoods(Player player, int offerId, JObject entry)
    {
        switch (type)
        {
            case ParcelItemType.Item when Item.Find(itemId) is { } item:
                return GiveItem(player, entry, item);
            case ParcelItemType.SuitableItem when FindSuitableItem(offerId) is { } suitable:
                return GiveItem(player, entry, suitable);
            case ParcelItemType.ItemAmulet when Item.Find(itemId) is ItemAmulet amulet:
                // The inventory receives the equivalent in wood amulets: two amulets worth 9 each
                // add 18. The log and the result keep the 2 and the level.
                player.AddItem(amulet, atLeastOne * ItemAmulet.GetAmountWoodAmulet(itemLevel), ItemSource.BuyParcel);
                Name(entry, atLeastOne, withLevel: true);
                return new ParcelConsumedItemAmulet(amulet, itemLevel, atLeastOne);
            case ParcelItemType.ItemResources:
                player.AddItemResource(itemId, atLeastOne);
                Name(entry, atLeastOne);
                return new ParcelConsumedItemResources(itemId, atLeastOne);
            default:
                return null;
        }
    }

    /// <summary>
    /// Logs the class name of the item instead of itemId, because for a SuitableItem itemId names a
    /// kind and not the item that was chosen.
    /// </summary>
    private ParcelConsumedItem GiveItem(Player player, JObject entry, Item item)
    {
        player.AddItem(item, atLeastOne, ItemSource.BuyParcel);
        entry["id"] = item.className;
        entry["amount"] = atLeastOne;
        return new(item, atLeastOne);
    }

    /// <summary>
    /// The result of TryReadType can be ignored, since CheckGood has already read the same id
    /// successfully. Null when no recipe is found, and then nothing is given.
    /// </summary>
    private Item? FindSuitableItem(int offerId)
    {
        ComplexBundleSuitableItem.TryReadType(itemId, out var kind);
        ComplexBundleSuitableItem.GetSuitableItem(
            out var recipe, out _, kind, itemLevel, offerId, 0, extra.Bool("commonOnly"), extra.Bool("shuffle"));
        return recipe?.item;
    }

    /// <summary>
    /// The entry holds this good's amount, while the parcel's log adds up all goods of the
    /// currency: diamonds of 100 and 50 leave a total of 150.
    /// </summary>
    private void Count(JObject log, JObject entry, string total)
    {
        entry["amount"] = amount;
        log[total] = log.Int(total) + amount;
    }

    private void Name(JObject entry, int count, bool withLevel = false)
    {
        entry["id"] = itemId;
        if (withLevel)
            entry["level"] = itemLevel;
        entry["amount"] = count;
    }

    /// <summary>
    /// Static, because the creature and count may differ from the good's own fields, as with
    /// CreaturePercent and CreaturePlayer. A null creature changes neither the player nor the log.
    /// </summary>
    private static ParcelConsumedCreature? GiveCreature(Player player, JObject entry, CreatureMetadata? creature, int count)
    {
        if (creature == null)
            return null;
        player.AddFaction(creature.faction, false);
        player.AddUnits(creature, count, Player.CreatureSource.Offer);
        entry["id"] = creature.className;
        entry["amount"] = count;
        return new(creature, count);
    }

    private void GiveSpell(Player player, JObject entry)
    {
        // A spell that the player has grows by the amount; only a spell that he lacks gets a new
        // record.
        if (player.GetAvailableSpellNew(itemId) is { } owned)
            owned.UpdateSlice(atLeastOne, SpellSource.Parcel);
        else
            player.AddSpellNew(itemId, atLeastOne, SpellSource.Parcel);
        Name(entry, atLeastOne);
    }

    private ParcelConsumedBlessing GiveBlessing(Player player, JObject entry)
    {
        // Converts periods to days: 2 weeks are 14 days or 1,209,600 seconds, and a month counts
        // as 30 days.
        var days = atLeastOne * itemId switch { "week" => 7, "month" => 30, _ => 1 };
        player.blessing.AddTime(days * SecondsPerDay);
        // The log keeps the amount as the server sent it, in periods, and the time in seconds,
        // whereas the returned result carries days.
        Name(entry, amount, withLevel: true);
        entry["time"] = days * SecondsPerDay;
        return new(itemId, days);
    }
}
