/*
 * Dresses a Placeable by looking up its object's name in a table, adding an opacity controller and
 * a sprite, and then filling in the fields that its class has for animations and sounds. Dress
 * ends by handing the object to EffectDresser for the visuals of its effects. AddPicture can also
 * be used alone, for a picture of the same size and layer.
 */
namespace Hexbanner;

/// <summary>Gives the things on the field their pictures, by their names.</summary>
internal static class PlaceableDresser
{
    /// <summary>As high as a man's knee.</summary>
    private const float Size = 62;

    private static readonly Dictionary<string, string> sprites = new()
    {
        ["FireTrap"] = "trap_fire", ["IceTrap"] = "trap_ice", ["ArtificerMine"] = "mine", ["CookChicken"] = "chicken",
        ["DragonPoison"] = "puddle", ["PirateChest"] = "chest2", ["BanditChest"] = "chest1",
    };

    public static void Dress(Placeable thing)
    {
        // An unlisted name leaves the thing untouched, without even the visuals of its effects.
        if (!sprites.TryGetValue(thing.gameObject.name, out var name))
            return;
        var node = thing.gameObject.AddComponent<QvOpacityController>();
        var sprite = AddPicture(thing.transform, name);
        // Only "trap_ice" freezes; a Trap with any other listed picture explodes.
        if (thing is Trap trap)
            (trap.animation, trap.animationEvent) = (
                Choreography.EffectForEach(name == "trap_ice" ? "ice_freeze" : "explosion", 1.4f), Choreography.Act);
        if (thing is PlaceablePoison poison)
            poison.damageAnimation = Choreography.ForEach(
                name, stage => stage.Start(stage.Flourish("poison_hit", sound: "fx_poison")).Build());
        // Uses the sprite and controller made above, and "chest1" opens as "chest1_open".
        if (thing is FieldChest chest)
            (chest.sprite, chest.opacityController, chest.openedAnimation, chest.openSound, chest.visualHeight) =
                (sprite, node, name + "_open", "ui_chest_open", 50);
        if (thing is FieldChest opened)
            opened.targetAnimation = new Choreography(thing.transform).Flourish("coins", scale: 1.5f);
        EffectDresser.Dress(thing.gameObject);
    }

    public static QvSprite AddPicture(Transform thing, string name) =>
        Kit.Picture(thing, name, 0, 6, Size, BattleArt.Things);
}
