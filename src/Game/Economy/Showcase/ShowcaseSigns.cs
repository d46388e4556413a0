namespace Hexbanner;

/// <summary>The icons and texts above creatures, and other props that aren't effects.</summary>
internal static class ShowcaseSigns
{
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
    private static QvSprite Mine() => Picture("mine", 44, BattleArt.Things);

    [Template("Offers/CookProjectileSpecial")]
    private static QvSprite Chicken() => Picture("chicken", 44, BattleArt.Things);

    [Template("Offers/TombOffer")]
    private static QvSprite Tomb() => Picture("tomb", 70, BattleArt.Things);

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

    private static QvSprite Icon(string sprite, string bundle = Kit.Common) => Picture(sprite, 32, bundle);

    /// <summary>In the lower corner of the icon that it modifies.</summary>
    private static QvSprite Arrow(string sprite)
    {
        var arrow = Picture(sprite, 22);
        arrow.startOffset = new Vector2(17, -6);
        return arrow;
    }

    private static QvSprite Picture(string sprite, float size, string bundle = Kit.Common)
    {
        var picture = new GameObject(sprite).AddComponent<QvSprite>(
            it => (it.spriteBundle, it.startSprite) = (QvSpriteBundle.Load(bundle), sprite));
        var frame = Kit.FrameOf(picture);
        picture.startScale = new Vector2(size / Math.Max(frame.X, frame.Y));
        return picture;
    }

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
        return word.AddComponent<QvTextMesh>();
    }
}
