namespace Hexbanner;

/// <summary>Icons beside the heroes' faces in a live battle.</summary>
internal static class PvpHeroSigns
{
    private const string Field = "BattleFieldUI";

    /// <summary>Adds the chat icon, which shows that a tap on the hero opens the chat.</summary>
    public static void AddChat(BattleHero hero, BattlePlayerBase side)
    {
        var face = FindFace(hero);
        Add(hero, "ChatIcon", Field, "chat_icon_empty", face, isMirrored: side.lookLeft);
        var bubble = Add(hero, "ChatIconTriple", Field, "chat_icon2", face, isMirrored: side.lookLeft);
        if (bubble != null && Color.TryRead(Player.current.cache.vars.pvpColor ?? "", out var color))
            bubble.color = color;
        if (Player.current.cache.vars.pvpWeakIcon && Player.current.isWeakArmy)
            Add(hero, "WeakArmy", Field, "sad_smile_icon", face + new Vector3(-2, -30, 0), scale: 0.95f);
    }

    /// <summary>Adds a plate with the hero's mana, which is shown for all players in team battles.</summary>
    public static void AddMana(BattleHero hero, BattlePlayerBase side, QvTextMesh runesLabel)
    {
        var (face, isLeft) = (FindFace(hero), !side.lookLeft);
        Kit.Stretched(hero.transform, "pill", face.X, face.Y, 72, 28).name = "BarMana";
        Add(hero, "IconMana", "City", "mana", face + new Vector3(isLeft ? -20 : 20, 0, 0), scale: 0.75f, isMirrored: !isLeft);
        var place = Kit.Group(hero.transform, "Text");
        place.localPosition = face;
        // The whole figure is mirrored there.
        place.localScale = new Vector3(isLeft ? 1 : -1, 1, 1);
        Utilities.AttachTo(runesLabel.transform, place, new Vector3(12, 0, 0));
        runesLabel.gameObject.SetActive(true);
        runesLabel.text = side.runes.ToString();
    }

    private static Vector3 FindFace(BattleHero hero) => Tables.faceLocation.GetValueOrDefault(hero.skinClassName);

    private static QvSprite? Add(
        BattleHero hero, string name, string bundle, string sprite, Vector3 at, float scale = 1, bool isMirrored = false)
    {
        if (QvSpriteBundle.Load(bundle) is null)
            return null;
        var sign = Kit.Sprite(hero.transform, sprite, at.X, at.Y, 0, bundle);
        sign.name = name;
        sign.transform.localScale = new Vector3(isMirrored ? -scale : scale, scale, 1);
        return sign;
    }
}
