namespace Hexbanner;

/// <summary>Shows the upgrade level of an item as filled and empty stars.</summary>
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

    /// <summary>Hides the stars when the item has no upgrades, or more than there are stars.</summary>
    public void Show(int level, int upgradeLevels)
    {
        for (var i = 0; i < Most; i++)
        {
            stars[i].opacity = i < upgradeLevels && upgradeLevels <= Most ? 1 : 0;
            stars[i].Play(i < level ? "star_full" : "star_empty");
        }
    }
}
