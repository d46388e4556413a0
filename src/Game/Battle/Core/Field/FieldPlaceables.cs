namespace Hexbanner;

/// <summary>Marks the object below which an arena's own objects stand.</summary>
public sealed class FieldPlaceables : SingletonBehaviour<FieldPlaceables>;
