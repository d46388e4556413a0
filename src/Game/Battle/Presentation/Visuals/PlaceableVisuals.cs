/*
 * Dresses an object on the field according to its name and its type. AddTo finds the sprite by
 * name, then runs through independent type checks, so an object that is both Activatable and Trap
 * gets the help and the animation. Stack effects on the object are handed to EffectVisuals at the
 * end. The text keys and the help button are declared through attributes instead of being called
 * from AddTo.
 */
namespace Hexbanner;

/// <summary>Adds visuals and help texts to the objects on the field, by their names.</summary>
internal static class PlaceableVisuals
{
    /// <summary>Up to the knees of a human figure.</summary>
    private const float Size = 62;

    /// <summary>Nearly as wide as a tile.</summary>
    private const float PitSize = 84;

    /// <summary>
    /// The keys must equal the names of the game objects. They also serve as help ids and as parts
    /// of text keys: "IceTrap" needs "Placeables.IceTrap.Title" and
    /// "Placeables.IceTrap.Description".
    /// </summary>
    private static readonly Dictionary<string, string> sprites = new()
    {
        ["FireTrap"] = "trap_fire",
        ["IceTrap"] = "trap_ice",
        ["ArtificerMine"] = "mine",
        ["CookChicken"] = "chicken",
        ["DragonPoison"] = "puddle",
        ["PirateChest"] = "chest2",
        ["BanditChest"] = "chest1",
        ["LostPurse"] = "loot",
        ["CoveredPit"] = "pit",
    };

    public static void AddTo(Placeable placeable)
    {
        // An object that isn't listed gets nothing at all, not even the visuals of its stack
        // effects.
        if (!sprites.TryGetValue(placeable.gameObject.name, out var name))
            return;
        var node = placeable.gameObject.AddComponent<QvOpacityController>();
        var sprite = AddSprite(placeable.transform, name, placeable is JungleTrap ? PitSize : Size);
        if (placeable is Activatable activatable)
            AddHelp(activatable, name);
        if (placeable is Trap trap)
        {
            // Decided by the sprite: "trap_ice" freezes, while "trap_fire" and "mine" explode.
            trap.animation = AnimationBuilder.EffectForEach(name == "trap_ice" ? "ice_freeze" : "explosion", 1.4f);
            trap.animationEvent = AnimationBuilder.Act;
        }
        if (placeable is PlaceablePoison poison)
            poison.damageAnimation = AnimationBuilder.ForEach(
                name, builder => builder.Start(builder.OneShotEffect("poison_hit", sound: "fx_poison")).Build());
        if (placeable is JungleTrap pit)
        {
            (pit._coverSprite, pit._trapSprite) = (sprite, AddSprite(placeable.transform, "trap", PitSize));
            // The cover and the trap share one place and size, so the trap starts out invisible.
            pit._trapSprite.startOpacity = 0;
            pit._trapSpriteClosed = "trap_closed";
            (pit._wooshSound, pit._springSound) = ("fx_trap_woosh", "fx_trap_spring");
        }
        if (placeable is FieldChest chest)
        {
            chest.sprite = sprite;
            chest.opacityController = node;
            // Loot keeps its sprite when opened, while a chest shown as "chest2" changes to
            // "chest2_open", which must exist among the sprites.
            chest.openedAnimation = placeable is Loot ? name : name + "_open";
            chest.openSound = "ui_chest_open";
            chest.visualHeight = 50;
        }
        if (placeable is FieldChest opened)
            opened.targetAnimation = new AnimationBuilder(placeable.transform).OneShotEffect("coins", scale: 1.5f);
        EffectVisuals.AddTo(placeable.gameObject);
    }

    private static void AddHelp(Activatable placeable, string sprite)
    {
        placeable.helpId = placeable.gameObject.name;
        placeable.popupPrototype = Popup.Prototype<InfoPopup>();
        placeable.iconSpriteBundle = QvSpriteBundle.Load(BattleArt.Things);
        placeable.iconSprite = sprite;
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        sprites.Keys.SelectMany(id => new[] { $"Placeables.{id}.Title", $"Placeables.{id}.Description" });

    [Template("Battle/ThingHelp")]
    private static QvButton HelpTemplate()
    {
        var root = new GameObject("help");
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        var mark = Kit.Group(root.transform, "mark", 0, 22, -1);
        Kit.Sprite(mark, "round_green", 0, 0, size: 44);
        Kit.Label(mark, "?", 0, 1, TextLook.Title, size: 22);
        return root.AddComponent<QvButton>(
            it =>
            {
                // Reaches from -40 to 40 across and from -30 to 46 upwards, so it is larger than
                // the mark of size 44. The button starts disabled and transparent.
                it.TouchArea = new Rect(-40, -30, 80, 76);
                it.opacityController = node;
                it.IsEnabled = false;
            });
    }

    public static QvSprite AddSprite(Transform placeable, string name, float size = Size) =>
        Kit.Sprite(placeable, name, 0, 6, size, BattleArt.Things);
}
