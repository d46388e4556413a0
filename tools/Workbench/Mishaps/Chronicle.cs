namespace Hexbanner.Workbench;

/// <summary>
/// Remembers what each person has done, and where it was written down. What the device or the server has of him must be there when he comes
/// back to the device, unless he has played on both devices.
/// </summary>
internal sealed class Chronicle
{
    /// <summary>The place of the server, beside those of the devices.</summary>
    public const int Server = -1;

    /// <summary>The device of each deed.</summary>
    private readonly List<int> devices = [];

    /// <summary>Those of which the server had to hear at once.</summary>
    private readonly HashSet<int> important = [];

    /// <summary>What was written down for a person, by place.</summary>
    private readonly Dictionary<(string Person, int Place), HashSet<int>> written = [];

    /// <summary>The devices that have had a session of a person, with the number of deeds until it ended.</summary>
    private readonly Dictionary<string, List<(int Device, int End)>> sessions = [];

    public int AddDeed(int device, bool isImportant)
    {
        if (isImportant)
            important.Add(devices.Count);
        devices.Add(device);
        return devices.Count - 1;
    }

    public void Write(string person, int place, IEnumerable<int> deeds) => Of(written, (person, place)).UnionWith(deeds);

    /// <summary>The server has lost something. Only what still lies somewhere must come back.</summary>
    public void Forget() => written.Clear();

    /// <summary>The server knows this session, so it is the person's latest.</summary>
    public void NoteSession(string person, int device)
    {
        if (!sessions.TryGetValue(person, out var all))
            sessions[person] = all = [];
        if (all.Count > 0 && all[^1].Device == device)
            return;
        if (all.Count > 0)
            all[^1] = (all[^1].Device, devices.Count);
        all.Add((device, int.MaxValue));
    }

    /// <summary>Compares the game that a person finds with what he has done, and with what he was told.</summary>
    /// <param name="hasSession">False if he plays without the server, or doesn't know yet that his session has ended.</param>
    public IEnumerable<string> Enter(string person, int device, bool hasSession, int[] deeds, string[] messages)
    {
        var (here, there) = (Of(written, (person, device)), Of(written, (person, Server)));
        var lost = here.Except(deeds).ToList();
        // Small changes are only sure on the disk.
        if (hasSession && there.Except(deeds).Intersect(important).ToList() is { Count: > 0 } received)
            yield return $"{person} has lost {string.Join(' ', received)}, which the server had, and has {string.Join(' ', deeds)}";
        else if (lost.Exists(deed => !WasContinuedElsewhere(person, deed)))
            yield return $"{person} has lost {string.Join(' ', lost)} and has {string.Join(' ', deeds)}";
        else if (lost.Exists(deed => devices[deed] == device && important.Contains(deed))
            && !messages.Any(message => message is "SaveNotice.OtherDevice" or "SaveNotice.OlderServerCopy"))
            yield return $"{person} isn't told that {string.Join(' ', lost)} is missing";
        if (deeds.Distinct().Count() != deeds.Length)
            yield return $"{person} has deeds twice: {string.Join(' ', deeds)}";
        var wasElsewhere = sessions.TryGetValue(person, out var all) && all[^1].Device != device;
        foreach (var message in messages)
            if (message is "SaveNotice.OtherDevice" or "LobbyScreen.AnotherDeviceEnter" or "LobbyScreen.ContinueWithAnotherDeviceEnter" && !wasElsewhere)
                yield return $"{person} reads {message}, but was on no other device";
        here.IntersectWith(deeds);
        if (hasSession)
            NoteSession(person, device);
    }

    /// <summary>Whether the person had a session on another device at the time of this deed, or later.</summary>
    private bool WasContinuedElsewhere(string person, int deed) =>
        sessions.TryGetValue(person, out var all) && all.Exists(session => session.Device != devices[deed] && session.End > deed);

    private static HashSet<int> Of(Dictionary<(string, int), HashSet<int>> all, (string, int) key) =>
        all.TryGetValue(key, out var deeds) ? deeds : all[key] = [];
}
