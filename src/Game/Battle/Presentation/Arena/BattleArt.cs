namespace Hexbanner;

/// <summary>Measures and pictures that all parts of the battle field share.</summary>
internal static class BattleArt
{
    public const string Bundle = "BattleFieldUI";
    public const string Things = "Field";
    public const string Effects = "BattleEffects";

    /// <summary>The depth of the tiles; everything on the field is nearer.</summary>
    public const float FieldDepth = 145;

    public const float BackdropDepth = 200;

    /// <summary>A man is 170 units high in his figure, and stands on the field at half that size.</summary>
    public const float FigureScale = 0.5f;

    /// <summary>The feet, seen from the middle of the tile.</summary>
    public const float Feet = -12;

    public const float HeroScale = 0.6f;

    public const float EffectScale = 0.55f;

    /// <summary>Effects are drawn around the chest of their target, this far above the middle of its tile.</summary>
    public const float Chest = 30;

    /// <summary>Where shots leave, seen from the middle of the tile and an archer who looks to the right.</summary>
    public static readonly Vector2 Hand = new(26, 34);

    /// <summary>Everybody stands on the colour of his side.</summary>
    public static readonly Color OwnGround = Color.Hex("#2F62D8").WithAlpha(0.75f);
    public static readonly Color EnemyGround = Color.Hex("#D8303A").WithAlpha(0.75f);

    // The font's size in units, and how far the middle of its figures lies below the upper edge of their line.
    private const float FontSize = 36;
    private const float MiddleOfFigures = 20;

    /// <summary>A number in ready letters with a contour, as they rise over the field.</summary>
    public static QvTextLabel Number(
        Transform parent, float x, float y, float size, string color, string font = "Fonts/Battle") =>
        Kit.Group(parent, "number", x, y).gameObject.AddComponent<QvTextLabel>(it =>
        {
            (it.font, it.startColor) = (Resources.Load<QvBitmapFont>(font), Color.Hex(color));
            it.opacityController = parent.gameObject.GetComponentInParent<QvOpacityController>();
            var scale = size / FontSize;
            it.startScale = new Vector2(scale);
            it.startOffset = new Vector2(0, MiddleOfFigures * scale);
        });
}
