/*
 * Checks how the reward chest of the main event shows spell pages on top of those the player owns.
 * The test opens the popup, answers its captured server request with two scroll rewards, unlocks
 * the slots and reads their labels.
 */
namespace Hexbanner.Tests;

public class EventMainRewardTests : PopupTest
{
    /// <summary>The chest is shown before the player takes it, so the pages aren't in his spell book yet.</summary>
    [Fact]
    public void PagesOfASpellAreAddedToThoseOfThePlayer()
    {
        SampleGame.Open(Player.current);
        // Picks a spell that one more page doesn't raise to the next level, so the first slot
        // shows plain progress and the second a level gained.
        var spell = Player.current.spells.First(owned => Spell.Find(owned.name)!.levels is var levels && owned.sliceCount + 1 < levels[owned.level + 1]);
        var (before, levels) = (spell.sliceCount, Spell.Find(spell.name)!.levels);
        var missing = levels[spell.level + 1] - before;
        var popup = Open<EventMainRewardPopup>();
        sent.Single(call => call.Action == "getMainEventRewardSlots").Request.Answer(new JObject
        {
            ["result"] = new JObject
            {
                ["result"] = new JObject
                {
                    ["slots"] = new JArray { Pages(1), Pages(missing + 1) },
                    ["extra"] = new JObject { ["type"] = 0, ["attempts"] = -1 },
                },
            },
        });
        RunSeconds(2);
        // ToList takes a snapshot, so tapping can change the popup's children without disturbing
        // the loop.
        foreach (var locked in popup.slots.gameObject.GetComponentsInChildren<QvSpriteButton>().ToList())
            Tap(locked);
        var shown = popup.GetComponentsInChildren<Shop2ChestResultSlot>();
        Assert.EndsWith($">{before + 1}</color>/{levels[spell.level + 1]}", shown[0].spellCount.text);
        // Pages add up across levels. With 3 owned and 10 needed, missing is 7 and this reward has
        // 8, so the label reads 11 against the threshold after that. The page from the other slot
        // isn't included.
        Assert.EndsWith($">{levels[spell.level + 1] + 1}</color>/{levels[spell.level + 2]}", shown[1].spellCount.text);
        Assert.Equal((spell.level + 2).ToString(), shown[1].spellLevel.text);

        JObject Pages(int count) => new()
        {
            ["type"] = "scroll",
            ["spell"] = new JObject { ["id"] = spell.name, ["count"] = count },
        };
    }
}
