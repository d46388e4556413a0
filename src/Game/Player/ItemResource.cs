namespace Hexbanner;

/// <summary>An amount of one material.</summary>
public struct ItemResource
{
    public string? id;
    public int amount;
}
