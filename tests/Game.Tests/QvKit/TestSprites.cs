/*
 * Builds the sprite data, sprites and cameras that the sprite tests share. Animation describes one
 * animation, Bundle lays several of them out in one atlas, and Show puts a bundle on a new object.
 * Bundle writes the frame index into the texture coordinates, and Shown reads it back from the
 * mesh, so a test can tell which frame is visible without any texture.
 */
namespace Hexbanner.Tests;

/// <summary>Small atlases without textures, and sprites that show them.</summary>
internal static class TestSprites
{
    /// <summary>Each animation has the given frames; all frames are 20 wide and 10 high around their centre.</summary>
    public static QvSpriteBundle Bundle(params QvSpriteAnimationInfo[] animations)
    {
        var start = 0;
        foreach (var animation in animations)
        {
            // The passed animations are changed in place. Putting the same one into a second
            // bundle would overwrite its start index in the first.
            animation.startIndex = start;
            start += animation.frameCount;
        }
        // Frame i gets a uvArea that starts at x = i. Shown depends on this, so the areas must
        // keep whole, distinct x values.
        var sprites = Enumerable.Range(0, start).Select(i => new QvSpriteInfo
        {
            spriteArea = new Rect(-10, -5, 20, 10),
            uvArea = new Rect(i, 0, 1, 1),
        });
        return new QvSpriteBundle { atlases = [Atlas(animations, [.. sprites])] };
    }

    /// <summary>
    /// Without sprites the atlas gets a single one. The start indices are left as they are, unlike
    /// in Bundle.
    /// </summary>
    public static QvSpriteAtlas Atlas(QvSpriteAnimationInfo[] animations, QvSpriteInfo[]? sprites = null) => new()
    {
        material = new Material(Shader.sprite),
        animations = animations,
        sprites = sprites ?? [new QvSpriteInfo { spriteArea = new Rect(-10, -5, 20, 10) }],
    };

    /// <summary>
    /// Event frames count from the start of the animation, not of the bundle, and so does
    /// loopReturn.
    /// </summary>
    public static QvSpriteAnimationInfo Animation(
        string name, int frames = 1, float fps = 60, bool loop = false, int loopReturn = 0,
        params (string name, int frame)[] events) => new()
        {
            name = name,
            frameCount = frames,
            fps = fps,
            loop = loop,
            loopReturn = loopReturn,
            events = Array.ConvertAll(events, e => new QvSpriteAnimationEventInfo { name = e.name, frame = e.frame }),
        };

    public static QvSprite Show(QvSpriteBundle bundle, string startSprite = "") =>
        new GameObject("sprite").AddComponent<QvSprite>(it => (it.spriteBundle, it.startSprite) = (bundle, startSprite));

    public static Camera Camera(float depth = 0) => new GameObject("camera").AddComponent<Camera>(it => it.depth = depth);

    /// <summary>The index of the frame that a sprite shows, or -1.</summary>
    public static int Shown(QvSprite sprite) =>
        sprite.GetComponent<MeshRenderer>()?.mesh is { } mesh ? (int)mesh.uv[0].X : -1;
}
