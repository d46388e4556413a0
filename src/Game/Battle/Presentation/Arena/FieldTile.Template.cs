/*
 * Builds the tile that BattleArenas.Open uses as a template. Build creates the layers first and
 * then gives them to the FieldTile; AddGlow makes the sprites for the acting stack and gives them
 * to an ActiveStackMarker, which controls their opacity. A smaller z is closer to the viewer.
 */
namespace Hexbanner;

public sealed partial class FieldTile
{
    /// <summary>The height of a stack's plate relative to the centre of its tile.</summary>
    internal const float PlateHeight = -24;

    /// <summary>The z coordinate of the marker; plates are slightly in front of it.</summary>
    private const float RimDepth = 44.5f;

    /// <param name="isDark">Dark lines, for bright grounds such as snow and sand.</param>
    internal static GameObject Build(bool isDark)
    {
        var root = new GameObject("Tile");
        root.AddComponent<QvSprite>(it =>
            (it.spriteBundle, it.startSprite) = (QvSpriteBundle.Load(BattleArt.Bundle), isDark ? "tile_dark" : "tile"));
        var at = root.transform;
        // From back to front the layers are tile_active, indicator, border and tile_ripple, at
        // -0.1 to -0.4.
        var indicator = Layer(at, "", -0.2f);
        var border = Layer(at, "", -0.3f);
        var selected = AddGlow(at);
        root.AddComponent<FieldTile>(it =>
        {
            it.indicatorSprite = indicator;
            it.borderSprite = border;
            (it.selected, it.selected2) = (selected, selected);
        });
        return root;
    }

    private static ActiveStackMarker AddGlow(Transform tile)
    {
        var at = Kit.Group(tile, "Selected");
        var (lit, ripple) = (Layer(at, "tile_active", -0.1f), Layer(at, "tile_ripple", -0.4f));
        // Relative to the tile this is 44.5 - 145 = -100.5, which cancels the tile's own depth.
        var arrow = Layer(at, "turn_arrow", RimDepth - BattleArt.FieldDepth);
        var rim = Kit.Stretched(at, "selection", 0, PlateHeight, 54, 32, BattleArt.Bundle);
        rim.transform.localPosition += new Vector3(0, 0, RimDepth - BattleArt.FieldDepth);
        // Invisible and disabled is also the state in which the marker's Show(0) leaves
        // everything; PlayInternal enables it again.
        lit.startOpacity = 0;
        ripple.startOpacity = 0;
        rim.startOpacity = 0;
        arrow.startOpacity = 0;
        return at.gameObject.AddComponent<ActiveStackMarker>(
            it =>
            {
                it.tile = lit;
                it.ripple = ripple;
                it.rim = rim;
                it.arrow = arrow;
                it.enabled = false;
            });
    }

    private static QvSprite Layer(Transform tile, string sprite, float z)
    {
        var layer = Kit.Sprite(tile, sprite, 0, 0, bundle: BattleArt.Bundle);
        // Kit.Sprite is given only x and y here, so the depth is set afterwards.
        layer.transform.localPosition = new Vector3(0, 0, z);
        return layer;
    }
}
