/*
 * Plays campaign scenes as coroutines through Talk, which builds each text key from the name of
 * the calling method, so renaming a scene changes the texts it looks up. Two scenes also ask a
 * question, and any answer but Yes cancels the event before anything is given or consumed. A scene
 * that awaits Talk goes on only once the dialogue has closed.
 */
using System.Collections;

namespace Hexbanner;

// Dialogues that give the player something, or whose lines depend on his faction.
public sealed partial class AdventureWorldMapScript
{
    private const string Arrow = "TutorialArrow";

    /// <summary>Lines that are only spoken if the player's hero belongs to a faction.</summary>
    private static Speech[] Only(CreatureFaction faction, params Speech[] speeches) => heroFaction == faction ? speeches : [];

    public IEnumerator ChatC1M0Intro()
    {
        // Line numbers in the order they are spoken: a Pirate hears 4, then 5, while a faction
        // without its own case, Unknown included, hears just 5.
        int[] lines = heroFaction switch
        {
            CreatureFaction.Knights => [1, 2],
            CreatureFaction.Northern => [3, 5],
            CreatureFaction.Pirates => [4, 5],
            _ => [5],
        };
        yield return Talk([Right("face_healer", lines)]);
        // ChatC1M1Peon later turns off the arrow of the node that fires it.
        ShowArrow(map.FindScript("1", Arrow), true);
    }

    public IEnumerator ChatC1M1Peon(NodeEvent fired)
    {
        ShowArrow(fired.node.FindScript(Arrow), false);
        yield return Talk([Left("face_healer", 1, 2), Right("face_peon", 3)]);
    }

    private static void ShowArrow(NodeScript? arrow, bool isShown)
    {
        if (arrow != null)
            arrow.isEnabled = isShown;
    }

    /// <summary>A lost soldier joins the player.</summary>
    public IEnumerator ChatC1M2DarkForest(CustomEvent fired)
    {
        var question = PromptPopup.Create(20, Text(1));
        yield return question.WaitForResult();
        if (question.result != PromptPopupResult.Yes)
        {
            fired.Cancel();
            yield break;
        }
        // Chosen once for both uses, so that the speaking face matches the soldier who joins:
        // Pirates give face_shipboy and a Shipboy, and Knights fall through to face_peasant and a
        // Peasant.
        var (faction, soldier) = ChooseLostSoldier();
        yield return Talk([Nobody(2), Right(GetMinionPortrait(faction, 1), 3)]);
        var creature = CreatureMetadata.Find(soldier)!;
        Player.current.AddUnits(creature, 1);
        fired.Settle();
        // Follows AddUnits, so that the save includes the new soldier, and doesn't depend on the
        // popup below, which isn't awaited.
        Player.current.Save(false);
        RewardPopup.Create(creature, Localization.GetMessageFormat("AdventureWorldMapScript.ChatC1M2DarkForest.4", creature.title), "1");
        Player.current.LogAction("eventCustom", new JObject
        {
            ["node"] = fired.node.name,
            ["unit"] = new JObject { ["id"] = soldier, ["count"] = 1 },
        });
    }

    /// <summary>
    /// The soldier belongs to a faction whose hero the player owns. Heroes that he could still buy don't count.
    /// </summary>
    private static (CreatureFaction Faction, string Soldier) ChooseLostSoldier()
    {
        // Order decides when several heroes are owned: with both Northern and Pirates bought, the
        // soldier is a Neophyte. A null faction fails the pattern just like an unbought one, and
        // Knights is the unchecked fallback.
        if (Player.current.GetFaction(CreatureFaction.Northern) is { isBought: true })
            return (CreatureFaction.Northern, "Neophyte");
        return Player.current.GetFaction(CreatureFaction.Pirates) is { isBought: true }
            ? (CreatureFaction.Pirates, "Shipboy")
            : (CreatureFaction.Knights, "Peasant");
    }

    public IEnumerator ChatC1M4Prison(PrisonEvent fired)
    {
        yield return Talk([Right("face_guard", 1)]);
        var prison = Player.current.chestPrison;
        var question = PromptPopup.Create(20,
            Localization.GetMessageFormat("AdventureWorldMapScript.ChatC1M4Prison.2", prison.cost));
        yield return question.WaitForResult();
        if (question.result != PromptPopupResult.Yes)
        {
            fired.Cancel();
            yield break;
        }
        // Null means that there are no results to show. The shop then opens only for a real
        // shortage: cost 100 with 70 gold leaves 30 missing, while a difference of 0 or less opens
        // nothing.
        if (prison.Consume() is { } freed)
        {
            yield return null;
            yield return Utilities.WaitForPopup(ShowResults(fired.popupPrototype, freed, ChestResultType.Prison));
        }
        else if (prison.cost - Player.current.gold is > 0 and var missing)
            CurrencyShopPopup.ShowNotEnoughGold(missing, "prison", () =>
            {
                // Consume is tried afresh when the shop calls back, and another null shows
                // nothing. The scene doesn't wait for these results.
                if (prison.Consume() is { } later)
                    ShowResults(fired.popupPrototype, later, ChestResultType.Prison);
            });
    }

    /// <summary>
    /// Returns the filled popup without waiting, so that a caller can still change it, as
    /// ChallengeTreasure1Complete does with openChest, or wait for it.
    /// </summary>
    private static Shop2ChestResultPopup ShowResults(
        Shop2ChestResultPopup prototype, List<ChestResult> results, ChestResultType type = ChestResultType.Creatures)
    {
        var popup = Popup.Spawn(prototype);
        popup.results = results;
        popup.type = type;
        return popup;
    }

    public IEnumerator ChatC1M8Zombie()
    {
        var soldier = GetMinionPortrait(heroFaction, 1);
        return Talk([Left(soldier, 1, 2), Left(Hero, 3), Left(soldier, 4)]);
    }

    public IEnumerator ChatC1M9ArcherBandit() =>
        Talk([Right("face_skeleton_archer", Silence), Right("face_archer_bandit", 1, 2, 3)]);

    /// <summary>The map's layout refers to this method, but it has no effect.</summary>
    public void ChatC1M9ArcherBanditComplete() { }

    /// <summary>Runs in place of battles that the server hasn't enabled yet.</summary>
    public IEnumerator ChatComingSoon()
    {
        yield return Talk([Right("face_healer", 1)]);
        map.StepBack();
    }

    /// <summary>Opens the islands, if the server has made them available.</summary>
    public IEnumerator ChatComingSoonFinal()
    {
        // Without the islands the scene ends with a line and a step back; otherwise the popup
        // opens without a dialogue and isn't awaited.
        if (!Player.current.cache.vars.islandAvailable)
        {
            yield return Talk([Right("face_healer", 1)]);
            map.StepBack();
            yield break;
        }
        Popup.Spawn(AdditionalContentPopup.Of(Player.current.additionalContentType));
    }
}
