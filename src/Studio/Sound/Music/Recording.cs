namespace Hexbanner.Studio;

/// <summary>Renders the tracks of a piece in parallel; the last one to finish mixes them.</summary>
internal sealed class Recording(Score score, Action<Sound> finish)
{
    private const double Ringing = 7;

    private readonly Sound[] tracks = new Sound[score.Tracks.Count];
    private int missing = score.Tracks.Count;

    private int Length => (int)Math.Round(score.Seconds * Sound.Rate);

    public IEnumerable<Action> Jobs => score.Tracks.Select((track, i) => (Action)(() =>
    {
        tracks[i] = TrackSound.Play(track, Length + Sound.Samples(Ringing), score.Name);
        if (Interlocked.Decrement(ref missing) == 0)
            finish(Mix());
    }));

    private Sound Mix()
    {
        Sound mix = Sound.Silence(2, tracks[0].Length), toRoom = Sound.Silence(2, tracks[0].Length);
        for (var i = 0; i < tracks.Length; i++)
        {
            mix.Add(tracks[i]);
            toRoom.Add(tracks[i], (float)score.Tracks[i].Send);
        }
        var room = new Reverb(score.RoomSeconds, score.RoomDamping).Render(toRoom);
        mix.Add(room, Sound.Gain(score.RoomLevel + Loudness.OfPiece(mix) - Loudness.OfPiece(room)));
        if (score.Loops)
            CloseLoop(mix);
        else
            mix.CutSilence(mix.Peak * .002f, 1000, 12000);
        Master.Finish(mix, score.Loudness, score.Loops);
        return mix;
    }

    /// <summary>The reverberation after the end is added to the beginning, so that the loop is seamless.</summary>
    private void CloseLoop(Sound mix)
    {
        foreach (var channel in mix.Channels)
            Sound.Add(channel, 0, channel[Length..]);
        mix.Cut(Length);
    }
}
