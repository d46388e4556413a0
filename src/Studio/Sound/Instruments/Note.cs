namespace Hexbanner.Studio;

/// <summary>Something that an instrument plays. Times are in seconds, pitches in semitones with 69 for the a of 440 Hz.</summary>
/// <param name="Force">From 0 to 1: louder notes are also brighter.</param>
/// <param name="Voice">Notes that sound together are of different voices.</param>
public readonly record struct Note(double Start, double Length, double Pitch, double Force, int Voice = 0)
{
    /// <summary>Connected to the previous note without a new attack.</summary>
    public bool IsSlurred { get; init; }

    /// <summary>The time at which a ringing string is damped; 0 for the end of the note.</summary>
    public double RingsUntil { get; init; }

    /// <summary>The stroke of a drum, instead of a pitch.</summary>
    public char Stroke { get; init; }

    public double End => Start + Length;

    public double Hz => Hertz(Pitch);

    public static double Hertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    /// <summary>Parses "f#5"; without a number the octave of the previous note is used.</summary>
    public static int ReadPitch(string text, ref int octave)
    {
        var step = "c d ef g a b".IndexOf(text[0]);
        if (step < 0)
            throw new RecipeError($"no note \"{text}\"; allowed: c to b, with # or b, and the octave: f#5");
        var end = 1;
        for (; end < text.Length && text[end] is '#' or 'b'; end++)
            step += text[end] == '#' ? 1 : -1;
        if (end < text.Length)
            octave = int.Parse(text[end..]);
        return step + 12 * (octave + 1);
    }
}
