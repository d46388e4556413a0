namespace Hexbanner;

/// <summary>
/// Looks at every example as players do: in every language, on screens of different shapes, as a beginner and as a veteran.
/// </summary>
internal static class LayoutCheck
{
    private static readonly string[] languages = ["ru", "en"];

    public const string Name = "layout";

    [Check(Name)]
    private static IEnumerable<string> Run() => Examples.all.Keys.SelectMany(FindFaults);

    /// <summary>Returns one line for each fault, which begins with the command that shows it.</summary>
    public static List<string> FindFaults(string example)
    {
        var (width, height) = (Screen.width, Screen.height);
        try
        {
            return [.. Look(example, isVeteran: false), .. Look(example, isVeteran: true)];
        }
        finally
        {
            World.Reset();
            HeadlessHost.Resize(width, height);
        }
    }

    private static IEnumerable<string> Look(string example, bool isVeteran)
    {
        // The beginner's views have just set this. An example without a sample player looks the same for a veteran.
        if (isVeteran && !SampleGame.isShown)
            yield break;
        foreach (var language in languages)
        {
            var view = new SampleView(example, isVeteran, language);
            view.Show();
            if (Camera.main is null)
                continue;
            foreach (var size in SampleView.sizes)
            {
                view.Resize(size);
                foreach (var fault in new ScreenFaults().Find())
                    yield return $"{view}: {fault}";
            }
            if (language == languages[^1] && MouseExit.FindFault() is { } trap)
                yield return $"{view}: {trap}";
        }
    }
}
