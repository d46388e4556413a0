namespace Hexbanner.Tests;

/// <summary>Checks in each example, with three aspect ratios and each language, that all texts are readable.</summary>
public class ExampleTests : GameTest
{
    private sealed record Shown(string text, Rect area, Vector2 middle, float depth, TextMesh mesh);

    /// <summary>These wait for the server or for a choice, or are closed by a tap anywhere.</summary>
    private static readonly string[] neverCancelled = ["loading", "invalid-credentials", "battle-end", "battle-end-lost"];

    public static TheoryData<string> Names
    {
        get
        {
            Examples.AddFrom(typeof(Startup).Assembly);
            return [.. Examples.all.Keys];
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void NoExampleHasTruncatedOrCoveredTexts(string name)
    {
        var errors = new List<string>();
        foreach (var language in new[] { LocalizationLanguage.English, LocalizationLanguage.Russian })
            foreach (var aspect in new[] { 4 / 3f, 16 / 9f, 21 / 9f })
            {
                World.Reset();
                Localization.currentLocale = language;
                Examples.all[name]();
                if (Camera.main is not { } camera)
                    continue;
                camera.aspect = aspect;
                RunSeconds(1.5f);
                errors.AddRange(FindErrors(camera).Select(error => $"{language} {aspect:0.00}: {error}"));
            }
        Assert.Equal("", string.Join("\n", errors));
    }

    /// <summary>Every popup must have a way out.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void TheBackKeyClosesTheTopmostPopup(string name)
    {
        Examples.all[name]();
        RunSeconds(3);
        var top = EngineObject.FindObjectsOfType<Popup>()
            .Where(popup => popup.isAppeared).MinBy(popup => popup.transform.position.Z);
        if (top is null || neverCancelled.Contains(name))
            return;
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        RunSeconds(1);
        Assert.True(top == null);
    }

    private static IEnumerable<string> FindErrors(Camera camera)
    {
        var texts = EngineObject.FindObjectsOfType<QvTextMesh>().Select(label => label.requiredTextMesh)
            .Where(mesh => mesh.enabled && mesh.text.Trim() != "" && !IsInList(mesh)).Select(Measure).ToList();
        foreach (var text in texts)
        {
            if (!Holds(camera.view, text.area))
                yield return $"\"{text.text}\" leaves the screen";
            if (GroundOf(text) is { } ground && !Holds(AreaOf(ground), text.area))
                yield return $"\"{text.text}\" leaves the picture {ground.startSprite}";
            foreach (var other in texts.Where(other => other.mesh.instanceId > text.mesh.instanceId))
                if (MathF.Abs(other.depth - text.depth) < 2 && text.area.Overlaps(other.area))
                    yield return $"\"{text.text}\" and \"{other.text}\" overlap";
        }
    }

    private static bool IsInList(TextMesh mesh) => mesh.GetComponentInParent<RectMask>() is not null;

    /// <summary>Most letters are lower than their line.</summary>
    private static Shown Measure(TextMesh mesh)
    {
        var (min, max) = (mesh.bounds.min, mesh.bounds.max);
        var spare = 0.22f * (max.Y - min.Y) / mesh.lineCount;
        var area = Rect.MinMax(min.X, min.Y + spare, max.X, max.Y - spare);
        return new Shown(mesh.text, area, area.center, mesh.transform.position.Z, mesh);
    }

    /// <summary>The panel, button or field behind a text; null for sprites that don't stretch.</summary>
    private static QvSprite? GroundOf(Shown text)
    {
        var below = EngineObject.FindObjectsOfType<QvSprite>().LastOrDefault(sprite =>
            sprite.gameObject.instanceId < text.mesh.gameObject.instanceId && sprite.GetComponent<Renderer>()!.enabled
            && MathF.Abs(sprite.transform.position.Z - text.depth) < 2 && AreaOf(sprite).Contains(text.middle));
        return below?.currentAnimation?.FrameAt(0).nineSlice > 0 ? below : null;
    }

    private static Rect AreaOf(QvSprite sprite)
    {
        if (sprite.currentAnimation is not { } animation)
            return default;
        var size = animation.frameSize * sprite.scale * Flat(sprite.transform.lossyScale);
        var corner = Flat(sprite.transform.position) + sprite.offset - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static bool Holds(Rect outer, Rect inner) =>
        inner.xMin >= outer.xMin && inner.xMax <= outer.xMax && inner.yMin >= outer.yMin && inner.yMax <= outer.yMax;
}
