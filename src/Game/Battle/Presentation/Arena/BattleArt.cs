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

    private static QvBitmapFont? loadedNumbers;

    /// <summary>The font of what flies up over the field.</summary>
    public static QvBitmapFont numbers => loadedNumbers ??= Resources.Load<QvBitmapFont>("Fonts/Numbers")!;
}
