namespace Hexbanner;

/// <summary>Marks the parent of the arena's own objects.</summary>
public sealed class FieldPlaceables : SingletonBehaviour<FieldPlaceables>;
