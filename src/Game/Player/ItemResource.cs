namespace Hexbanner;

/// <summary>An amount of one crafting material.</summary>
public struct ItemResource(string? id, int amount)
{
    public string? id = id;
    public int amount = amount;
}
