namespace Hexbanner;

/// <summary>The level of a creature or spell: a row of stars up to five, above that a star with the number.</summary>
public static class CreatureStars
{
    internal const int MaxStars = 5;

    public static (QvSprite sprite, QvTextMesh label) Add(Transform parent, float x, float y, float width)
    {
        var sprite = Kit.Sprite(parent, "star_1", x, y, width);
        sprite.startSprite = "star";
        return (sprite, Kit.Label(parent, "", x, y, TextLook.Button, 17));
    }

    public static void Show(QvSprite sprite, QvTextMesh label, int level)
    {
        var isRow = level is >= 1 and <= MaxStars;
        label.text = isRow ? "" : level.ToString();
        sprite.Play(isRow ? $"{sprite.startSprite}_{level}" : sprite.startSprite);
    }
}
