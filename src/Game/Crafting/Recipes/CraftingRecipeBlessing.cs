/*
 * Fills a place in the recipe list with an advertisement instead of a product: Craft returns null,
 * and the title, picture and description are set by overrides. It is listed under the resources,
 * and its level field decides its place among them.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>An entry of the smithy that advertises the blessing: its button opens the diamond shop.</summary>
public sealed class CraftingRecipeBlessing : CraftingRecipe
{
    private const float IconScale = 0.4f;
    private const float IconRise = 5;
    private const float TextSize = 8;

    public int level;

    public override string title
    {
        get
        {
            // This local text hides the level field; it is the blessing's name and goes into the
            // title in a colour of its own.
            var level = Localization.GetMessageFormat("BlessBonusesPopup.Vip", Tables.GetBlessLevel(-1));
            return Localization.GetMessageFormat("CraftingRecipeBlessing.Blessing", $"<color=#c55a08ff>{level}</color>");
        }
    }

    public override CraftingRecipeType type => CraftingRecipeType.ItemResource;
    public override int minLevel => level;
    public string description => Localization.GetMessage("CraftingRecipeBlessing.TutorialBlessing");

    /// <summary>
    /// Left empty so that a price in diamonds doesn't recolour the title.
    /// </summary>
    public override void SetTitleColor(QvTextMesh title, Color diamondColor) { }

    public override IEnumerator? Craft(CraftingSession session) => null;

    public override void ConfigureLargeSprite(QvSprite sprite)
    {
        sprite.ChangeBundle(QvSpriteBundle.Load("Shop"), "blessing_gold_icon_light");
        sprite.SetScaleOffset(new Vector2(IconScale), new Vector2(0, IconRise));
    }

    /// <summary>
    /// Replaces the notice about the required level: the advertising text appears whatever level
    /// the player has.
    /// </summary>
    public override void SetDescriptionEffect(QvTextMesh text)
    {
        text.gameObject.SetActive(true);
        SetSize(text, TextSize);
        text.text = description;
    }
}
