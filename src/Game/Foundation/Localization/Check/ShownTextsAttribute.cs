namespace Hexbanner;

/// <summary>
/// Marks a static method that returns texts as players read them, with names and numbers in place. The check of the texts reads them
/// in every language.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ShownTextsAttribute : Attribute;
