namespace Hexbanner;

/// <summary>
/// Marks an AI rule with the names of the abilities that it evaluates. The type of the method's first parameter is the class that
/// these abilities must have.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class WeighsAttribute(params string[] names) : Attribute
{
    public string[] names { get; } = names;
}
