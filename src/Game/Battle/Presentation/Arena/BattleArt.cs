namespace Hexbanner;

/// <summary>Sizes and images shared by all parts of the battlefield.</summary>
internal static class BattleArt
{
    public const string Bundle = "BattleFieldUI";
    public const string Things = "Field";
    public const string Effects = "BattleEffects";

    /// <summary>The z coordinate of the tiles; everything else on the field is in front of them.</summary>
    public const float FieldDepth = 145;

    public const float BackdropDepth = 200;

    /// <summary>A human figure is 170 units high, and is shown at half that size.</summary>
    public const float FigureScale = 0.5f;

    /// <summary>The height of the feet relative to the centre of the tile.</summary>
    public const float Feet = -12;

    public const float HeroScale = 0.6f;

    public const float EffectScale = 0.55f;

    /// <summary>The height above the centre of the tile at which effects on a stack are centred.</summary>
    public const float Chest = 30;

    /// <summary>The start position of projectiles, relative to the centre of the tile, for an archer who faces right.</summary>
    public static readonly Vector2 Hand = new(26, 34);

    /// <summary>The colour of the tile below stacks of the player's side.</summary>
    public static readonly Color OwnGround = Color.Hex("#2F62D8").WithAlpha(0.75f);
    public static readonly Color EnemyGround = Color.Hex("#D8303A").WithAlpha(0.75f);

    // The size of the font, and the distance from the upper edge of a line to the centre of its digits.
    private const float FontSize = 36;
    private const float MiddleOfFigures = 20;

    /// <summary>A floating number made of prerendered glyphs with an outline.</summary>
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
