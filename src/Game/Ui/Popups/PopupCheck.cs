namespace Hexbanner;

internal static class PopupCheck
{
    /// <summary>The maximum duration of an example; some begin with a battle.</summary>
    private const int SecondsOfAnExample = 5;

    /// <summary>Every popup needs an example: otherwise neither developers nor the tests of all examples ever see it.</summary>
    [Check("popups")]
    private static IEnumerable<string> FindPopupsWithoutExample()
    {
        var unseen = Templates.paths.Select(path => Templates.Load(path)?.GetComponent<PopupBase>()?.GetType()).OfType<Type>().ToHashSet();
        foreach (var show in Examples.all.Values)
        {
            World.Reset();
            show();
            for (var frame = 0; frame < SecondsOfAnExample * Time.StepsPerSecond && unseen.Count > 0; frame++)
            {
                HeadlessHost.Run();
                foreach (var popup in EngineObject.FindObjectsOfType<PopupBase>())
                    unseen.Remove(popup.GetType());
            }
        }
        return unseen.Select(popup => $"{popup.Name} has no example: a method with [Example(\"...\")] that opens it.").Order(StringComparer.Ordinal);
    }
}
