namespace Hexbanner;

/// <summary>
/// Looks at every example as players do: in every language, on screens of different shapes, as a beginner and as a veteran.
/// </summary>
internal static class LayoutCheck
{
    private static readonly string[] languages = ["en", "ru"];

    [Check("layout")]
    private static IEnumerable<string> Run()
    {
        var (width, height) = (Screen.width, Screen.height);
        try
        {
            foreach (var example in Examples.all.Keys)
                foreach (var fault in Look(example, isVeteran: false).Concat(Look(example, isVeteran: true)))
                    yield return fault;
        }
        finally
        {
            World.Reset();
            HeadlessHost.Resize(width, height);
        }
    }

    /// <summary>Returns one line for each fault, which begins with the command that shows it.</summary>
    private static IEnumerable<string> Look(string example, bool isVeteran)
    {
        // After the views with the beginner.
        if (isVeteran && !SampleGame.isShown)
            yield break;
        foreach (var language in languages)
            foreach (var (width, height) in SampleView.sizes)
            {
                var view = new SampleView(example, isVeteran, language, width, height);
                view.Show();
                if (Camera.main is null)
                    continue;
                foreach (var fault in new ScreenFaults().Find())
                    yield return $"{view}: {fault}";
                if (view.isFirst && MouseExit.FindFault() is { } trap)
                    yield return $"{view}: {trap}";
            }
    }
}
