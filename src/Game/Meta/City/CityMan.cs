namespace Hexbanner;

/// <summary>Somebody in the city who stands for a friend of the player.</summary>
public sealed class CityMan : Component
{
    public string invName = "";
    public string id = "";
    public bool isFemale;

    /// <summary>He stands for a friend. Others can't be seen.</summary>
    public bool isActive;
}
