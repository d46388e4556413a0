namespace Hexbanner;

/// <summary>An amulet grows by its number: five of one grade make one of the next.</summary>
public sealed partial class ItemAmulet : Item
{
    /// <summary>The first part of its icon names; the grade's name follows.</summary>
    public string startIconSprite = "";
}
