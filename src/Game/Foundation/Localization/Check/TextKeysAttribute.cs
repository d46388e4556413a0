namespace Hexbanner;

/// <summary>
/// Marks a static method that names texts whose keys are put together from parts, such as the title of every
/// creature. The check of the texts finds those that are missing.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TextKeysAttribute : Attribute;
