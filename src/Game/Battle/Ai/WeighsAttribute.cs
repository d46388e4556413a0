namespace Hexbanner;

/// <summary>
/// Marks a rule of the computer with the names of the abilities that it weighs. The first parameter of the method
/// tells what kind of ability it can read.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class WeighsAttribute(params string[] names) : Attribute
{
    public string[] names { get; } = names;
}
