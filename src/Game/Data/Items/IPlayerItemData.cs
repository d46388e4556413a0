namespace Hexbanner;

/// <summary>An owned item as needed by screens and battles: the player's own, or one of a recorded opponent.</summary>
public interface IPlayerItemData
{
    string name { get; }
    Item? item { get; }
    int level { get; }
    int amount { get; }
    string extraData { get; }
}
