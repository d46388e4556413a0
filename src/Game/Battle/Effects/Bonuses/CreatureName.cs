namespace Hexbanner;

/// <summary>A reference to one kind of creature.</summary>
public struct CreatureName
{
    /// <summary>The class name of the creature.</summary>
    public string name;
}
