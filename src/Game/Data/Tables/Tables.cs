namespace Hexbanner;

/// <summary>
/// Constant rules of the game: factions, levels, leagues, resources, grades, groups of creatures. Created once and never changed,
/// except for the leagues, which the server can set.
/// </summary>
public static partial class Tables;
