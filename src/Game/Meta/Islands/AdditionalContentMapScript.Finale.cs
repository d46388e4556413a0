/*
 * Ends an island: pays the large reward if it is still owed, lets the wizard speak, and starts the
 * next cycle unless this was the last. Reward clears the flag, then GiveStones, GiveItem and
 * GiveRing add to the player at once while they fill a shared log and a list of popup factories.
 * Only after the log and the save are the popups opened, one after another. The popups therefore
 * only show what the player already has.
 */
using System.Collections;

namespace Hexbanner;

// The finale of an island, with its large reward.
public sealed partial class AdditionalContentMapScript
{
    /// <summary>
    /// Exclusive: an item counts as one of the best from minLevel 46 on.
    /// </summary>
    private const int BestItemLevel = 45;
    private const int GiftStream = 4;
    private const int AmuletStream = 6;
    private const string GiftText = "AdventureWorldMapScript.ChatC1M12MercenaryBossOutro.6";

    /// <summary>
    /// The node triggers the finale, loot names the table of rewards, ring is the class name of the
    /// ring item, and logName is the action under which the rewards are logged.
    /// </summary>
    private sealed record Finale(
        string node, AdditionalContentType island, Speech opening, string loot, string ring, string logName);

    private static readonly Finale VolcanoFinale = new(
        "66", AdditionalContentType.Volcano0, new("face_demon", "d32 d33"), "volcanoLoot", "RingGladiator", "volcanoReward");

    private static readonly Finale SandFinale = new(
        "1_69", AdditionalContentType.Sand1, new(Hero, "d1_38"), "sandLoot", "RingMaster", "sandReward");

    private IEnumerator PlayFinale(Finale finale, Chat chatPrototype)
    {
        // The reward was paid if the flag is cleared. The game can have been closed before the next cycle began.
        var isLastPass = player.additionalContentCycle >= player.additionalContentMaxCycle;
        // A cleared flag before the last pass isn't a reason to stop: the talk below runs again
        // and fires onIslandComplete, or the player would be stuck on a finished island. On the
        // last pass there is nothing left to do.
        if (HasReward(finale.island))
            yield return Reward(finale, chatPrototype);
        else if (isLastPass)
            yield break;
        if (isLastPass)
        {
            // No event is fired here, because no further cycle follows.
            yield return Talk(chatPrototype, [new("face_wizard", "Boss3")]);
            yield break;
        }
        yield return Talk(chatPrototype, [new("face_wizard", "Boss1 Boss2")]);
        player.onIslandComplete.Fire();
    }

    private IEnumerator Reward(Finale finale, Chat chatPrototype)
    {
        // The flag is still set during this talk, so a player who closes the game now can play the
        // finale again and get the reward.
        yield return Talk(chatPrototype, [finale.opening]);
        // All rewards are added in one frame, so that closing the game during the popups loses nothing.
        ResetReward(finale.island);
        // Each cycle has its own row, with the cycle number as key: "0" for the first pass.
        var loot = player.StoryExtraLoot(finale.loot).Object(player.additionalContentCycle.ToString());
        var log = new JObject();
        var popups = new List<Func<Popup>>();
        GiveStones(loot, log, popups);
        GiveItem(finale, loot, log, popups);
        GiveRing(finale, loot, log, popups);
        player.LogAction(finale.logName, log);
        player.Save(true);
        foreach (var open in popups)
            yield return Utilities.WaitForPopup(open());
    }

    private static void GiveStones(JObject? loot, JObject log, List<Func<Popup>> popups)
    {
        // The default of -1 makes a missing number fail the check below, so no stones are given.
        var (amount, slots) = (loot.Int("GrindStone", -1), loot.Int("GrindStoneSlots", -1));
        if (amount < 1 || slots < 1)
            return;
        var results = new List<ChestResult>(slots);
        for (var i = 0; i < slots; i++)
        {
            // Each slot draws its own kind of stone: with 3 slots and an amount of 2, the player
            // gets three draws of 2 stones. The index in the log key keeps two draws of the same
            // kind apart.
            var stone = Tables.GetRandomGrindStone();
            log[$"{stone} {i}"] = amount;
            results.Add(new ChestResultResources(stone, amount));
        }
        Chest.ApplyChestResult(results);
        popups.Add(() => CommonUI.current.MakeChestResultPopup(results, ChestResultType.Resources));
    }

    private static void GiveItem(Finale finale, JObject? loot, JObject log, List<Func<Popup>> popups)
    {
        if (!loot.Bool("Main"))
            return;
        // A missing island item comes first. The amulet is only a substitute for players who have
        // no gift left to get.
        var gifts = FindGifts(finale);
        // Level -1 marks an ordinary item, for which ShowHint opens the item popup instead of the
        // accessory popup.
        if (gifts.Count > 0)
            Give(gifts[player.GetRandomValue(GiftStream, 0, gifts.Count)], 1, -1, log, popups);
        else if (loot.Int("Amulet", -1) is >= 1 and var grade
            && Item.FindFilterSort(item => item is ItemAmulet) is { Count: > 0 } amulets)
            Give(amulets[player.GetRandomValue(AmuletStream, 0, amulets.Count)], ItemAmulet.GetAmountWoodAmulet(grade), grade, log, popups);
    }

    private static void GiveRing(Finale finale, JObject? loot, JObject log, List<Func<Popup>> popups)
    {
        // Level 0 is enough to make ShowHint treat the ring as an accessory.
        if (loot.Int("Ring", -1) is > 0 and var amount && Item.Find(finale.ring) is { } ring)
            Give(ring, amount, 0, log, popups);
    }

    /// <summary>
    /// The island's items that the player doesn't own. Slots for which he has one of the best items are excluded.
    /// </summary>
    private static List<Item> FindGifts(Finale finale)
    {
        // The extra items are never given. They are looked up only because owning one can fill a
        // slot: a player with an extra weapon of minLevel 50 gets no weapon from the main list.
        var isSand = finale.island == AdditionalContentType.Sand1;
        var main = isSand ? player.SandStoryLoot("main") : player.VolcanoStoryLoot("main");
        var extra = isSand ? player.SandStoryLoot("extraMain") : player.VolcanoStoryLoot("extraMain");
        var items = Item.FindFilterSort(item => main.Contains(item.className) || extra.Contains(item.className));
        var owned = items.FindAll(item => player.GetItem(item) is { amount: > 0 });
        // Other slots are never filled, so there only the owned items themselves are left out.
        PlayerItemSlot[] filled =
        [
            .. owned.Where(item => item.minLevel > BestItemLevel).Select(item => item.slot)
                .Where(slot => slot is PlayerItemSlot.Weapon or PlayerItemSlot.Armor or PlayerItemSlot.Belt or PlayerItemSlot.Boots),
        ];
        return items.FindAll(item => !filled.Contains(item.slot) && !owned.Contains(item) && !extra.Contains(item.className));
    }

    private static void Give(Item item, int amount, int level, JObject log, List<Func<Popup>> popups)
    {
        player.AddItem(item, amount, ItemSource.Chest);
        log[item.className] = amount;
        // Runs only when Reward opens the popup, after the item was added and saved.
        popups.Add(() =>
        {
            var popup = RewardPopup.Create(
                Localization.GetMessageFormat(GiftText, item.GetTitle(null, level)), item.iconBundle, item.GetIconSprite(null, level));
            popup.SetHint(item.GetHint(null, level), () => ShowHint(item, level));
            popup.OffsetImageToCenter();
            return popup;
        });
    }

    private static void ShowHint(Item item, int level)
    {
        if (level < 0)
            CommonUI.current.MakeItemInfoPopup(null, item, 0, onlyBaseEffect: true);
        else
            CommonUI.current.MakeItemAccessoryInfoPopup(null, item, level, showParticle: false, 0);
    }
}
