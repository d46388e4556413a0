/*
 * Checks how sprite bundles choose and load their atlases, and how materials and textures are
 * shared, counted and released. The first two tests work on plain bundle data, one built in memory
 * and one read from JSON files written to a temporary content folder. The others go through an
 * atlas material or the shared QvTextureManager.current, where a load is requested first and
 * frames are then run so that it can complete or fail. Reference counts must therefore be
 * balanced, and frames run, before the state is asserted.
 */
namespace Hexbanner.Tests;

public class SpriteBundleTests : GameTest
{
    private static QvSpriteAtlas Variant(int fps, params string[] tags)
    {
        var atlas = TestSprites.Atlas([TestSprites.Animation("a", 1, fps)]);
        atlas.platformTags = tags;
        return atlas;
    }

    /// <summary>
    /// The frame rate serves as the mark of a variant, so the result tells which atlas supplied
    /// "a". 0 means that no atlas matched.
    /// </summary>
    private static float FpsOf(params QvSpriteAtlas[] atlases) =>
        new QvSpriteBundle { atlases = atlases }.FindAnimation("a", out var animation) ? animation.fps : 0;

    [Fact]
    public void TheBestMatchingVariantIsSelected()
    {
        // An untagged atlas beats one tagged "retina", even when that one comes later.
        Assert.Equal(1, FpsOf(Variant(1), Variant(2, "retina")));
        // Between two untagged atlases the later one wins, but between two tagged "hover" the
        // first one stays.
        Assert.Equal(2, FpsOf(Variant(1), Variant(2)));
        Assert.Equal(1, FpsOf(Variant(1, "hover"), Variant(2, "hover")));
        // The tag "default" ranks above having no tag, so the first atlas wins although an
        // untagged one follows.
        Assert.Equal(1, FpsOf(Variant(1, "default"), Variant(2)));
        // A "retina" atlas is no fallback: with nothing else in the bundle the search fails.
        Assert.Equal(0, FpsOf(Variant(1, "retina")));
    }

    [Fact]
    public void AtlasFilesOfTheStudioAreParsed()
    {
        var content = Directory.CreateDirectory(Path.Combine(App.saveFolder, "content"));
        // The folder list is static, so it is saved here and put back in the finally block.
        // Otherwise later tests would search this folder.
        var folders = ContentFolders.all;
        ContentFolders.all = [content.FullName];
        Directory.CreateDirectory(Path.Combine(content.FullName, "SpriteBundles/Atlases"));
        // There is no file for "Gone". The bundle must still load with the animations of "One".
        File.WriteAllText(Path.Combine(content.FullName, "SpriteBundles/Ui.json"), """{"atlasNames":["One","Gone"]}""");
        File.WriteAllText(Path.Combine(content.FullName, "SpriteBundles/Atlases/One.json"), """
            {
              "sprites": [{"spriteArea":{"x":-5,"width":10,"height":4},"uvArea":{"width":0.5,"height":1},"nineSlice":1}],
              "animations": [{"name":"coin"},{"name":"money","frameCount":1,"fps":13,"events":[{"name":"ring"}]}],
              "spriteNineSlice": [{"padding":{"top":1,"right":2,"bottom":1,"left":2}}]
            }
            """);
        try
        {
            var bundle = QvSpriteBundle.Load("Ui")!;
            Assert.Equal(["coin", "money"], bundle.GetAnimationNames());
            Assert.True(bundle.FindAnimation("money", out var money));
            // The JSON gives no y and no startIndex, so both are 0: the first frame is sprites[0]
            // and its area starts at y = 0.
            Assert.Equal(new Rect(-5, 0, 10, 4), money.FrameAt(0).spriteArea);
            Assert.Equal("SpriteBundles/Atlases/One", money.atlas.MakeStoragePath());
            Assert.Null(QvSpriteBundle.Load("Missing"));
        }
        finally
        {
            ContentFolders.all = folders;
        }
    }

    [Fact]
    public void AMaterialIsReleasedWithItsLastReference()
    {
        var atlas = new QvSpriteAtlas { name = "NoSuchAtlas" };
        // This reference and the one taken in the next line share a single material, so two
        // releases are needed before it goes away.
        var material = atlas.AcquireMaterial();
        Assert.Same(material, atlas.AcquireMaterial());
        Run(2);
        Assert.Contains("NoSuchAtlas", TakeErrors());
        // A failed load ends with the error texture in the material and counts as completed, so
        // isLoading goes back to false.
        Assert.Same(QvTextureManager.current.dummyErrorTexture, material.material!.mainTexture);
        Assert.False(QvTextureManager.current.isLoading);
        material.Release();
        Assert.NotNull(material.material);
        material.Release();
        Assert.Null(material.material);
        // Once the count has reached zero the atlas makes a new material instead of reviving the
        // old one. The extra release of the old one is reported as an error.
        Assert.NotSame(material, atlas.AcquireMaterial());
        material.Release();
        Assert.Contains("Too many material releases", TakeErrors());
    }

    [Fact]
    public void UnusedTexturesAreUnloadedAfterTheNextScreenStarts()
    {
        var textures = QvTextureManager.current;
        textures.RequestTexture("a", QvTextureStorage.Resource, null, out var a);
        textures.RequestTexture("a", QvTextureStorage.Resource, null, out var again);
        Assert.Same(a, again);
        textures.EnsureTexture("b", QvTextureStorage.Resource, QvTextureLoadingMode.Default);
        // "a" was requested twice, so it takes two releases to drop its references.
        textures.ReleaseTexture(a, false, null);
        textures.ReleaseTexture(a, false, null);
        textures.IncrementBatch();
        // "b" is asked for again after the batch was incremented, which keeps it through the
        // unloading. "a" has no references left and was not asked for in the new batch, so it
        // goes.
        textures.EnsureTexture("b", QvTextureStorage.Resource, QvTextureLoadingMode.Default);
        textures.UnloadUnusedTextures();
        Assert.False(textures.IsRequested("a"));
        Assert.True(textures.IsRequested("b"));
        textures.RequireTextureUnload("b");
        Assert.False(textures.IsRequested("b"));
        Run(2);
        Assert.False(textures.isLoading);
    }

    private sealed class Listener(Action heard) : IQvTextureEventListener
    {
        public void TextureUpdated(object handle, Texture? texture) => heard();
    }

    [Fact]
    public void AnExceptionInAListenerDoesNotBlockOthers()
    {
        var textures = QvTextureManager.current;
        var arrived = 0;
        foreach (var path in new[] { "a", "b" })
        {
            // Each path gets a counting listener and a throwing one. The count must reach 2, one
            // for each path, and loading must still end.
            textures.RequestTexture(path, QvTextureStorage.Resource, new Listener(() => arrived++), out _);
            textures.RequestTexture(path, QvTextureStorage.Resource, new Listener(() => throw new FormatException()), out _);
        }
        Run(2);
        Assert.Equal((2, false), (arrived, textures.isLoading));
        Assert.Contains("FormatException", TakeErrors());
    }

    [Fact]
    public void OnlyWebUrlsAreDownloaded()
    {
        var textures = QvTextureManager.current;
        // A file URL is refused with an error even though the storage is WWW, and the refused
        // request must not stay in the loading state.
        textures.RequestTexture("file:///etc/hostname", QvTextureStorage.WWW, null, out _);
        Run(3);
        Assert.Contains("no web address", TakeErrors());
        Assert.False(textures.isLoading);
    }
}
