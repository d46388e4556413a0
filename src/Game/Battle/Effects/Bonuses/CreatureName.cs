namespace Hexbanner;

/// <summary>Names one kind of creature.</summary>
public struct CreatureName
{
    /// <summary>Its class name.</summary>
    public string name;
}
