namespace Hexbanner;

public static partial class Tables
{
    /// <summary>The position of the hero's face, by skin.</summary>
    public static readonly Dictionary<string, Vector3> faceLocation = new()
    {
        ["NorthernCommon"] = new(-50, 85, -2),
        ["NorthernStudent"] = new(-50, 85, -2),
        ["KnightsCommon"] = new(-50, 90, -2),
        ["KnightsArmored"] = new(-50, 90, -2),
        ["KnightsAdept"] = new(-50, 90, -2),
        ["PiratesCommon"] = new(-50, 80, -2),
        ["PiratesCaptainHook"] = new(-50, 80, -2),
        ["RoguesCommon"] = new(-43, 85, -2),
        ["RoguesArabic"] = new(-43, 85, -2),
        ["RoguesGentleman"] = new(-43, 85, -2),
        ["AcademyCommon"] = new(-40, 85, -2),
        ["AcademyChinese"] = new(-40, 85, -2),
        ["AcademyPyromancer"] = new(-38, 80, -2),
        ["OrcsCommon"] = new(-40, 90, -2),
        ["OrcsPeaceful"] = new(-40, 90, -2),
        ["OrcsDark"] = new(-40, 90, -2),
        ["UndeadCommon"] = new(-45, 95, -2),
        ["UndeadDeath"] = new(-45, 95, -2),
        ["ElvesCommon"] = new(-40, 90, -2),
        ["ElvesArmored"] = new(-40, 90, -2),
        ["DemonsCommon"] = new(-32, 75, -2),
        ["DemonsWhite"] = new(-35, 75, -2),
        ["DemonsFiend"] = new(-40, 90, -2),
        ["DwarfCommon"] = new(-32, 75, -2),
        ["DwarfWorker"] = new(-32, 75, -2),
        ["DwarfKing"] = new(-32, 75, -2),
    };

    /// <summary>Skins that float over the world map, with their speed.</summary>
    public static readonly Dictionary<string, float> ExtraWalkingSkin = new()
    {
        ["DemonsCommon"] = 1.25f,
        ["DemonsWhite"] = 1.25f,
    };
}
