namespace Hexbanner.Studio;

/// <summary>One or more players of a wind or bowed instrument, who play the same notes.</summary>
public sealed class Players(Func<Tone> makeTone)
{
    public int Count { get; init; } = 1;
    public required double Attack { get; init; }
    public required double Release { get; init; }

    /// <summary>The duration of the transition to the next note in seconds.</summary>
    public required double Glide { get; init; }

    public required double VibratoHz { get; init; }
    public required double VibratoCents { get; init; }

    public Tone NewTone() => makeTone();

    /// <summary>Plays non-overlapping notes into a stereo sound. Notes without a pause between them form a phrase.</summary>
    public void Play(IReadOnlyList<Note> notes, Sound sound, ulong seed)
    {
        for (var first = 0; first < notes.Count;)
        {
            var last = first;
            while (last + 1 < notes.Count && notes[last + 1].Start - notes[last].End < .02)
                last++;
            var phrase = notes.Skip(first).Take(last - first + 1).ToArray();
            for (var player = 0; player < Count; player++)
                new Phrase(this, phrase, player, seed + (ulong)(first * 131 + player * 7919)).Play(sound);
            first = last + 1;
        }
    }
}
