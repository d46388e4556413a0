namespace Hexbanner;

/// <summary>
/// Plays the scene of each creature, because only that shows whether all clips, moments and effects exist for which it
/// asks: what doesn't is an error in the log.
/// </summary>
internal static class ShowcaseCheck
{
    /// <summary>No scene lasts longer.</summary>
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
