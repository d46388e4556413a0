namespace Hexbanner;

public sealed partial class DungeonLimitedBattleStartPopup
{
    [Template("Popups/DungeonLimitedBattleStartPopup")]
    private static DungeonLimitedBattleStartPopup Template() =>
        Special<DungeonLimitedBattleStartPopup>("DungeonLimitedBattleStartPopup.Title", (it, at) =>
        {
            var sign = Kit.Group(at, "sign", 0, 210, z: -1);
            Kit.Icon(sign, "round_violet", 110);
            it.iconClassRight = Kit.Icon(sign, "archer", 56);
        });
}

public sealed partial class DungeonSurvivalBattleStartPopup
{
    [Template("Popups/DungeonSurvivalBattleStartPopup")]
    private static DungeonSurvivalBattleStartPopup Template() =>
        Special<DungeonSurvivalBattleStartPopup>("DungeonSurvivalBattleStartPopup.Title", (it, at) =>
            it.countLabel = Kit.Label(Kit.Group(at, "count", 192, 42, z: -1), "", 0, 0, TextLook.Button, 32, TextAnchor.MiddleLeft));
}

public sealed partial class FactionDungeonBattleStartPopup
{
    [Template("Popups/FactionDungeonBattleStartPopup")]
    private static FactionDungeonBattleStartPopup Template() =>
        Special<FactionDungeonBattleStartPopup>("FactionDungeonBattleStartPopup.Title", (it, at) =>
            it.factionIcon = Kit.Picture(Kit.Group(at, "people", z: -1), "hero", 0, 60, 130, "BattleEndPopup-Knights"));
}

public sealed partial class RandomDungeonBattleStartPopup
{
    [Template("Popups/RandomDungeonBattleStartPopup")]
    private static RandomDungeonBattleStartPopup Template() =>
        Special<RandomDungeonBattleStartPopup>("RandomDungeonBattleStartPopup.Title", (it, at) => { });
}

public sealed partial class RestrictedSquadDungeonBattleStartPopup
{
    [Template("Popups/RestrictedSquadDungeonBattleStartPopup")]
    private static RestrictedSquadDungeonBattleStartPopup Template() =>
        Special<RestrictedSquadDungeonBattleStartPopup>(
            "RestrictedSquadDungeonBattleStartPopup.Title", (it, at) => it.playerUnitPrototype = Templates.Of(LockableUnit));

    private static RestrictedSquadBattleStartUnitPlayer LockableUnit()
    {
        var unit = OwnUnit<RestrictedSquadBattleStartUnitPlayer>();
        unit.lockLabel = Kit.Picture(unit.icon.transform.parent!, "lock", 0, 0, 52);
        return unit;
    }
}
