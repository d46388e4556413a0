/*
 * Tracks how many pieces of an item the player has, where they came from, its level and the
 * cooldowns of its enchants. Add and Spend change the amount together with the matching counter,
 * and FromJson and ToJson carry the entry through a save. Entries with enchants are listed in the
 * current player's _itemsTicking, which SetEnchant and RemoveEnchant keep up to date, and Step
 * counts their times down.
 */
namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>An entry of the inventory. It is kept when the amount becomes 0.</summary>
    public sealed class ItemData(Item item) : PlayerItemData(item)
    {
        /// <summary>
        /// Running totals beside the current amount and level: nothing here lowers them, so
        /// spending leaves the earned numbers as they were.
        /// </summary>
        public int _amountEarnedCraft, _amountEarnedBuyLocal, _amountEarnedBuyParcel, _amountEarnedChest;
        public int _amountSpent, _levelEarned;

        public int amountEarnedCraft => _amountEarnedCraft;
        public int amountEarnedBuyLocal => _amountEarnedBuyLocal;
        public int amountEarnedBuyParcel => _amountEarnedBuyParcel;
        public int amountEarnedChest => _amountEarnedChest;
        public int amountSpent => _amountSpent;

        /// <summary>Reads a saved entry; null if the item no longer exists.</summary>
        public static ItemData? FromJson(JValue? record)
        {
            if (Item.Find(record.String("name")) is not { } item)
                return null;
            // The level is cut to what the item allows now: a saved 7 reads as 5 if there are 5
            // upgrades. An entry without an amount counts as one piece, and a negative amount as
            // none.
            return new ItemData(item)
            {
                _level = Math.Clamp(record.Int("level"), 0, item.upgradeLevels),
                _levelEarned = record.Int("levelEarned"),
                _amount = Math.Max(0, record.Int("amount", 1)),
                _amountEarnedCraft = record.Int("amountEarnedCraft"),
                _amountEarnedBuyLocal = record.Int("amountEarnedBuyLocal"),
                _amountEarnedBuyParcel = record.Int("amountEarnedBuyParcel"),
                _amountEarnedChest = record.Int("amountEarnedChest"),
                _amountSpent = record.Int("amountSpent"),
                enchantData = ReadEnchants(record.Object("enchant")),
            };
        }

        /// <summary>
        /// An empty record gives null, not an empty array, because the rest of the class takes null
        /// to mean that there are no enchants.
        /// </summary>
        private static PlayerItemEnchantData[]? ReadEnchants(JObject? records) => records is not { Count: > 0 }
            ? null
            : [.. records.Select(record => new PlayerItemEnchantData(
                record.Key, record.Value.Long("timestamp"), record.Value.Float("timeLeft")))];

        /// <summary>
        /// FromJson reads these same keys, so a key renamed in only one of them loses its value on
        /// loading.
        /// </summary>
        public JObject ToJson()
        {
            var record = new JObject
            {
                ["name"] = name,
                ["level"] = level,
                ["levelEarned"] = _levelEarned,
                ["amount"] = amount,
                ["amountEarnedCraft"] = _amountEarnedCraft,
                ["amountEarnedBuyLocal"] = _amountEarnedBuyLocal,
                ["amountEarnedBuyParcel"] = _amountEarnedBuyParcel,
                ["amountEarnedChest"] = _amountEarnedChest,
                ["amountSpent"] = _amountSpent,
            };
            SaveEnchantData(record);
            return record;
        }

        public void SaveEnchantData(JObject dic)
        {
            if (enchantData is null)
                return;
            var records = new JObject();
            // The name is the key, so of two enchants with the same name only the later would be
            // saved.
            foreach (var enchant in enchantData)
                records[enchant.name] = new JObject { ["timestamp"] = enchant.clientTimestamp, ["timeLeft"] = enchant.timeLeft };
            dic["enchant"] = records;
        }

        /// <summary>
        /// Takes no payment; it only refuses to pass the item's last level.
        /// </summary>
        public bool Upgrade()
        {
            if (_level >= item.upgradeLevels)
                return false;
            _level++;
            _levelEarned++;
            return true;
        }

        public void Add(int amount, ItemSource source)
        {
            if (amount < 1)
                return;
            _amount = AddSafely(_amount, amount);
            // The reference selects the counter to raise, starting with crafting, which therefore
            // also takes any source without a case below. Three pieces from a chest raise _amount
            // and _amountEarnedChest by 3 each.
            ref var earned = ref _amountEarnedCraft;
            switch (source)
            {
                case ItemSource.BuyLocal: earned = ref _amountEarnedBuyLocal; break;
                case ItemSource.BuyParcel: earned = ref _amountEarnedBuyParcel; break;
                case ItemSource.Chest: earned = ref _amountEarnedChest; break;
            }
            earned = AddSafely(earned, amount);
        }

        /// <summary>
        /// Takes all or nothing: with 5 pieces, spending 3 leaves 2, and spending 3 again returns
        /// false and changes nothing. An amount of 0 succeeds.
        /// </summary>
        public bool Spend(int amount)
        {
            if (amount < 0 || _amount < amount)
                return false;
            _amount -= amount;
            _amountSpent += amount;
            return true;
        }

        public override void SetEnchant(string? slot, long timestamp, float cooldown)
        {
            base.SetEnchant(slot, timestamp, cooldown);
            // The check keeps the entry from being listed twice when a second enchant is set.
            if (enchantData is not null && !current._itemsTicking.Contains(this))
                current._itemsTicking.Add(this);
        }

        public override bool RemoveEnchant(string slot)
        {
            var isRemoved = base.RemoveEnchant(slot);
            // Other enchants may still be counting down, so the entry leaves the list only with
            // its last one.
            if (isRemoved && enchantData is null)
                current._itemsTicking.Remove(this);
            return isRemoved;
        }

        /// <summary>Reduces the times until the item can be enchanted again; false if none is left.</summary>
        public bool Step(float dt)
        {
            // The index advances only past entries that stay, since a removal moves another entry
            // into the freed place. With times of 5, 1 and 3 and a dt of 2, the second is removed
            // and the third is then handled at index 1, leaving 3 and 1. Once the array is null
            // the comparison is false, which ends the loop.
            for (var i = 0; i < enchantData?.Length;)
            {
                enchantData[i].timeLeft -= dt;
                if (enchantData[i].timeLeft > 0)
                    i++;
                else
                    RemoveEnchantAt(i);
            }
            return enchantData is not null;
        }
    }
}
