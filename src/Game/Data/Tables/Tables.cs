namespace Hexbanner;

/// <summary>
/// The rules of the game that are the same for everybody: factions, levels, leagues, materials, grades,
/// groups of creatures. Built once; nobody changes a row, except the leagues, which the server may set.
/// </summary>
public static partial class Tables;
