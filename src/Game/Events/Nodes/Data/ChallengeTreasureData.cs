namespace Hexbanner;

/// <summary>The battles of a treasure challenge. A map script routine creates this record.</summary>
public sealed class ChallengeTreasureData
{
    /// <summary>Multiplies the gold for each battle.</summary>
    public float coeffGold;

    public ChallengeTreasure[] challenge = [];
    public ItemResourcesConfiguration? loot;
}

/// <summary>One battle of the challenge, with the sprite that represents it.</summary>
public readonly record struct ChallengeTreasure(string bundle, string portrait, ChallengeTreasureDataEnemy[] enemies);

/// <summary>An enemy stack. Its index in the array is its slot on the field.</summary>
public readonly record struct ChallengeTreasureDataEnemy(string id, int count);
