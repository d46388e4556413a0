namespace Hexbanner;

public sealed partial class DungeonLimitedBattleStartPopup
{
    [Template("Popups/DungeonLimitedBattleStartPopup")]
    private static DungeonLimitedBattleStartPopup Template() =>
        Special<DungeonLimitedBattleStartPopup>("DungeonLimitedBattleStartPopup.Title", (it, at) =>
            it.iconClassRight = Kit.Picture(at, "archer", 0, 90, 64));
}

public sealed partial class DungeonSurvivalBattleStartPopup
{
    [Template("Popups/DungeonSurvivalBattleStartPopup")]
    private static DungeonSurvivalBattleStartPopup Template() =>
        Special<DungeonSurvivalBattleStartPopup>("DungeonSurvivalBattleStartPopup.Title", (it, at) =>
            it.countLabel = Kit.Label(at, "", 300, 42, TextLook.PaperBold, 30, TextAnchor.MiddleLeft));
}

public sealed partial class FactionDungeonBattleStartPopup
{
    [Template("Popups/FactionDungeonBattleStartPopup")]
    private static FactionDungeonBattleStartPopup Template() =>
        Special<FactionDungeonBattleStartPopup>("FactionDungeonBattleStartPopup.Title", (it, at) =>
            it.factionIcon = Kit.Picture(at, "hero", 0, 90, 110, "BattleEndPopup-Knights"));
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
