namespace Hexbanner;

/// <summary>A star for each upgrade that an item can have; those that it has are lit.</summary>
public sealed class LevelStars : Component
{
    private const int Most = 5;

    public QvSprite[] stars;

    public static LevelStars Add(Transform parent, float size = 28)
    {
        var row = Kit.Row(parent, gap: 2);
        var stars = new QvSprite[Most];
        for (var i = 0; i < Most; i++)
            stars[i] = Kit.Icon(row, "star_empty", size);
        return row.gameObject.AddComponent<LevelStars>(it => it.stars = stars);
    }

    /// <summary>An item that can't be upgraded, or so often that stars can't count it, has none.</summary>
    public void Show(int level, int upgradeLevels)
    {
        for (var i = 0; i < Most; i++)
        {
            stars[i].opacity = i < upgradeLevels && upgradeLevels <= Most ? 1 : 0;
            stars[i].Play(i < level ? "star_full" : "star_empty");
        }
    }
}
