using System.Text.RegularExpressions;

namespace Hexbanner.Studio;

/// <summary>A chord such as "D/F#" with its duration. Pitch classes are counted in semitones above C.</summary>
public sealed partial record Chord(double Start, double End, int Bass, int[] Tones)
{
    private const double Moment = .001;

    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["M7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
    };

    public static Chord Read(string text, double start, double end)
    {
        var match = Pattern().Match(text);
        if (!match.Success || !Kinds.TryGetValue(match.Groups[2].Value, out var steps))
            throw new RecipeError(
                $"no chord \"{text}\"; allowed: a tone such as F#, then nothing or {string.Join(", ", Kinds.Keys.Skip(1))}, then perhaps a bass such as /A");
        var root = Tone(match.Groups[1].Value);
        return new(
            start, end, match.Groups[3].Success ? Tone(match.Groups[3].Value) : root,
            [.. steps.Select(step => (root + step) % 12)]);
    }

    public static Chord At(List<Chord> chords, double time) => chords.Last(c => c.Start <= time + Moment);

    private static int Tone(string name)
    {
        var octave = 0;
        return (Note.ReadPitch(name.ToLowerInvariant(), ref octave) + 120) % 12;
    }

    /// <summary>The bass note above a lowest pitch.</summary>
    public int BassAbove(int low) => low + ((Bass - low) % 12 + 12) % 12;

    /// <summary>The chord tone nearest to a fifth above the bass.</summary>
    public int FifthAbove(int low)
    {
        int AboveBass(int tone) => ((tone - Bass) % 12 + 12) % 12;
        return BassAbove(low) + AboveBass(Tones.MinBy(tone => Math.Abs(AboveBass(tone) - 7)));
    }

    [GeneratedRegex("^([A-G][#b]?)([a-zM0-9]*)(?:/([A-G][#b]?))?$")]
    private static partial Regex Pattern();
}
