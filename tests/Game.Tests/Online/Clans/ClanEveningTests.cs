/*
 * Plays one evening of three clan members against a single shared server. Each Device holds a
 * whole game, and the test enters it through Run with static lambdas that get their data as
 * arguments, so that nothing is carried from one game to another by accident. Until moves the
 * games, the network and the server forward together, while Skip jumps ahead on their clocks. The
 * steps of the one test build on each other: the clan must exist before anyone applies, roles
 * before trade and fights, and the stars must be earned before the week ends.
 */
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>A clan of three players, each with a complete game of his own, on one server.</summary>
public sealed class ClanEveningTests : GameTest
{
    private const float Tick = 0.1f;
    /// <summary>
    /// At 0.1 seconds a tick, 3000 ticks give a condition 300 seconds of table time before the test
    /// fails instead of hanging.
    /// </summary>
    private const int MaxTicks = 3000;

    private readonly LiveTable table = new();
    private readonly Device[] devices;

    public ClanEveningTests() => devices = [.. Enumerable.Range(0, 3).Select(table.GetDevice)];

    public override void Dispose()
    {
        base.Dispose();
        table.Dispose();
        // Checked last, so that errors recorded while the games and the table shut down count as
        // well.
        Assert.Empty(table.errors);
    }

    /// <summary>Updates all games, the network and the server until the condition is true.</summary>
    private void Until(Func<bool> condition)
    {
        // The condition runs once before each tick, so one that holds at once moves nothing, and
        // one with side effects is repeated until it succeeds.
        for (var tick = 0; !condition(); tick++)
        {
            Assert.True(tick < MaxTicks);
            foreach (var device in devices)
                device.Run(static () => LiveGame.Step(2, 0.05f));
            table.sockets.Deliver();
            table.clock.Advance(Tick);
            // Ticks 0, 10, 20 and so on reach the server, which is once per second of table time.
            if (tick % 10 == 0)
                table.server.Tick();
        }
    }

    private void Skip(TimeSpan time)
    {
        // The table and the devices have clocks of their own. All must jump by the same span, or
        // the games and the server would disagree about the running event.
        table.clock.Advance((float)time.TotalSeconds);
        foreach (var device in devices)
            device.Run(static time => Clock.Skip(time), time);
    }

    /// <summary>One player invites, the other accepts in the chat, and both see the result.</summary>
    private void Fight(Device host, Device guest, bool guestWins)
    {
        Until(() => guest.Run(static () => ClanPlayer.Accept()));
        // End works on the current battle scene, so both games must be in a running round first.
        Until(() => host.Run(static () => ClanPlayer.IsFighting()) && guest.Run(static () => ClanPlayer.IsFighting()));
        // The host always reports a victory. With guestWins false the two reports agree on one
        // winner, with true both sides have won, as in a raid.
        host.Run(static win => ClanPlayer.End(win), true);
        guest.Run(static win => ClanPlayer.End(win), guestWins);
        Until(() => host.Run(static () => ClanPlayer.HasResult()) && guest.Run(static () => ClanPlayer.HasResult()));
    }

    [Fact]
    public void ThreePlayersFoundAClanChatTradeFightAndOpenItsChest()
    {
        // ToArray runs the query at once and only once, so each player begins a single time, with
        // seeds 1 to 3, and names[i] belongs to devices[i].
        var names = devices.Select((device, seed) =>
        {
            device.Run(static seed => LiveGame.Begin(seed), seed + 1);
            return device.Run(static () => ClanPlayer.Begin());
        }).ToArray();
        // Late members get no chest, so skip events that are about to end.
        while (ClanEvents.Current(table.server) is var running
            && (ClanEvents.TypeOf(table.server, running) != ChestClanType.Stars || table.server.Now > running.Start.AddDays(2)))
            Skip(TimeSpan.FromDays(1));
        var leader = devices[0];
        var elder = devices[1];
        var member = devices[2];
        var clan = leader.Run(static () => ClanPlayer.Found("Night Larks"));

        leader.Run(static () => ClanPlayer.RequireAdmission());
        elder.Run(static clan => ClanPlayer.Apply(clan), clan);
        member.Run(static clan => ClanPlayer.Apply(clan), clan);
        // The first promotion admits the candidate as a member, the second makes him an elder. The
        // third player is promoted once, by that elder, and stays a member.
        leader.Run(static name => ClanPlayer.Promote(name), names[1]);
        leader.Run(static name => ClanPlayer.Promote(name), names[1]);
        elder.Run(static name => ClanPlayer.Promote(name), names[2]);
        Assert.Equal((int)ClanRole.Elder, elder.Run(static () => (int)ClanPlayer.GetRole()));
        Assert.Equal((int)ClanRole.Member, member.Run(static () => (int)ClanPlayer.GetRole()));

        member.Run(static () => ClanPlayer.Write("Who has <b>iron</b>?"));
        // The zero-width space after the bracket breaks the tag, so the reader sees it as text.
        Assert.Contains("Who has <\u200Bb>iron", leader.Run(static () => ClanPlayer.Read()));
        member.Run(static () => ClanPlayer.AskForIron());
        // Everyone begins with 5 iron, so the giver must end below 5 and the asker above it.
        Assert.True(leader.Run(static () => ClanPlayer.GiveOrTake(isOwn: false)) < 5);
        Assert.True(member.Run(static () => ClanPlayer.GiveOrTake(isOwn: true)) > 5);

        leader.Run(static () => ClanPlayer.InviteToDuel());
        Fight(leader, elder, guestWins: false);
        elder.Run(static () => ClanPlayer.InviteToRaid());
        Fight(elder, member, guestWins: true);
        Assert.Equal(2, leader.Run(static () => ClanPlayer.ReadResults()).Length);

        leader.Run(static name => ClanPlayer.Kick(name), names[2]);
        // Asks the server's database, because the windows of a game could still show an older
        // state.
        Assert.False(table.server.Db.Exists("select 1 from clan_member join account on id = account where name = ?1", names[2]));
        elder.Run(static () => ClanPlayer.EarnStars());
        Skip(TimeSpan.FromDays(7));
        Assert.True(elder.Run(static () => ClanPlayer.OpenChest()) > 0);
        Assert.All(devices, device => Assert.Empty(device.Run(static () => LiveGame.TakeErrors())));
    }
}
