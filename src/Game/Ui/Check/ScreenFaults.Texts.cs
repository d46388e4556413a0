/*
 * Reports faults of the visible texts and of the tooltips, as lines that Find joins with those
 * about buttons. Each text is first measured into a Shown record, then checked by itself, against
 * the sprite behind it, against the other texts and against the cover map. The lists, the map and
 * the language come from the constructor, while the iterators run only when they are read. The
 * results must therefore be consumed before the screen changes, and a resized screen needs a new
 * instance.
 */
namespace Hexbanner;

internal sealed partial class ScreenFaults
{
    /// <summary>Texts farther apart in depth belong to different layers, of which only one is seen.</summary>
    private const float SameDepth = 2;

    /// <param name="list">The list that shows a part of it.</param>
    private sealed record Shown(string text, Rect area, float depth, TextMesh mesh, RectMask? list);

    private IEnumerable<string> FindTextFaults()
    {
        var shown = texts.ConvertAll(Measure);
        var grounds = FindAll<QvSprite>().Where(sprite => sprite.GetComponent<Renderer>() is { enabled: true }).ToList();
        foreach (var text in shown)
        {
            if (text.text.Contains(Localization.MissingMark))
                yield return $"the text \"{text.text}\" is missing";
            foreach (var fault in TextFaults.Find(text.text, language))
                yield return $"the text \"{text.text}\" {fault}";
            if (text.mesh.hasSplitWord)
                yield return $"the text \"{text.text}\" breaks a word";
            if (IsOutside(text.mesh, text.area))
                yield return $"the text \"{text.text}\" is cut off";
            if (GroundOf(text, grounds) is { } ground && !Holds(AreaOf(ground), text.area))
                yield return $"the text \"{text.text}\" leaves the picture {ground.startSprite}";
            // Comparing the ids reports each pair once and keeps a text from meeting itself: ids 5
            // and 9 are only compared while 5 is the outer one. Texts of different lists are
            // skipped, since scrolling moves them past each other.
            foreach (var other in shown)
                if (other.mesh.instanceId > text.mesh.instanceId && other.list == text.list
                    && MathF.Abs(other.depth - text.depth) < SameDepth && text.area.Overlaps(other.area))
                    yield return $"the texts \"{text.text}\" and \"{other.text}\" overlap";
            // Other texts don't count as cover here, because the overlap check above deals with
            // them.
            if (map.ShareUnder(text.mesh, by => by is not TextMesh && by.gameObject.layer == text.mesh.gameObject.layer, out var above) > MaxCovered)
                yield return $"the text \"{text.text}\" lies under {above!.gameObject.path}";
        }
    }

    /// <summary>
    /// Tries each button with each ButtonHints and skips the pairs that yield no hint. Repeated
    /// lines are removed by Find.
    /// </summary>
    private IEnumerable<string> FindTooltipFaults() =>
        from button in buttons
        from known in hints
        where known.Read(button) is not null
        let hint = known.Read(button)!.Value
        from text in (string[])[hint.title, hint.text]
        from fault in TextFaults.Find(text, language)
        select $"the tooltip \"{text}\" {fault}";

    /// <summary>Most letters are lower than their line.</summary>
    private static Shown Measure(TextMesh mesh)
    {
        var area = Flat(mesh.bounds);
        // Two lines with a total height of 40 lose 0.22 * 40 / 2 = 4.4 at the top and at the
        // bottom. Without this, texts set closely above each other would count as overlapping.
        var spare = 0.22f * area.height / mesh.lineCount;
        return new Shown(mesh.text, Rect.MinMax(area.xMin, area.yMin + spare, area.xMax, area.yMax - spare), mesh.transform.position.Z, mesh,
            mesh.GetComponentInParent<RectMask>());
    }

    /// <summary>The panel, button or field behind a text; null for sprites that don't stretch.</summary>
    private static QvSprite? GroundOf(Shown text, List<QvSprite> grounds)
    {
        var below = grounds.FindLast(sprite => sprite.gameObject.instanceId < text.mesh.gameObject.instanceId
            && MathF.Abs(sprite.transform.position.Z - text.depth) < SameDepth && AreaOf(sprite).Contains(text.area.center)
            && sprite.GetComponentInParent<RectMask>() == text.list);
        // Only the last match counts. If that is an icon that doesn't stretch, the result is null,
        // even when a panel matched earlier in the list.
        return below != null && Stretches(below) ? below : null;
    }

    /// <summary>
    /// A sprite without an animation gives null &gt; 0, which is false.
    /// </summary>
    private static bool Stretches(QvSprite sprite) => sprite.currentAnimation?.FrameAt(0).nineSlice > 0;

    /// <summary>Without the shadow of the sprite.</summary>
    private static Rect AreaOf(QvSprite sprite)
    {
        if (sprite.currentAnimation is not { } animation)
            return default;
        var size = animation.frameSize * sprite.scale * Flat(sprite.transform.lossyScale);
        // The position plus the offset is the centre, so half the size leads to the lower corner:
        // a size of 200 x 80 around (0, 0) starts at (-100, -40).
        var corner = Flat(sprite.transform.position) + sprite.offset - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}
