/*
 * Loads each template listed in Templates.paths and yields one message for each start sprite whose
 * name can't be found. FindErrors is an iterator, so templates load only as the caller walks
 * through the messages.
 */
namespace Hexbanner;

internal static class SpriteCheck
{
    /// <summary>Checks the sprites referenced by templates: an unknown one would be invisible.</summary>
    [Check("sprites")]
    private static IEnumerable<string> FindErrors()
    {
        foreach (var path in Templates.paths)
        {
            // A path that yields no template is skipped without a message.
            if (Templates.Load(path) is not { } template)
                continue;
            foreach (var sprite in template.GetComponentsInChildren<QvSprite>(includeInactive: true))
                if (IsMissing(sprite.spriteBundle, sprite.startSprite))
                    yield return DescribeError(path, sprite, sprite.startSprite);
            foreach (var sprite in template.GetComponentsInChildren<QvCroppedSprite>(includeInactive: true))
                if (IsMissing(sprite.spriteBundle, sprite.startSprite))
                    yield return DescribeError(path, sprite, sprite.startSprite);
        }
    }

    /// <summary>
    /// An empty name passes even without a bundle. Any other name needs a bundle that knows it, so
    /// a null bundle counts as missing.
    /// </summary>
    private static bool IsMissing(QvSpriteBundle? bundle, string name) =>
        name != "" && (bundle == null || !bundle.FindAnimation(name, out _));

    private static string DescribeError(string path, Component shown, string name) =>
        $"{path}: \"{shown.gameObject.path}\" shows \"{name}\", which its bundle doesn't have";
}
