/*
 * Draws, locks and stores the offers of the refill market, one creature with an amount for each
 * slot. UnitRefill.UpdateSlots sets bannedUnitName and then calls Refresh, which checks the lock,
 * asks GetAvailableCreatures for candidates and hands one to Offer. The subclasses choose the
 * rareness, the number of kinds that unlocks the slot and, where needed, a narrower list of
 * candidates. WriteJson and ReadJson carry an offer through a save without drawing again.
 */
namespace Hexbanner;

public sealed partial class UnitRefill
{
    /// <summary>A slot for creatures of one rareness. It is unlocked when the player has enough kinds of that rareness.</summary>
    public abstract class Slot(string id, CreatureRareness rareness, int unitsToUnlock) : UnitRefillSlot
    {
        public readonly string id = id;
        /// <summary>
        /// Both bounds come from the same argument, so the loop in Refresh has a single rareness to
        /// try.
        /// </summary>
        public readonly CreatureRareness minRareness = rareness;
        public readonly CreatureRareness maxRareness = rareness;
        public readonly int unitsToUnlock = unitsToUnlock;
        public string unitsAdjective = "";

        /// <summary>The creature of the neighbouring slot, which this one must not repeat.</summary>
        public string bannedUnitName = "";

        public override string GetId() => id;

        public override Color? GetColor() => CommonUI.current.GetRarenessColor(minRareness, true);

        public override string GetLockedText()
        {
            // Must run before the text is formatted, because it fills unitsAdjective in the
            // current language.
            UpdateRarenessText();
            var text = Localization.GetMessageFormat("UnitRefill.OpenMoreSquad", unitsAdjective);
            return GetColor() is { } color ? Utilities.Paint(color, text) : text;
        }

        protected abstract void UpdateRarenessText();

        /// <summary>The creatures that the slot can offer, the most common first.</summary>
        protected virtual List<CreatureMetadata> GetAvailableCreatures() => FindOwned(IsOfferable);

        protected bool IsOfferable(CreatureMetadata unit) => unit.className != bannedUnitName
            && unit.faction != CreatureFaction.Unknown && unit.rareness >= minRareness && unit.rareness <= maxRareness;

        /// <summary>
        /// Keeps creatures that the player has the level for and already owns, if they also pass
        /// the filter. The order by rareness matters: Refresh takes each rareness as one unbroken
        /// range of this list.
        /// </summary>
        protected static List<CreatureMetadata> FindOwned(Predicate<CreatureMetadata> filter)
        {
            var player = Player.current;
            return CreatureMetadata.FindFilterSortUnlocked(
                unit => player.level >= unit.minLevel && player.GetAvaliableUnit(unit.className) is not null && filter(unit),
                (one, other) => one.rareness.CompareTo(other.rareness));
        }

        protected virtual CreatureRareness GetRandomRareness() => (CreatureRareness)Player.current.GetRandomValue(
            Player.NumSeedRefill, (int)minRareness, (int)maxRareness + 1);

        /// <summary>Draws a new creature and amount.</summary>
        public void Refresh()
        {
            // Decided before Init, which replaces creature. A slot that still holds an offer isn't
            // locked again, even if the player now owns too few kinds. An empty "elite1" slot with
            // 7 kinds stays locked; with 8 it draws.
            var isLocked = creature == null && unitsToUnlock > 0 && CountOwnedKinds() < unitsToUnlock;
            Init(null);
            if (isLocked)
                return;
            var candidates = GetAvailableCreatures();
            // If the drawn rareness has no candidates, the next lower one is tried, down to
            // minRareness. If none has any, the slot stays as Init left it.
            for (var rareness = GetRandomRareness(); rareness >= minRareness; rareness--)
            {
                var start = candidates.FindIndex(unit => unit.rareness == rareness);
                if (start < 0)
                    continue;
                // One past the last match. With rarenesses 0, 0, 1, 1, 1 in the list, rareness 1
                // gives start 2 and end 5.
                var end = candidates.FindLastIndex(unit => unit.rareness == rareness) + 1;
                Offer(CreatureMetadata.GetCreatureByWeight(candidates, start, end));
                return;
            }
        }

        /// <summary>
        /// Counts entries of the player's army by rareness alone, whatever the size of each stack.
        /// Names without metadata don't count.
        /// </summary>
        private int CountOwnedKinds() => Player.current.unitsAvailable.Count(owned =>
            CreatureMetadata.Find(owned.name) is { } unit && unit.rareness >= minRareness && unit.rareness <= maxRareness);

        public void Init(string? unit) => Offer(CreatureMetadata.Find(unit));

        private void Offer(CreatureMetadata? unit)
        {
            // Set first, because StartAmount reads it and returns 0 for an empty slot.
            creature = unit;
            amount = startAmount = StartAmount();
        }

        public void WriteJson(JObject data)
        {
            // An empty slot writes nothing, so its entry in the save has no creature.
            if (creature == null)
                return;
            data["creature"] = creature.className;
            data["amount"] = amount;
            data["startAmount"] = startAmount;
        }

        public void ReadJson(JObject? data)
        {
            creature = CreatureMetadata.Find(data.String("creature"));
            // Amounts without a known creature are dropped, and a negative amount becomes 0.
            amount = creature == null ? 0 : Math.Max(0, data.Int("amount"));
            // Never below the remaining amount: a save with amount 12 and startAmount 10 loads as
            // 12 and 12.
            startAmount = creature == null ? 0 : Math.Max(amount, data.Int("startAmount"));
        }
    }

    /// <summary>Offline, only simple creatures: those of the hero's own faction, or of any if he has none of them.</summary>
    public sealed class BasicSlot() : Slot("basic", CreatureRareness.Common, 2)
    {
        public int basicUnitMinLevel = 2;

        protected override void UpdateRarenessText() => unitsAdjective = Localization.GetMessage("UnitRefill.Normal");

        protected override List<CreatureMetadata> GetAvailableCreatures()
        {
            // IsSimple doesn't look at bannedUnitName. This slot is the first in
            // UnitRefill._slots, where UpdateSlots hasn't banned anything yet.
            var own = FindOwned(unit => IsSimple(unit) && unit.faction == Player.current.faction);
            return own.Count > 0 ? own : FindOwned(IsSimple);
        }

        private bool IsSimple(CreatureMetadata unit) => unit.faction != CreatureFaction.Unknown
            && unit.minLevel <= basicUnitMinLevel && unit.rareness <= minRareness;
    }

    public sealed class CommonSlot() : Slot("common", CreatureRareness.Common, 4)
    {
        protected override void UpdateRarenessText() => unitsAdjective = Localization.GetMessage("UnitRefill.Normal");
    }

    public sealed class RareSlot(int unitsToUnlock, string id) : Slot(id, CreatureRareness.Rare, unitsToUnlock)
    {
        protected override void UpdateRarenessText() => unitsAdjective = Localization.GetMessage("UnitRefill.Rare");
    }

    /// <summary>Offline, only some of the elite creatures are offered.</summary>
    public sealed class EliteSlotOnly(int unitsToUnlock, string id) : Slot(id, CreatureRareness.Elite, unitsToUnlock)
    {
        protected override void UpdateRarenessText() => unitsAdjective = Localization.GetMessage("UnitRefill.Elite");

        /// <summary>
        /// If the first elite slot took the only candidate, the ban leaves the second one empty.
        /// </summary>
        protected override List<CreatureMetadata> GetAvailableCreatures() =>
            FindOwned(unit => IsOfferable(unit) && Tables.OfflineCreatures.Contains(unit.className));
    }
}
