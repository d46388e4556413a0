/*
 * Checks the cards that describe abilities and spells: that their text fits, that a tap opens
 * them, and that they mark numbers meant for one creature. The width test feeds the descriptions
 * in a language through a real info popup and collects those that overflow; the others open a
 * creature's card and go on from its ability button.
 */
namespace Hexbanner.Tests;

/// <summary>
/// Cards break their lines by the number of letters, but letters differ in width: each text of the game is checked.
/// </summary>
public class CardTests : PopupTest
{
    /// <summary>The frame of a panel and some padding.</summary>
    private const float Margin = 24;

    [Theory]
    [InlineData("en")]
    [InlineData("ru")]
    public void EveryAbilityAndSpellDescriptionFitsItsCard(string language)
    {
        Localization.currentLocale = Localization.ResolveCode(language);
        var abilities = CreatureMetadata.EnsurePalette().SelectMany(creature =>
            (creature.creature.specialActions ?? []).Select(action => action!.GetDescription(creature, null)));
        var spells = Spell.FindFilterSort().Select(spell => spell.GetDescription(spell.maxLevel, 30));
        // Comparing with an empty list makes a failure print the offending texts.
        Assert.Empty(abilities.Concat(spells).Where(IsTooWide).ToList());
    }

    [Fact]
    public void TappingACreaturesAbilityShowsItsDescription()
    {
        CommonUI.current.MakeUnitInfoPopup(CreatureMetadata.Find("Archer")!);
        RunSeconds(1);
        var pixel = Camera.main!.WorldToScreen(EngineObject.FindObjectOfType<UnitInfoAbility>()!.transform.position);
        // The touch goes through the camera and the input feed, so the test also fails if
        // something covers the ability or it can't be hit.
        InputFeed.TouchDown(0, pixel);
        InputFeed.TouchUp(0, pixel);
        RunSeconds(1);
        Assert.Equal(Text("Actions.ArcherAimedShot.Title"), EngineObject.FindObjectOfType<InfoPopup>()?.title);
    }

    /// <summary>Buyers could take the numbers of a single creature for those of a stack.</summary>
    [Theory]
    [InlineData("ThiefKing", true)]
    [InlineData("Druid", true)]
    [InlineData("Brigadier", false)]
    public void TheCardSaysWhetherItDescribesASingleCreature(string creature, bool isOfOne)
    {
        CommonUI.current.MakeUnitInfoPopup(CreatureMetadata.Find(creature)!);
        RunSeconds(1);
        EngineObject.FindObjectOfType<UnitInfoAbility>()!.button.DoTap();
        RunSeconds(1);
        Assert.Equal(isOfOne, EngineObject.FindObjectOfType<InfoPopup>()!.description.EndsWith(Text("UnitInfoFullPopup.OfOne"), StringComparison.Ordinal));
    }

    /// <summary>
    /// The text starts at its local X and runs right by its measured width, while the window
    /// reaches half its width from the centre. A back 540 wide would thus allow text up to 270 - 24
    /// = 246.
    /// </summary>
    private static bool IsTooWide(string text)
    {
        var card = Popup.Spawn(Popup.Prototype<InfoPopup>());
        card.description = text;
        // The text must be laid out before its size is read.
        Run(2);
        var right = card._description.transform.localPosition.X + card._description.requiredTextMesh.size.X;
        var edge = Kit.SizeOf(card.window!.back).X / 2;
        EngineObject.Destroy(card.gameObject);
        return right > edge - Margin;
    }
}
