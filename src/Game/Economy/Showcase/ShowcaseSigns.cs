/*
 * Builds small props that the showcase scripts request by template name, such as
 * "Offers/HalfIndicatorOffer" in a call of Sign. The template methods are single calls to shared
 * builders: Icon, Arrow and Sprite make pictures scaled to a given size, and Word makes a
 * localized text. ShowcaseEffect registers templates under the same "Offers/" prefix from a list
 * of effects, so both draw on one range of names.
 */
namespace Hexbanner;

/// <summary>The icons and texts above creatures, and other props that aren't effects.</summary>
internal static class ShowcaseSigns
{
    /// <summary>
    /// UndertakerAnimation passes this string to Sign together with "Offers/ArrowUp", so script and
    /// attribute have to change together.
    /// </summary>
    [Template("Offers/IconOffer")]
    private static QvSprite Speed() => Icon("attr_speed");

    [Template("Offers/IconDamage")]
    private static QvSprite Damage() => Icon("attr_damage");

    [Template("Offers/IconDefenseOffer")]
    private static QvSprite Defence() => Icon("attr_defense");

    [Template("Offers/IconHeart")]
    private static QvSprite Health() => Icon("heart");

    [Template("Offers/ArrowUp")]
    private static QvSprite Up() => Arrow("arrow_up");

    [Template("Offers/ArrowOffer")]
    private static QvSprite Down() => Arrow("arrow_down");

    [Template("Offers/GornOffer")]
    private static QvSprite Horn() => Icon("JarlCall", "Abilities");

    [Template("Offers/PoisonEffect")]
    private static QvSprite Poison() => Icon("effect_SkeletonArcherPoison", "Effects");

    [Template("Offers/BloodyEffect")]
    private static QvSprite Bleeding() => Icon("drop");

    [Template("Offers/MineOffer")]
    private static QvSprite Mine() => Sprite("mine", size: 44, BattleArt.Things);

    /// <summary>A link of the butcher's chain.</summary>
    [Template("Offers/butcherChainOffer")]
    private static QvSprite ChainLink() => Sprite("chain_link", size: 17, BattleArt.Things);

    [Template("Offers/CookProjectileSpecial")]
    private static QvSprite Chicken() => Sprite("chicken", size: 44, BattleArt.Things);

    [Template("Offers/TombOffer")]
    private static QvSprite Tomb() => Sprite("tomb", size: 70, BattleArt.Things);

    [Template("Offers/HalfIndicatorOffer")]
    private static QvTextMesh Half() => Word("Half");

    [Template("Offers/SilenceIndicatorOffer")]
    private static QvTextMesh Silence() => Word("Silence");

    [Template("Offers/BlindedIndicatorOffer")]
    private static QvTextMesh Blinded() => Word("Blinded");

    [Template("Offers/CharmIndicatorOffer")]
    private static QvTextMesh Charm() => Word("Charm");

    [Template("Offers/MissIndicatorOffer")]
    private static QvTextMesh Miss() => Word("Miss");

    [Template("Offers/eff_frightened_anim_offer")]
    private static QvTextMesh Fear() => Word("Fear");

    private static QvSprite Icon(string sprite, string bundle = Kit.Common) => Sprite(sprite, size: 32, bundle);

    /// <summary>In the lower corner of the icon that it modifies.</summary>
    private static QvSprite Arrow(string sprite)
    {
        // 22 against an icon's 32 keeps the arrow smaller than the picture it marks.
        var arrow = Sprite(sprite, size: 22);
        arrow.startOffset = new Vector2(17, -6);
        return arrow;
    }

    /// <param name="size">The length of the longer side, in world units.</param>
    private static QvSprite Sprite(string name, float size, string bundle = Kit.Common)
    {
        var made = new GameObject(name).AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = QvSpriteBundle.Load(bundle);
            it.startSprite = name;
        });
        // The frame is measured once the bundle and the sprite name are set, so the scale follows
        // after the component is added.
        var frame = Kit.FrameOf(made);
        // Dividing by the longer side keeps the proportions: a frame of 64 by 128 at size 32 gets
        // the scale 0.25 and becomes 16 by 32.
        made.startScale = new Vector2(size / Math.Max(frame.X, frame.Y));
        return made;
    }

    /// <summary>
    /// The key serves twice: "Half" names the object and picks the message "Showcase.Half".
    /// </summary>
    private static QvTextMesh Word(string key)
    {
        var look = new TextLook("Title", "#FFE9B0", 0.12f);
        var word = new GameObject(key);
        word.AddComponent<TextMesh>(mesh =>
        {
            mesh.text = Localization.GetMessage("Showcase." + key);
            mesh.font = look.typeface;
            mesh.fontSize = 24;
            mesh.color = look.ink;
            mesh.outline = look.outline;
            mesh.anchor = TextAnchor.MiddleCenter;
        });
        // Added last, when the TextMesh on the same object already has its text and look.
        return word.AddComponent<QvTextMesh>();
    }
}
