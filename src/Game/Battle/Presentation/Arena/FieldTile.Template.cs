namespace Hexbanner;

public sealed partial class FieldTile
{
    /// <summary>The middle of a stack's plate, seen from that of its tile.</summary>
    internal const float PlateHeight = -24;

    /// <summary>Plates lie a little nearer than this.</summary>
    private const float RimDepth = 44.5f;

    /// <param name="isDark">For snow and sand.</param>
    internal static GameObject Build(bool isDark)
    {
        var root = new GameObject("Tile");
        root.AddComponent<QvSprite>(it =>
            (it.spriteBundle, it.startSprite) = (QvSpriteBundle.Load(BattleArt.Bundle), isDark ? "tile_dark" : "tile"));
        var at = root.transform;
        var indicator = Layer(at, "", -0.2f);
        var border = Layer(at, "", -0.3f);
        var glow = Kit.Group(at, "Selected").gameObject;
        var lit = Layer(glow.transform, "tile_active", -0.1f);
        var rim = Kit.Stretched(glow.transform, "selection", 0, PlateHeight, 54, 32, BattleArt.Bundle);
        rim.transform.localPosition += new Vector3(0, 0, RimDepth - BattleArt.FieldDepth);
        (lit.startOpacity, rim.startOpacity) = (0, 0);
        var selected = glow.AddComponent<TileGlow>(it => (it.tile, it.rim, it.enabled) = (lit, rim, false));
        root.AddComponent<FieldTile>(it =>
        {
            (it.indicatorSprite, it.borderSprite) = (indicator, border);
            (it.selected, it.selected2) = (selected, selected);
        });
        return root;
    }

    private static QvSprite Layer(Transform tile, string sprite, float z)
    {
        var layer = Kit.Picture(tile, sprite, 0, 0, 0, BattleArt.Bundle);
        layer.transform.localPosition = new Vector3(0, 0, z);
        return layer;
    }
}
