using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Decodes music in advance on a separate thread, so that it doesn't stutter while the game loads a scene.</summary>
internal static class MusicFeeder
{
    /// <summary>Two such buffers are kept filled.</summary>
    private const int PieceSamples = 8192;
    private const int PauseMilliseconds = 40;

    private static readonly List<Music> playing = [];
    private static Thread? thread;

    public static void Start()
    {
        Raylib.SetAudioStreamBufferSizeDefault(PieceSamples);
        thread = new Thread(Run) { IsBackground = true, Name = "Music" };
        thread.Start();
    }

    public static void Stop()
    {
        var last = thread;
        thread = null;
        last?.Join();
    }

    public static void Add(Music music)
    {
        lock (playing)
            playing.Add(music);
    }

    /// <summary>After this the music isn't used any more.</summary>
    public static void Remove(Music music)
    {
        lock (playing)
            playing.RemoveAll(other => other.Stream.Buffer == music.Stream.Buffer);
    }

    private static void Run()
    {
        while (thread == Thread.CurrentThread)
        {
            lock (playing)
                foreach (var music in playing)
                    Raylib.UpdateMusicStream(music);
            Thread.Sleep(PauseMilliseconds);
        }
    }
}
