/*
 * Builds the raid start popup's widgets in code and opens it in three examples with canned server
 * replies. Template only creates the fields, with empty texts; the rest of the class fills them
 * once its battle request is answered. The examples set the reply and some fields after Spawn, so
 * they count on the configuration step running later than that.
 */
namespace Hexbanner;

public sealed partial class RaidbossBattleStartPopup
{
    [Template("Popups/RaidbossBattleStartPopup")]
    private static RaidbossBattleStartPopup Template() => Kit.Popup<RaidbossBattleStartPopup>((it, at) =>
    {
        const float Height = 190, Leader = 230, Tile = 86;
        var window = Kit.Window(at, "RaidbossBattleStartPopup.Title", WindowStyle.Night, SquadPage.Width + 46);
        it.ground = Kit.Landscape(window.content, SquadPage.Width, Height);
        var enemies = it.ground.transform;
        // The leader gets the left 230 of the stage's 914. Positions count from the middle, so
        // that strip's centre is (230 - 914) / 2 = -342.
        it.leader = Kit.Figure(enemies, 140, widest: Leader - 20).At((Leader - SquadPage.Width) / 2, 12 - Height / 2);
        var side = Kit.Column(enemies, gap: 12).At(Leader / 2, 0);
        var heading = Kit.Row(side, gap: 36);
        it.attackText = Kit.Text(heading, "", TextLook.Title, 27);
        it.goldFactor = Kit.Text(heading, "", TextLook.Button, 22);
        var line = Kit.Row(side, gap: 6);
        // PreparePopup indexes these by place up to N_ENEMY_UNITS, so there must be exactly that
        // many.
        it.enemyUnits = [.. Enumerable.Range(0, N_ENEMY_UNITS).Select(_ => Kit.Tile(line, Tile))];
        it.playerArmyLabel = Kit.Text(side, "", TextLook.Button, 22);
        FitText.Add(it.playerArmyLabel, SquadPage.Width - Leader - 20);
        AddSquad(it, window);
    });

    [Example("raid-start")]
    private static void Show()
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        var popup = Spawn(Prototype<RaidbossBattleStartPopup>());
        SampleReplies.Give(popup, "getRaidbossBattle", RaidSamples.MakeBattle());
        popup.complexity = BossComplexity.Hard;
        popup.isRaidbossBattle = true;
    }

    [Example("raid-join")]
    private static void ShowJoining()
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        // This overload sets connected, so the tiles show the army passed here and not the one in
        // the reply.
        var popup = Spawn(RaidSamples.Guard, false, ["Footman", "Archer", "Healer"]);
        SampleReplies.Give(popup, "getRaidbossBattle", RaidSamples.MakeBattle());
        popup.isRaidbossBattle = true;
    }

    /// <summary>Joins a campaign battle in which a clan member has asked for help.</summary>
    [Example("raid-help")]
    private static void ShowHelp()
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        var popup = Spawn(["Bandit", "ArcherBandit", "Wulf"], true, ["Orc", "Goblin", "Wulf"]);
        // With ignoreArmy the reply passes without seven names. Three enemies are given, so the
        // other four tiles are hidden.
        SampleReplies.Give(popup, "getRaidbossBattle", new JObject { ["ignoreArmy"] = true });
        popup.isRaidbossBattle = true;
    }
}
