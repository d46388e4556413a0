namespace Hexbanner.Workbench;

/// <summary>
/// Remembers what each person has done on which device. Whatever was written to a disk or received by the server must be there when he
/// comes back, unless he has played on both devices.
/// </summary>
internal sealed class Chronicle
{
    /// <summary>The device of each deed.</summary>
    private readonly List<int> devices = [];

    /// <summary>What was written down, by person.</summary>
    private readonly Dictionary<string, HashSet<int>> written = [];

    /// <summary>The last state of a person's game on a device.</summary>
    private readonly Dictionary<(string Person, int Device), HashSet<int>> known = [];

    private readonly Dictionary<string, int> lastDevice = [];

    public int AddDeed(int device)
    {
        devices.Add(device);
        return devices.Count - 1;
    }

    public void Write(string person, IEnumerable<int> deeds) => Of(person).UnionWith(deeds);

    /// <summary>The server has lost something. Only what still lies somewhere must come back.</summary>
    public void Forget() => written.Clear();

    public void Play(string person, int device, int[] deeds)
    {
        known[(person, device)] = [.. deeds];
        lastDevice[person] = device;
    }

    /// <summary>Compares the game that a person finds with what he has done, and with what he was told.</summary>
    public IEnumerable<string> Enter(string person, int device, int[] deeds, string[] messages)
    {
        var lost = Of(person).Except(deeds).ToList();
        var wasElsewhere = lastDevice.GetValueOrDefault(person, device) != device;
        if (deeds.Distinct().Count() != deeds.Length)
            yield return $"{person} has deeds twice: {string.Join(' ', deeds)}";
        if (lost.Exists(deed => !WasContinuedElsewhere(person, devices[deed], deeds)))
            yield return $"{person} has lost {string.Join(' ', lost)} and has {string.Join(' ', deeds)}";
        else if (lost.Exists(deed => devices[deed] == device) && !messages.Contains("SaveNotice.OtherDevice"))
            yield return $"{person} isn't told that {string.Join(' ', lost)} is missing";
        foreach (var message in messages)
            if (message is "SaveNotice.OtherDevice" or "LobbyScreen.AnotherDeviceEnter" or "LobbyScreen.ContinueWithAnotherDeviceEnter" && !wasElsewhere)
                yield return $"{person} reads {message}, but was on no other device";
        written[person] = [.. deeds];
        Play(person, device, deeds);
    }

    /// <summary>Whether the game has something of another device that the state on this one lacks.</summary>
    private bool WasContinuedElsewhere(string person, int device, int[] deeds) =>
        deeds.Except(known.GetValueOrDefault((person, device)) ?? []).Any(deed => devices[deed] != device);

    private HashSet<int> Of(string person) => written.TryGetValue(person, out var deeds) ? deeds : written[person] = [];
}
