/*
 * Builds the three faction cards under a given transform and returns their buttons, for which the
 * caller sets what a tap does. Add creates one ButtonHints that the cards share; AddCard then
 * fills a card from its panel down to its button. That button is also stored in the card's
 * FactionFigures, which reads its state in EachFrame to decide when the hero waves.
 */
namespace Hexbanner;

/// <summary>A card for each faction with which a game can begin, with its hero, its first creatures and a button.</summary>
internal static class FactionCards
{
    /// <summary>
    /// The cards are 316 wide and their centres 334 apart, which leaves a gap of 18 between
    /// neighbours.
    /// </summary>
    private const float CardWidth = 316, CardHeight = 590, CardDistance = 334;

    public static (QvSpriteButton knights, QvSpriteButton northern, QvSpriteButton pirates) Add(Transform cards)
    {
        var hints = ButtonHints.Add(cards);
        return (
            AddCard(cards, -CardDistance, CreatureFaction.Knights, "stage_gold", hints),
            AddCard(cards, 0, CreatureFaction.Northern, "stage_blue", hints),
            AddCard(cards, CardDistance, CreatureFaction.Pirates, "stage_green", hints));
    }

    private static QvSpriteButton AddCard(Transform cards, float x, CreatureFaction faction, string stage, ButtonHints hints)
    {
        var at = Kit.Group(cards, faction.ToString(), x, -62);
        var kinds = CreatureMetadata.GetUnlockedFromFactionOrdered(faction);
        Kit.Panel(at, 0, 0, CardWidth, CardHeight);
        Kit.Stretched(at, stage, 0, 140, 276, 270);
        var figures = Kit.Group(at, "figures", 0, 26, -0.5f).gameObject.AddComponent<FactionFigures>(it =>
        {
            it.faction = faction;
            // Paired by index with the followers below: the second kind stands on the left at -90,
            // the first on the right at 72.
            it.kinds = [kinds[1].className, kinds[0].className];
            it.hero = Kit.Clip(it.transform, -8, 26, 0.95f);
            it.followers = [Kit.Clip(it.transform, -90, 0, 0.6f), Kit.Clip(it.transform, 72, 0, 0.6f)];
        });
        Kit.Localized(at, $"Factions.{faction}.TitleNominative", 0, -24, TextLook.PaperTitle, 34);
        Kit.Localized(at, "NewGameScreen.Play." + faction, 0, -94, TextLook.Paper, 21, wrapWidth: 270);
        // Needs at least four kinds, otherwise the index fails. The centres are at -99, -33, 33
        // and 99, so faces 60 wide stand 6 apart around the middle of the card.
        for (var i = 0; i < 4; i++)
            AddFace(at, kinds[i], 66 * (i - 1.5f), -176, hints);
        return figures.button = Kit.Button(
            at, Localization.GetMessage("NewGameScreen.Choose." + faction), 0, -246, 260, 58, ButtonLook.Go);
    }

    private static void AddFace(Transform card, CreatureMetadata kind, float x, float y, ButtonHints hints)
    {
        Kit.Inset(card, x, y, 60, 60);
        Kit.Sprite(card, kind.iconSprite, x, y, 56, "Creatures");
        hints.Explain(Kit.HintArea(card, x, y, 60, 60), () => kind.hint);
    }
}
