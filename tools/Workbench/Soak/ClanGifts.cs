/*
 * Tests that gifts between two clan members survive network errors without loss or duplication.
 * Play sets up a server and two devices, then for each gift posts a request, lets the giver and
 * then the asker press the button, and compares what each owns before and after. Press chooses the
 * network error and repeats the clicks through ClanMate, which runs inside the device. Play is an
 * iterator, so nothing happens until its result is enumerated.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// Two people of one clan, each with a game of his own, give to each other while requests are lost. What one gives, the other must
/// get exactly once.
/// </summary>
internal sealed class ClanGifts(int seed)
{
    /// <summary>
    /// Keep both lists equally long: Play draws the index for either from the length of resources.
    /// </summary>
    public static readonly string[] resources = ["iron", "wood", "powder"], creatures = ["Footman", "Archer", "Healer"];

    private const int MostPieces = 4;
    private const float SecondsBetween = 9 * 3600;

    private static readonly string[] actions = ["reserveExchangeOperation", "save"];

    private readonly Random chance = new(seed);

    /// <returns>A description of each gift that has gone wrong.</returns>
    public IEnumerable<string> Play(int gifts)
    {
        using var table = new LiveTable();
        Device[] devices = [table.GetDevice(0), table.GetDevice(1)];
        var clan = Clans.Insert(table.server, "Lantern Bearers", Clan.AnyLanguage);
        // AI players only become candidates, who give nothing.
        table.server.Db.Run("update clan set entry = ?2 where id = ?1", clan, (int)ClanEntryType.Premoderated);
        var accounts = devices.Select((device, place) => (long)device.Run(static seed => LiveGame.Begin(seed), seed + place)).ToArray();
        foreach (var (place, account) in accounts.Index())
            Clans.Add(table.server, account, clan, place == 0 ? ClanRole.Leader : ClanRole.Member, firstEvent: 1);
        // The players get their goods only now, after both have joined the clan, and before the
        // first count.
        foreach (var device in devices)
            device.Run(static () => ClanMate.Begin());
        for (var gift = 0; gift < gifts; gift++)
        {
            // The roles alternate: in gift 0 the second device gives to the first, in gift 1 the
            // reverse.
            var (asks, gives) = (gift % 2, 1 - gift % 2);
            var isCreature = chance.Next(2) == 0;
            var thing = (isCreature ? creatures : resources)[chance.Next(resources.Length)];
            Server.ClanRequests.Post(table.server, ClanMember.Find(table.server, accounts[asks])!,
                isCreature ? ClanMessageKind.CreatureRequest : ClanMessageKind.ResourceRequest, thing, chance.Next(1, MostPieces + 1), table.server.Now);
            // Takes the last request in the asker's list as the one just posted.
            var request = ClanRequest.FindOf(table.server, accounts[asks])[^1].Id;
            var before = devices.Select(device => device.Run(static thing => ClanMate.Count(thing), thing)).ToArray();
            // The presses happen while this text is built, from left to right. The giver has to
            // come first, because the asker can only collect what was given.
            var how = $"{thing}, {Press(devices[gives], request)}, {Press(devices[asks], request)}";
            var given = before[gives] - devices[gives].Run(static thing => ClanMate.Count(thing), thing);
            var taken = devices[asks].Run(static thing => ClanMate.Count(thing), thing) - before[asks];
            // If one goes from 200 to 197, the other must go from 200 to 203. The check for less
            // than 1 catches a gift that never happened, where 0 equals 0.
            if (given < 1 || given != taken)
                yield return $"gift {gift} ({how}): one has given {given}, and the other got {taken}";
            foreach (var error in devices.SelectMany(device => device.Run(static () => LiveGame.TakeErrors())).Concat(table.errors))
                yield return $"gift {gift} ({how}): {error}";
            // Clear only after the loop, which still reads this list.
            table.errors.Clear();
            table.clock.Advance(SecondsBetween);
            // The devices' clocks must move as far as the server's, or the two would disagree
            // about the time.
            foreach (var device in devices)
                device.Run(static seconds => Clock.Skip(TimeSpan.FromSeconds(seconds)), SecondsBetween);
        }
    }

    /// <summary>Presses the button until something has happened, while requests are lost.</summary>
    private string Press(Device device, long request)
    {
        // Lost request, lost reply and no error are equally likely.
        var (action, error) = (actions[chance.Next(actions.Length)], chance.Next(3) switch
        {
            0 => NetworkError.LoseRequest,
            1 => NetworkError.LoseReply,
            _ => (NetworkError?)null,
        });
        // With an error there are three presses: two while it lasts and one after Settle has
        // repaired the network. The repetition gives a lost gift another chance, and would expose
        // one that is counted twice.
        if (error is { } fault)
        {
            device.Run(static fault => ClanMate.Disturb(fault.Action, fault.Error), (Action: action, Error: (int)fault));
            device.Run(static request => ClanMate.Press(request), request);
        }
        device.Run(static request => ClanMate.Press(request), request);
        // Waits until no exchange is pending and the player is saved, so that the counts in Play
        // see a finished state.
        var isSettled = device.Run(static () => ClanMate.Settle());
        if (error is not null)
            device.Run(static request => ClanMate.Press(request), request);
        return (error is null ? "no error" : $"{error} of {action}") + (isSettled ? "" : ", not completed");
    }
}
