namespace Hexbanner.Studio;

/// <summary>Renders a track with its volume and stereo position.</summary>
internal static class TrackSound
{
    /// <summary>The random deviation of percussive notes in seconds.</summary>
    private const double Looseness = .006;

    public static Sound Play(Track track, int length, string piece)
    {
        var sound = Sound.Silence(2, length);
        var seed = SeededRandom.Seed(piece + track.Name);
        if (track.IsStruck)
            Strike(track, sound, seed);
        else
            foreach (var voice in track.Notes.GroupBy(note => note.Voice))
                Instruments.Sustained[track.Instrument].Play([.. voice], sound, seed + (ulong)voice.Key * 31);
        for (var side = 0; side < 2; side++)
        {
            Filter.High(track.Cut).Run(sound.Channels[side]);
            Filter.HighShelf(3500, track.Air).Run(sound.Channels[side]);
            var angle = (track.Pan + 1) * Math.PI / 4;
            Sound.Scale(sound.Channels[side], (side == 0 ? Math.Cos(angle) : Math.Sin(angle)) * Math.Sqrt(2));
        }
        // All tracks are normalized first, then changed by their level.
        sound.Amplify(track.Level - 20 - Loudness.OfPiece(sound));
        return sound;
    }

    private static void Strike(Track track, Sound sound, ulong seed)
    {
        var strike = Instruments.Struck[track.Instrument];
        var timing = new SeededRandom(seed);
        for (var i = 0; i < track.Notes.Count; i++)
        {
            var note = track.Notes[i];
            // Varies the strength of the strokes.
            var force = Math.Clamp(note.Force * (1 + .07 * new SeededRandom(seed + (ulong)i * 3).Normal()), .05, 1);
            var samples = strike(note with { Force = force }, seed + (ulong)i);
            var at = Math.Max(0, Sound.Samples(note.Start + timing.Normal() * Looseness));
            var pan = Math.Clamp(track.Spread * (note.Pitch - 64) / 20, -.8, .8);
            Sound.Add(sound.Channels[0], at, samples, (float)Math.Sqrt(.5 * (1 - pan)));
            Sound.Add(sound.Channels[1], at, samples, (float)Math.Sqrt(.5 * (1 + pan)));
        }
    }
}
