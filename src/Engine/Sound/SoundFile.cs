using static System.Buffers.Binary.BinaryPrimitives;

namespace Hexbanner.Engine;

/// <summary>Reads the duration of a sound from its file, so that it is known without an audio device.</summary>
internal static class SoundFile
{
    public static (float Seconds, bool IsMusic) Measure(ReadOnlySpan<byte> content)
    {
        if (content.Length >= 16 && content.StartsWith("qoaf"u8))
            return (ReadUInt32BigEndian(content[4..]) / (float)(ReadUInt32BigEndian(content[8..]) & 0xFFFFFF), false);
        if (content.StartsWith("OggS"u8))
            return (OggSeconds(content), true);
        throw new FormatException("It is neither a QOA nor an Ogg Vorbis file.");
    }

    private static float OggSeconds(ReadOnlySpan<byte> content)
    {
        var start = content.IndexOf("\x01vorbis"u8);
        if (start < 0 || start + 16 > content.Length)
            throw new FormatException("It is an Ogg file without Vorbis sound.");
        // The last page contains the total number of samples.
        var samples = ReadInt64LittleEndian(content[(content.LastIndexOf("OggS"u8) + 6)..]);
        return samples / (float)ReadUInt32LittleEndian(content[(start + 12)..]);
    }
}
