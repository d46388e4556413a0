namespace Hexbanner;

/// <summary>
/// Plays the script of each creature to find missing clips, events and effects, which are only reported while it runs.
/// </summary>
internal static class ShowcaseCheck
{
    /// <summary>The maximum duration of a pass in seconds.</summary>
    private const float MaxSeconds = 40;

    /// <summary>The most opacity that a creature may lose in a frame.</summary>
    private const float MaxOpacityLoss = 0.25f;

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
        var opacities = new Dictionary<CreatureClip, float>();
        if (Play(popup, passes: 1, opacities) is { } fault)
            return fault;
        var objects = Count();
        return Play(popup, passes: 2, opacities) ?? (Count() > objects ? "it leaves objects behind" : null);
    }

    private static int Count() => World.rootObjects.Sum(root => Count(root.transform));

    private static int Count(Transform part)
    {
        var count = 1;
        for (var i = 0; i < part.childCount; i++)
            count += Count(part.GetChild(i));
        return count;
    }

    private static string? Play(CreatureFakeOfferPopup popup, int passes, Dictionary<CreatureClip, float> opacities)
    {
        string? fault = null;
        var end = Time.now + MaxSeconds;
        HeadlessHost.RunUntil(() => (fault = FindFlicker(popup, opacities)) is not null || popup.passes >= passes || Time.now > end);
        return fault ?? (popup.passes >= passes ? null : "the scene doesn't end");
    }

    /// <summary>Finds a creature that vanishes from one frame to the next instead of fading out.</summary>
    /// <param name="opacities">The opacity of each creature in the last frame.</param>
    private static string? FindFlicker(CreatureFakeOfferPopup popup, Dictionary<CreatureClip, float> opacities)
    {
        if (!popup.isAppeared)
            return null;
        foreach (var creature in popup.GetComponentsInChildren<CreatureClip>())
        {
            var opacity = creature.clipController.clip!.tint.a;
            if (opacities.TryGetValue(creature, out var last) && last - opacity > MaxOpacityLoss)
                return $"{creature.metadata.className} vanishes at once in pass {popup.passes}";
            opacities[creature] = opacity;
        }
        return null;
    }
}
