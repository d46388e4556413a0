namespace Hexbanner;

/// <summary>A row of battles with a treasure behind the last. The map's story fills it in.</summary>
public sealed class ChallengeTreasureData
{
    /// <summary>Multiplies the gold of each battle.</summary>
    public float coeffGold;

    public ChallengeTreasure[] challenge = [];
    public ItemResourcesConfiguration? loot;
}

/// <summary>One battle of the row, and the picture that stands for it.</summary>
public readonly record struct ChallengeTreasure(string bundle, string portrait, ChallengeTreasureDataEnemy[] enemies);

/// <summary>A stack at the enemy slot of its place in the list.</summary>
public readonly record struct ChallengeTreasureDataEnemy(string id, int count);
