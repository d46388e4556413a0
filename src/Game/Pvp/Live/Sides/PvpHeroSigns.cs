namespace Hexbanner;

/// <summary>Icons beside the heroes' faces in a live battle.</summary>
internal static class PvpHeroSigns
{
    private const string Field = "BattleFieldUI";

    /// <summary>Adds the chat icon, which shows that a tap on the hero opens the chat.</summary>
    /// <returns>The area of the icon, which is outside the hero's own.</returns>
    public static QvButton AddChat(BattleHero hero, BattlePlayerBase side)
    {
        const float IconWidth = 68, IconHeight = 60;
        var face = AddPlace(hero, "Chat", IconWidth, new Vector3(0, 152, 0));
        Add(face, "ChatIcon", Field, "chat_icon_empty", isMirrored: side.lookLeft);
        var bubble = Add(face, "ChatIconTriple", Field, "chat_icon2", isMirrored: side.lookLeft);
        if (bubble != null && Color.TryRead(Player.current.cache.vars.pvpColor ?? "", out var color))
            bubble.color = color;
        if (Player.current.cache.vars.pvpWeakIcon && Player.current.isWeakArmy)
            Add(face, "WeakArmy", Field, "sad_smile_icon", -2, -30, scale: 0.95f);
        return Kit.TapArea(face, 0, 0, IconWidth, IconHeight);
    }

    /// <summary>Adds a plate with the hero's mana, which is shown for all players in team battles.</summary>
    public static void AddMana(BattleHero hero, BattlePlayerBase side, QvTextMesh runesLabel)
    {
        const float PlateWidth = 72;
        var (face, isLeft) = (AddPlace(hero, "Mana", PlateWidth, new Vector3(0, -14, 0)), !side.lookLeft);
        Kit.Stretched(face, "pill", 0, 0, PlateWidth, 28).name = "BarMana";
        Add(face, "IconMana", "City", "mana", isLeft ? -20 : 20, 0, scale: 0.75f, isMirrored: !isLeft);
        var place = Kit.Group(face, "Text", z: -1);
        // The whole figure is mirrored there.
        place.localScale = new Vector3(isLeft ? 1 : -1, 1, 1);
        Utilities.AttachTo(runesLabel.transform, place, new Vector3(12, 0, 0));
        runesLabel.gameObject.SetActive(true);
        runesLabel.text = side.runes.ToString();
    }

    /// <summary>A place beside the hero's face. On narrow screens the heroes stand at the edges, so that it may have no room there.</summary>
    /// <param name="otherwise">The place for narrow screens, relative to the feet.</param>
    private static Transform AddPlace(BattleHero hero, string name, float width, Vector3 otherwise)
    {
        var place = Kit.Group(hero.transform, name);
        place.localPosition = Tables.faceLocation.GetValueOrDefault(hero.skinClassName);
        StayOnScreen.Add(place, width / 2, otherwise);
        return place;
    }

    private static QvSprite? Add(
        Transform face, string name, string bundle, string sprite, float x = 0, float y = 0, float scale = 1, bool isMirrored = false)
    {
        if (QvSpriteBundle.Load(bundle) is null)
            return null;
        var sign = Kit.Sprite(face, sprite, x, y, 0, bundle);
        sign.name = name;
        sign.transform.localScale = new Vector3(isMirrored ? -scale : scale, scale, 1);
        return sign;
    }
}
