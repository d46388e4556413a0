namespace Hexbanner;

public struct QvSpriteFontCharacter
{
    public char character;
    public int spriteIndex;
}

public struct QvSpriteFontKerningPair
{
    public char characterA;
    public char characterB;
    public float offset;
}

/// <summary>A font whose letters are the sprites of an atlas.</summary>
public sealed class QvSpriteFont : EngineObject
{
    public QvSpriteAtlas? atlas;
    public QvSpriteFontCharacter[] characters = [];
    public QvSpriteFontKerningPair[] kerningPairs = [];
}
