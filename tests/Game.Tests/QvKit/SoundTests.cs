/*
 * Plays sounds and music through QvSoundManager and checks which audio sources run, how loud they
 * are and when clips are unloaded. The constructor writes tiny sound files and an alias list to a
 * temporary folder and points the static ContentFolders.all at it; Dispose puts the old folders
 * back. Tests touch sounds first and then run a frame, because the manager loads its aliases in
 * the meantime. After that, RequestSound, PlaySound and ReleaseSound are used in this order.
 */
using System.Buffers.Binary;

namespace Hexbanner.Tests;

/// <summary>Sounds with a length of one second, in a game without an audio device.</summary>
public class SoundTests : GameTest
{
    /// <summary>
    /// Covers the forms a line can take: trailing comments, a prefix that holds until it is
    /// replaced or emptied, an alias without a clip, a line without an equals sign, and a repeated
    /// alias, of which the last counts.
    /// </summary>
    private const string Aliases = """
        // what the tests play
        click = click
        tap = click // the same clip

        @prefix = battle.
        hit = hits/blow // with a comment
        miss =
        nothing
        death = deaths/moan
        hit2 = hits/first
        hit2 = hits/second
        @prefix =
        win = jingles/win
        """;

    /// <summary>
    /// Field initialisers run before the constructor body, so this still holds the folders from
    /// before the change.
    /// </summary>
    private readonly IReadOnlyList<string> usualFolders = ContentFolders.all;
    private readonly string folder = Directory.CreateTempSubdirectory("hexbanner-sounds-").FullName;

    public SoundTests()
    {
        foreach (var path in (string[])["click", "hits/blow", "hits/second", "deaths/moan", "jingles/win", "music1", "music2"])
            WriteSound($"Sounds/{path}.qoa", seconds: 1);
        // Needs the Sounds folder, which the loop above has created.
        File.WriteAllText(Path.Combine(folder, "Sounds", "sounds.txt"), Aliases);
        ContentFolders.all = [folder];
    }

    /// <summary>
    /// Looked up at each use, so that a test gets the new manager after World.Reset.
    /// </summary>
    private static QvSoundManager sounds => QvSoundManager.current;

    /// <summary>
    /// The manager's sources sit on the listener's object; this takes a fresh snapshot of those
    /// that sound.
    /// </summary>
    private static AudioSource[] playing =>
        [.. sounds.listener.GetComponents<AudioSource>().Where(source => source.isPlaying)];

    [Theory]
    [InlineData("click", "click")]
    [InlineData("battle.hit", "hits/blow")]
    [InlineData("battle.hit2", "hits/second")]
    [InlineData("win", "jingles/win")]
    [InlineData("battle.miss", null)]
    [InlineData("hit", null)]
    [InlineData("@prefix", null)]
    [InlineData("", null)]
    public void AliasesAreMappedToClips(string alias, string? path)
    {
        _ = sounds;
        Run(1);
        // Once the list is loaded, an alias without a clip gives null instead of a sound. "hit" is
        // among them, as it exists only with its prefix.
        Assert.Equal(path, sounds.RequestSound(alias)?.clip!.path);
    }

    [Fact]
    public void ASoundRequestedEarlyPlaysWhenItIsLoaded()
    {
        var hit = sounds.RequestSound("battle.hit");
        // While the list is loading, the manager cannot know which names exist, so even this one
        // gets a sound. Playing it later does nothing.
        var unknown = sounds.RequestSound("unknown");
        Assert.True(sounds.isLoading);
        sounds.PlaySound(hit);
        Assert.Empty(playing);
        Run(1);
        Assert.False(sounds.isLoading);
        sounds.PlaySound(unknown);
        sounds.PlaySound(hit);
        Assert.Equal("hits/blow", Assert.Single(playing).clip!.name);
        // The pitch varies by up to 4 percent. At 0.96 a clip of one second lasts 1.04 seconds, so
        // the 1.1 below is enough.
        Assert.InRange(playing[0].pitch, 0.96f, 1.04f);
        RunSeconds(1.1f);
        Assert.Empty(playing);
    }

    [Fact]
    public void ASoundPlaysInTheFrameInWhichItIsRequested()
    {
        _ = sounds;
        Run(1);
        sounds.PreloadSound("click");
        // Requested and played with no frame between, while another clip is still being preloaded.
        sounds.PlaySound(sounds.RequestSound("battle.hit"));
        Assert.Equal("hits/blow", Assert.Single(playing).clip!.name);
        Run(1);
        Assert.False(sounds.isLoading);
    }

    [Fact]
    public void AClipIsUnloadedWhenItIsUnusedAndSilent()
    {
        _ = sounds;
        Run(1);
        var (click, tap) = (sounds.RequestSound("click"), sounds.RequestSound("tap"));
        // Both aliases lead to the same file, so they share one loaded clip.
        Assert.Equal(1, sounds.loadedClips);
        Run(1);
        var clip = click!.clip!.audio!;
        sounds.ReleaseSound(click);
        sounds.PlaySound(tap);
        Assert.True(sounds.IsPlayingClip(clip));

        sounds.ReleaseSound(tap);
        // Nobody holds the clip now and it no longer counts as loaded, but it must survive until
        // it has finished sounding.
        Assert.Equal(0, sounds.loadedClips);
        Run(10);
        Assert.True(clip != null);
        // A new request during playback takes the same clip up again, so the end of the sound does
        // not unload it.
        var again = sounds.RequestSound("click");
        RunSeconds(1.1f);
        Assert.True(clip != null);

        sounds.ReleaseSound(again);
        // Released while silent, it is destroyed immediately.
        Assert.True(clip == null);
    }

    [Fact]
    public void SimultaneousSoundsUseMoreSourcesButNoDuplicates()
    {
        for (var i = 0; i < 6; i++)
            sounds.PlayClip(Resources.Load<AudioClip>("Sounds/click"), 1);
        Assert.Equal(6, playing.Length);
        RunSeconds(1.1f);
        var death = sounds.RequestSound("battle.death");
        Run(2);
        for (var i = 0; i < 7; i++)
            sounds.PlaySound(death);
        // Unlike PlayClip, which took six sources for six calls, PlaySound starts the same sound
        // only once within a frame.
        Assert.Single(playing);
    }

    [Fact]
    public void MusicCrossFadesAcrossScenes()
    {
        Scenes.Replace("next", () => { });
        sounds.PlayMusic("Sounds/music1", true);
        // A fade takes two seconds, so this goes just past its end.
        RunSeconds(2.1f);
        var first = Assert.Single(playing);
        Assert.Equal(sounds.effectiveMusicVolume, first.volume);
        sounds.PlayMusic("Sounds/music1", true);
        // Asking for the music that already plays must not restart it.
        Assert.Same(first, Assert.Single(playing));

        sounds.PlayMusic("Sounds/music2", true);
        // Neither this pause nor the scene change below may hold up the fade.
        TimeManager.current.GetController(1).localIsPaused = true;
        Run(1);
        Scenes.Load("next");
        RunSeconds(1);
        var second = playing.Single(source => source != first);
        // About halfway through, the two pieces are near half volume each; the second check is
        // looser.
        Assert.Equal(sounds.effectiveMusicVolume / 2, second.volume, 0.05f);
        Assert.Equal(sounds.effectiveMusicVolume / 2, first.volume, 0.15f);
        RunSeconds(1.2f);
        Assert.Same(second, Assert.Single(playing));
        sounds.StopMusic();
        RunSeconds(2.1f);
        Assert.Empty(playing);
    }

    [Fact]
    public void MusicIsQuieterDuringAJingle()
    {
        sounds.PlayMusic("Sounds/music1", true);
        var win = sounds.RequestSound("win");
        RunSeconds(2.1f);
        sounds.PlaySound(win);
        RunSeconds(0.5f);
        // Only music loops, which tells its source from that of the jingle.
        var music = playing.Single(source => source.loop);
        Assert.Equal(sounds.effectiveMusicVolume / 2, music.volume, 0.001f);
        // By now 1.6 seconds have passed since the jingle of one second began, enough for the
        // music to rise again.
        RunSeconds(1.1f);
        Assert.Equal(sounds.effectiveMusicVolume, music.volume);
    }

    [Fact]
    public void VolumesAreSavedAndAppliedImmediately()
    {
        sounds.PlayMusic("Sounds/music1", true);
        RunSeconds(2.1f);
        sounds.musicVolumePersistent = 0.5f;
        sounds.soundVolume = 1.5f;
        Assert.Equal(0.5f, playing[0].volume);
        // Volumes are clamped to the range from 0 to 1, so 1.5 becomes 1 and -1 is stored as 0.
        Assert.Equal(1, sounds.soundVolume);
        sounds.soundVolume = -1;
        World.Reset();
        Assert.Equal((0.5f, 0f), (sounds.musicVolumePersistent, sounds.soundVolume));
        // The fallback of 1 differs from the expected 0, so this passes only if the value was
        // really stored.
        Assert.Equal(0f, Preferences.GetFloat("SoundVolume", 1));
    }

    public override void Dispose()
    {
        // The list is static and would otherwise lead later tests to a deleted folder.
        ContentFolders.all = usualFolders;
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>Writes only the header of the file, which contains its length.</summary>
    private void WriteSound(string path, int seconds)
    {
        const uint rate = 44100;
        var content = new byte[16];
        "qoaf"u8.CopyTo(content);
        // The number of samples, big-endian as the format demands: 44100 at 44100 per second make
        // one second.
        BinaryPrimitives.WriteUInt32BigEndian(content.AsSpan(4), rate * (uint)seconds);
        // The top byte is the channel count, 1, and the lower 24 bits are the sample rate. The
        // shift binds tighter than the or.
        BinaryPrimitives.WriteUInt32BigEndian(content.AsSpan(8), 1 << 24 | rate);
        var file = Path.Combine(folder, path);
        // Paths such as hits/blow need their subfolder first; an existing one is no error.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }
}
