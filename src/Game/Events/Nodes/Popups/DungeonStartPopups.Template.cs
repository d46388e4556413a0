/*
 * Builds the prototypes of the special dungeon start popups in code. Each Template method passes a
 * title and a callback to Special, and the callback adds what is particular to that popup and
 * stores it in the fields that the popup's other part uses later. Popups with special squad slots
 * also replace playerUnitPrototype by a slot built on OwnUnit. Sprites and texts set here are
 * often only initial values, which the configure methods or Set replace.
 */
namespace Hexbanner;

public sealed partial class DungeonLimitedBattleStartPopup
{
    [Template("Popups/DungeonLimitedBattleStartPopup")]
    private static DungeonLimitedBattleStartPopup Template() => Special<DungeonLimitedBattleStartPopup>(
        "DungeonLimitedBattleStartPopup.Title", "", hasAuto: false, (it, at) =>
        {
            var medal = BetweenArmies(at);
            Kit.Sprite(medal, "round_violet", 0, 0, 96);
            // "archer" is only the initial sprite: ConfigureKind plays data.typeClass on it. At 70
            // against 96, the icon leaves a rim of the medal visible.
            it.iconClassRight = Kit.Sprite(medal, "archer", 0, 0, 70);
            it.playerUnitPrototype = Templates.Of(UnitWithClass);
        });

    private static DungeonLimitedBattleStartUnitPlayer UnitWithClass()
    {
        var unit = OwnUnit<DungeonLimitedBattleStartUnitPlayer>();
        // Below the corner, which is covered by the numbers of the row above.
        var sign = Kit.Group(unit.icon.transform.parent!, "class", -32, 19);
        Kit.Sprite(sign, "round_violet", 0, 0, 42);
        // Must be assigned, because Set plays the profession's icon on it whenever the slot is
        // filled, and null for an empty slot.
        unit.classIcon = Kit.Sprite(sign, "archer", 0, 0, 26);
        return unit;
    }
}

public sealed partial class DungeonSurvivalBattleStartPopup
{
    [Template("Popups/DungeonSurvivalBattleStartPopup")]
    private static DungeonSurvivalBattleStartPopup Template() => Special<DungeonSurvivalBattleStartPopup>(
        "DungeonSurvivalBattleStartPopup.Title", "", hasAuto: false, (it, at) =>
        {
            var total = Kit.Group(at, "total", belowEnemies.X, belowEnemies.Y, -1);
            Kit.Stretched(total, "pill", 0, 0, 240, 42);
            // Stays empty until ConfigureEnemyPanel writes the total. The text is fitted to 220,
            // which keeps a margin of 10 on both sides of the 240 wide pill.
            it.countLabel = Kit.Label(total, "", 0, 0, TextLook.Button, 22);
            FitText.Add(it.countLabel, 220);
        });
}

public sealed partial class FactionDungeonBattleStartPopup
{
    /// <summary>
    /// The bundle is that of one faction, but ConfigureKind swaps it for the current faction's and
    /// keeps the sprite name, so "button_hero" has to exist in each faction's bundle.
    /// </summary>
    [Template("Popups/FactionDungeonBattleStartPopup")]
    private static FactionDungeonBattleStartPopup Template() => Special<FactionDungeonBattleStartPopup>(
        "FactionDungeonBattleStartPopup.Title", "", hasAuto: true, (it, at) =>
            it.factionIcon = Kit.Sprite(BetweenArmies(at), "button_hero", 0, 0, 96, "WorldMapUI-Knights"));
}

public sealed partial class RandomDungeonBattleStartPopup
{
    [Template("Popups/RandomDungeonBattleStartPopup")]
    private static RandomDungeonBattleStartPopup Template() => Special<RandomDungeonBattleStartPopup>(
        "RandomDungeonBattleStartPopup.Title", "", hasAuto: true, (it, at) => it.playerUnitPrototype = Templates.Of(UnitInFog));

    /// <summary>
    /// The method shares its name with the slot class. Templates.Of receives the method, while the
    /// return type and the type argument of OwnUnit mean the class.
    /// </summary>
    private static UnitInFog UnitInFog()
    {
        var unit = OwnUnit<UnitInFog>();
        Kit.Label(unit.icon.transform.parent!, "?", 0, 0, TextLook.Title, 50);
        return unit;
    }
}

public sealed partial class RestrictedSquadDungeonBattleStartPopup
{
    [Template("Popups/RestrictedSquadDungeonBattleStartPopup")]
    private static RestrictedSquadDungeonBattleStartPopup Template() => Special<RestrictedSquadDungeonBattleStartPopup>(
        "RestrictedSquadDungeonBattleStartPopup.Title", "", hasAuto: true,
        (it, at) => it.playerUnitPrototype = Templates.Of(LockableUnit));

    private static RestrictedSquadBattleStartUnitPlayer LockableUnit()
    {
        var unit = OwnUnit<RestrictedSquadBattleStartUnitPlayer>();
        unit.lockLabel = Kit.Sprite(unit.icon.transform.parent!, "lock", 0, 0, 52);
        return unit;
    }
}
