/*
 * Reports sounds named in template components that the sound manager can't find. FindErrors
 * collects the names from each loaded template through SoundsOf and NamesIn, which read public
 * fields by reflection, and then requests each one from the manager. Every failed request becomes
 * one message.
 */
using System.Reflection;

namespace Hexbanner;

internal static class SoundCheck
{
    /// <summary>Checks the sounds referenced by templates: an unknown one would be silent.</summary>
    [Check("sounds")]
    private static IEnumerable<string> FindErrors()
    {
        var named = new List<(string Place, string Sound)>();
        foreach (var path in Templates.paths)
            if (Templates.Load(path) is { } template)
                foreach (var component in template.GetComponentsInChildren<Component>(includeInactive: true))
                    named.AddRange(SoundsOf(component).Select(sound => ($"{path}: {component.GetType().Name}", sound)));
        // Touching the manager and running the host come before the requests, since its helper
        // reads the configuration files only in WhenStarted.
        _ = QvSoundManager.current;
        HeadlessHost.Run();
        return named.Where(name => QvSoundManager.current.RequestSound(name.Sound) is null)
            .Select(name => $"{name.Place} plays \"{name.Sound}\", which there isn't");
    }

    /// <summary>The fields are recognized by their names.</summary>
    private static IEnumerable<string> SoundsOf(object owner) =>
        from field in owner.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public)
        where field.Name.Contains("sound", StringComparison.OrdinalIgnoreCase)
        from name in NamesIn(field.GetValue(owner))
        where name != ""
        select name;

    /// <summary>
    /// Null yields nothing, and array items other than strings are searched for sound fields of
    /// their own.
    /// </summary>
    private static IEnumerable<string> NamesIn(object? value) => value switch
    {
        string name => [name],
        QvAudioClipAlias alias => [alias.SoundAlias],
        Array list => list.Cast<object?>().SelectMany(item => item is string or null ? NamesIn(item) : SoundsOf(item)),
        _ => [],
    };
}
