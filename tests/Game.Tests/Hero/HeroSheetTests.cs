/*
 * Checks the hero sheet, its tooltips and the item cards built from it, in the session that the
 * base class sets up. Most tests give the player something, spawn a popup from its prototype, run
 * frames until it has settled, and then read what its widgets show. The text of an upgraded spell
 * needs no popup and is compared directly. Frames must pass between an action and its check
 * wherever the popup reacts only as it updates.
 */
namespace Hexbanner.Tests;

public class HeroSheetTests : SessionTest
{
    public HeroSheetTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>Without a blessing only the first equipment preset can be selected.</summary>
    [Fact]
    public void OtherEquipmentPresetsNeedABlessing()
    {
        // The list of bonuses decides which alert a tap gets: with it the preset is asleep, while
        // the test below leaves it out and is told that the bonus is unknown.
        player.cache.vars.raw = (JObject)JValue.FromJson("""{"blessBonus": [{"id": 11, "available": true, "activeOnly": true, "level": 1}]}""")!;
        var sword = player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft)!;
        // The sword is worn only in preset 1, so the weapon slot tells which preset the sheet
        // shows: empty for 0, the sword for 1.
        player.SetEquippedItem(PlayerItemSlot.Weapon, sword, 1);
        var sheet = HeroPopup.Spawn();
        RunSeconds(1);
        sheet.extraEquip[1].DoTap();
        PopupTest.CloseAlert(Localization.GetMessage("Common.ExtraEquipAsleep"));
        Assert.Null(sheet._slots[0].item);
        player.blessing.AddTime(60);
        sheet.extraEquip[1].DoTap();
        Assert.Equal((1, sword), (player.mainEquipPreset, sheet._slots[0].item));
    }

    [Fact]
    public void WithoutTheListOfBonusesNoLevelOfTheBlessingIsNamed()
    {
        Assert.False(SwapEquipPopup.CheckAllowed());
        RunSeconds(1);
        PopupTest.CloseAlert(Localization.GetMessage("Common.ExtraEquipUnknown"));
    }

    [Fact]
    public void TheBlessingPopupChangesWhenTheBlessingEnds()
    {
        // This blessing is used up within the two seconds below, so it ends while the popup is
        // open and the comment has to change by itself.
        player.blessing.AddTime(1);
        var popup = Popup.Spawn(Popup.Prototype<BlessingPopup>());
        RunSeconds(2);
        Assert.False(player.blessing.hasBlessing);
        Assert.Equal(Localization.GetMessage("BlessingPopup.FastProgress"), popup.comment.text);
    }

    [Fact]
    public void TheTooltipOfAMissingSpellDescribesItAndTellsWhereToFindIt()
    {
        var book = Popup.Spawn(Popup.Prototype<SpellsHeroPopup>());
        RunSeconds(1);
        var missing = book.gameObject.GetComponentsInChildren<SpellsHeroSlot>().First(slot => slot.playerSpell is null);
        // The tooltip needs a pointer resting on the button, not a tap, and the camera made in the
        // constructor turns the button's place into a pixel.
        InputFeed.PointAt(Camera.main!.WorldToScreen(missing.button.transform.position));
        RunSeconds(1);
        var tooltip = book.gameObject.GetComponentsInChildren<ButtonHints>().Single().card.hint!.Value;
        Assert.Contains(missing.spell!.GetDescription(0, player.level), tooltip.text);
        Assert.Contains(Localization.GetMessage("SpellsHeroSlot.Unknown"), tooltip.text);
    }

    [Fact]
    public void AnEmptySlotIsMarkedWhileThePlayerOwnsAnItemForIt()
    {
        player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft);
        var sheet = HeroPopup.Spawn();
        RunSeconds(1);
        // The dagger is owned but not worn, so only the weapon slot, the first of six, is marked.
        // Once it is put on, the mark goes.
        Assert.Equal([1, 0, 0, 0, 0, 0], sheet._slots.Select(slot => slot.news.opacity));
        var items = sheet.OpenItemSlot(PlayerItemSlot.Weapon);
        RunSeconds(1);
        EngineObject.FindObjectOfType<HeroItemsPopupItem>()!.itemButton.DoTap();
        items.Close();
        RunSeconds(1);
        Assert.Equal(0, sheet._slots[0].news.opacity);
    }

    /// <summary>
    /// Numbers are paired by their place in the text, and each changed one is followed by its
    /// difference: 980 to 1 100 gives +120, and 1 200 to 1 500 gives +300, so a space within a
    /// number belongs to it. A rise and a fall have their own colours, and equal numbers stay bare.
    /// A text without numbers is returned as it is, and an empty one gives way to the next.
    /// </summary>
    [Theory]
    [InlineData("10 to 2 foes", "15 to 2 foes", "10<color=#1b8200>+5</color> to 2 foes")]
    [InlineData("10 and 0", "10 and 5", "10 and 0<color=#1b8200>+5</color>")]
    [InlineData("for 3 rounds", "for 2 rounds", "for 3<color=#bf1e13>−1</color> rounds")]
    [InlineData("980 or 1 200", "1 100 or 1 500", "980<color=#1b8200>+120</color> or 1 200<color=#1b8200>+300</color>")]
    [InlineData("one", "15 and 2", "one")]
    [InlineData("", "new", "new")]
    public void UpgradingASpellShowsWhichNumbersChange(string now, string next, string shown) =>
        Assert.Equal(shown, UpgradeSpellPopup.ConfigureDesctiption(now, next));

    /// <summary>A new piece gets the upgrades of the others, so shops and the smith show them, too.</summary>
    [Fact]
    public void TheCardOfAnOwnedItemShowsTheEffectOfItsUpgrades()
    {
        var bow = Item.Find("WeaponBow")!;
        player.AddItem(bow, ItemSource.Craft)!._level = bow.upgradeLevels;
        CraftingRecipeItemBase.FindRecipe(bow)!.ShowHint();
        CommonUI.current.MakeItemInfoPopup(null, bow, 0, onlyBaseEffect: true);
        RunSeconds(1);
        var effect = bow.GetDescriptionItemEffects(bow.upgradeLevels, false);
        // If both levels had the same text, the check of the cards below would prove nothing.
        Assert.NotEqual(bow.GetDescriptionItemEffects(0, true), effect);
        Assert.Equal([effect, effect], EngineObject.FindObjectsOfType<ItemInfoPopup>().Select(card => card.description));
        var reward = RewardPopup.Create("", bow, 0);
        Assert.Equal(bow.GetHint(player.GetItem(bow)), reward.gameObject.GetComponentInChildren<ButtonHints>()!.Read(reward.hintButton));
    }

    /// <summary>Five copies of one grade make one of the next.</summary>
    [Theory]
    [InlineData(0, "0 0 0 0 0 0 0")]
    [InlineData(37, "2 2 1 0 0 0 0")]
    [InlineData(125, "0 0 0 1 0 0 0")]
    [InlineData(5 * 5 * 5 * 5 * 5 * 5 * 7, "0 0 0 0 0 0 7")]
    public void CopiesOfAnAmuletAreShownByGrade(int pieces, string grades)
    {
        // For 37 pieces the grades are 2 + 2 × 5 + 1 × 25. The last grade has no next one, so it
        // may hold more than four, as the 7 shows. Without pieces the popup gets null for the
        // owned item.
        var amulet = Item.Find("AmuletMage")!;
        CommonUI.current.MakeItemAccessoryInfoPopup(pieces > 0 ? player.AddItem(amulet, pieces, ItemSource.Craft) : null, amulet, false);
        RunSeconds(1);
        Assert.Equal(grades, string.Join(' ', EngineObject.FindObjectsOfType<ItemInfoPopupKind>().Select(kind => kind.value.text)));
    }
}
