/*
 * Runs a fishing spot from its settings to the reward. FishConfigure must have filled fishData
 * before FishAction starts, because the question already shows the cooldown from it. After Yes,
 * Catch starts the cooldown, gives mana and one catch, saves, and returns the popup for FishAction
 * to wait on.
 */
using System.Collections;

namespace Hexbanner;

// The fishing spots, where the player gets gold or materials, and some mana.
public sealed partial class AdventureWorldMapScript
{
    /// <summary>
    /// The most mana that one rest gives back. With 92 of 100 the player gets 8, with 80 of 100 he
    /// gets 15.
    /// </summary>
    private const int RunesOfRest = 15;

    /// <summary>The mana that the player gets back while he fishes.</summary>
    private static int manaOfRest => Math.Min(Player.current.GetMaxRunes() - Player.current.runes, RunesOfRest);

    /// <summary>
    /// The cooldown is in seconds, 21600 for six hours. Apart from "fish", which Catch turns into
    /// gold, the names must be found by Tables.FindItemResourceIndex.
    /// </summary>
    public void FishConfigure(FishEvent fired) => fired.fishData = new FishData
    {
        cooldown = 6 * 3600,
        baseGold = 20,
        goldPerLevel = 5,
        items =
        [
            new("fish", 200, 0), new("wood", 100, 0), new("cloth", 100, 0), new("thread", 100, 0), new("leather", 100, 0),
            new("iron", 100, 6), new("powder", 50, 7), new("paint", 50, 8), new("seal", 40, 9), new("powder_2", 15, 10),
            new("leather_2", 15, 11), new("thread_2", 10, 12), new("wood_2", 15, 13), new("iron_2", 10, 14),
        ],
    };

    public IEnumerator FishAction(FishEvent fired)
    {
        var rest = Utilities.MakeTime((long)fired.fishData!.cooldown);
        var question = PromptPopup.Create(23, manaOfRest > 0
            ? Localization.GetMessageFormat("AdventureWorldMapScript.FishAction.1", manaOfRest, rest)
            : Localization.GetMessageFormat("AdventureWorldMapScript.FishAction.Full", rest));
        yield return question.WaitForResult();
        if (question.result != PromptPopupResult.Yes)
        {
            // Nothing else has to be undone, since the cooldown and the reward are set only in
            // Catch.
            fired.Cancel();
            yield break;
        }
        yield return Utilities.WaitForPopup(Catch(fired));
    }

    /// <summary>Adds the catch to the player first, then shows it.</summary>
    private static InfoPopup Catch(FishEvent fired)
    {
        var (player, water) = (Player.current, fired.fishData!);
        // Counted from the catch in UTC: fishing at 10:00 unlocks the spot at 16:00.
        fired.unlockTimeUtc = Clock.utcNow.AddSeconds(water.cooldown);
        // Worked out anew here, not carried over from the question, so it matches the mana that
        // the player has now.
        player.AddRunes(manaOfRest);
        var caught = water.GeneratePossibleItem(out var probability).name;
        var popup = Popup.Spawn(fired.popupPrototype);
        popup.title = Localization.GetMessage("AdventureWorldMapScript.FishAction.2");
        var log = new JObject();
        // Fish gives gold, any other name one piece of that material. Both branches fill the popup
        // and the log, which records either the gold or the material's id and amount.
        if (caught == "fish")
        {
            var gold = water.GoldForFish();
            player.AddGold(gold);
            popup.iconSpriteBundle = fired.bundleFish;
            popup.iconSprite = fired.fishSprite;
            popup.description = Localization.GetMessageFormat("AdventureWorldMapScript.FishAction.3", gold);
            log["gold"] = gold;
            log["probability"] = probability;
        }
        else
        {
            var resource = Tables.ItemResources[Tables.FindItemResourceIndex(caught)];
            player.AddItemResource(resource.Id, 1);
            popup.iconSpriteBundle = fired.bundleItemResources;
            popup.iconSprite = resource.Icon;
            popup.description = resource.GetTitle();
            log["id"] = resource.Id;
            log["probability"] = probability;
            log["amount"] = 1;
        }
        log["node"] = fired.node.name;
        player.LogAction("fish", log);
        // Saved before the popup is returned, so the reward and the mana don't depend on the
        // player closing it.
        player.Save(false);
        return popup;
    }
}
