namespace Hexbanner.Studio;

/// <summary>Converts the part of a track in a section into notes.</summary>
internal sealed class Passage(Score score, Track track, List<Chord> chords, double start, int bars)
{
    private double from = .65, to = .65;

    private double UnitSeconds => 60 / score.Tempo / score.Unit;

    private int UnitsOfBar => score.Beats * score.Unit;

    /// <param name="other">The text of another part of the section.</param>
    public void Play(string text, Func<string, string> other)
    {
        if (text == "off")
            return;
        text = ReadLoudness(text);
        switch (text[0])
        {
            case ':': PlayMelody(text[1..], 0); break;
            case '~': PlayPattern(text[1..]); break;
            case '=':
                var words = text[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                PlayMelody(WithoutLoudness(other(words[0]))[1..], words.Length > 1 ? int.Parse(words[1]) : 0);
                break;
            default: throw new FormatException();
        }
    }

    private string ReadLoudness(string text)
    {
        if (!text.StartsWith("p="))
            return text;
        var ends = text[2..text.IndexOf(' ')].Split('>');
        (from, to) = (double.Parse(ends[0]), double.Parse(ends[^1]));
        return WithoutLoudness(text);
    }

    private static string WithoutLoudness(string text) => text.StartsWith("p=") ? text[text.IndexOf(' ')..].Trim() : text;

    private double Force(double time, double share, double accent) =>
        Math.Clamp((from + (to - from) * (time - start) / (bars * score.SecondsOfBar)) * share + accent, .05, 1);

    private double TimeOf(int bar, Token token) => start + bar * score.SecondsOfBar + token.At * UnitSeconds;

    private void PlayMelody(string text, int shift)
    {
        var written = text.Split('|');
        if (written.Length != bars)
            throw new RecipeError($"{written.Length} bars; allowed: {bars}");
        var octave = 4;
        for (var bar = 0; bar < bars; bar++)
            foreach (var token in Token.ReadBar(written[bar], UnitsOfBar))
            {
                var length = token.Units * UnitSeconds;
                if (token.What == "_")
                    track.Notes[^1] = track.Notes[^1] with { Length = track.Notes[^1].Length + length };
                else if (!token.IsPause)
                    AddNotes(token, bar, token.IsShort ? length * .55 : length, shift, ref octave);
            }
    }

    private void AddNotes(Token token, int bar, double length, int shift, ref int octave)
    {
        var time = TimeOf(bar, token);
        // Each group of four bars rises to its middle and falls again.
        var breath = .94 + .12 * Math.Sin(Math.PI * ((bar + token.At / UnitsOfBar) % 4) / 4);
        var names = token.What.Split('+');
        for (var voice = 0; voice < names.Length; voice++)
            track.Notes.Add(new(time, length, Note.ReadPitch(names[voice], ref octave) + shift, Force(time, breath, token.Accent), voice)
            {
                IsSlurred = token.At % score.Unit != 0 || track.IsSmooth,
                RingsUntil = track.IsStruck ? time + length + 60 / score.Tempo * 1.5 : 0,
            });
    }

    /// <summary>Repeats the pattern until the end of the section.</summary>
    private void PlayPattern(string text)
    {
        var written = text.Split('|').Select(bar => Token.ReadBar(bar, UnitsOfBar)).ToArray();
        var voicing = new Voicing(track.Low);
        var voices = chords.ToDictionary(chord => chord, voicing.Next);
        for (var bar = 0; bar < bars; bar++)
            foreach (var token in written[bar % written.Length].Where(t => !t.IsPause))
            {
                var time = TimeOf(bar, token);
                var length = token.Units * UnitSeconds * (token.IsShort ? .5 : 1);
                // Percussive instruments accentuate the first beat, then the other beats.
                var stress = !track.IsStruck ? 1 : token.At == 0 ? 1.04 : token.At % score.Unit == 0 ? .95 : .86;
                var note = new Note(time, length, 60, Force(time, stress, token.Accent)) { Stroke = token.What[0] };
                if (Instruments.IsDrum(track.Instrument))
                    track.Notes.Add(note);
                else
                    AddChord(note, token.What.Trim('[', ']'), voices);
            }
    }

    /// <summary>
    /// b is the bass, B an octave above it, f its fifth; 1 to 3 are the other voices, 4 to 6 an octave above them.
    /// </summary>
    private void AddChord(Note note, string letters, Dictionary<Chord, int[]> voices)
    {
        var chord = Chord.At(chords, note.Start);
        var tones = voices[chord];
        for (var voice = 0; voice < letters.Length; voice++)
            track.Notes.Add(note with
            {
                // Plucked chords are arpeggiated slightly.
                Start = note.Start + (track.IsStruck ? voice * .013 : 0),
                Pitch = letters[voice] switch
                {
                    'b' => chord.BassAbove(track.Low),
                    'B' => chord.BassAbove(track.Low) + 12,
                    'f' => chord.FifthAbove(track.Low),
                    >= '1' and <= '9' and var digit => tones[(digit - '1') % tones.Length] + 12 * ((digit - '1') / tones.Length),
                    var letter => throw RecipeError.Unknown("voice", letter.ToString(), ["b", "B", "f", "1 to 9"]),
                },
                Voice = voice,
                IsSlurred = true,
                RingsUntil = track.IsStruck ? Math.Max(chord.End, note.End) + .05 : 0,
            });
    }
}
