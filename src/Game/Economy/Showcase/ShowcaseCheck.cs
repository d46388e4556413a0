namespace Hexbanner;

/// <summary>
/// Plays the script of each creature to find missing clips, events and effects, which are only reported while it runs.
/// </summary>
internal static class ShowcaseCheck
{
    /// <summary>The maximum duration of a pass in seconds.</summary>
    private const float MostSeconds = 40;

    [Check("showcases")]
    private static IEnumerable<string> Run()
    {
        foreach (var className in CreatureOfferAnimationPopup.performers)
        {
            if (CreatureMetadata.Find(className) == null)
                yield return $"There is no {className} to play its showcase.";
            else if (PlayTwice(className) is { } fault)
                yield return $"{className}: {fault}";
            World.Reset();
        }
    }

    private static string? PlayTwice(string className)
    {
        var popup = CreatureFakeOfferPopup.Show(className);
        if (!Play(popup, 1))
            return "the scene doesn't end";
        var objects = Count();
        if (!Play(popup, 2))
            return "the second scene doesn't end";
        return Count() > objects ? "it leaves objects behind" : null;
    }

    private static int Count() => World.rootObjects.Sum(root => Count(root.transform));

    private static int Count(Transform part)
    {
        var count = 1;
        for (var i = 0; i < part.childCount; i++)
            count += Count(part.GetChild(i));
        return count;
    }

    private static bool Play(CreatureFakeOfferPopup popup, int passes)
    {
        var end = Time.now + MostSeconds;
        return HeadlessHost.RunUntil(() => popup.passes >= passes || Time.now > end) && popup.passes >= passes;
    }
}
