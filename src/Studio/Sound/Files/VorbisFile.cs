using OggVorbisEncoder;

namespace Hexbanner.Studio;

/// <summary>Writes Ogg Vorbis. Only used for stereo: the encoder's mono files are rejected by other decoders.</summary>
public static class VorbisFile
{
    private const float Quality = .4f;
    private const int Portion = 1024;

    /// <summary>The number of samples that the encoder drops at the beginning.</summary>
    private const int DroppedSamples = 1024;

    /// <param name="loops">Then its end is heard before its beginning, and the encoder must know how it sounds.</param>
    public static byte[] Encode(Sound sound, bool loops)
    {
        var channels = sound.Channels.Select(c => (float[])[.. loops ? c[^DroppedSamples..] : new float[DroppedSamples], .. c]).ToArray();
        var info = VorbisInfo.InitVariableBitRate(channels.Length, Sound.Rate, Quality);
        var stream = new OggStream(1);
        var file = new MemoryStream();
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        WritePages(stream, file, all: true);
        var state = ProcessingState.Create(info);
        for (var at = 0; at < channels[0].Length; at += Portion)
        {
            state.WriteData(channels, Math.Min(Portion, channels[0].Length - at), at);
            WritePackets(state, stream, file);
        }
        state.WriteEndOfStream();
        WritePackets(state, stream, file);
        WritePages(stream, file, all: true);
        return file.ToArray();
    }

    private static void WritePackets(ProcessingState state, OggStream stream, Stream file)
    {
        while (!stream.Finished && state.PacketOut(out var packet))
        {
            stream.PacketIn(packet);
            WritePages(stream, file, all: false);
        }
    }

    private static void WritePages(OggStream stream, Stream file, bool all)
    {
        while (stream.PageOut(out var page, all))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
