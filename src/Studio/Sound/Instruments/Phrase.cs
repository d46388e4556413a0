namespace Hexbanner.Studio;

/// <summary>
/// A player's performance of a phrase, with small deviations in time and pitch, long notes that swell, and a delayed vibrato.
/// </summary>
internal sealed class Phrase
{
    /// <summary>Pitch and loudness are updated once for this number of samples.</summary>
    private const int Step = 16;

    private readonly Players players;
    private readonly Note[] notes;
    private readonly Tone tone;
    private readonly double late, tune, vibratoHz, vibratoCents, rise, fall, glide;
    private readonly float gain, left, right;

    private SeededRandom chance;
    private int current;
    private double pitch, hz, slope;
    private double vibrato, vibratoPhase, drift, driftGoal, life;
    private double loud, target, onset = 1;
    private bool isClosing;

    public Phrase(Players players, Note[] notes, int player, ulong seed)
    {
        (this.players, this.notes, tone, chance) = (players, notes, players.NewTone(), new SeededRandom(seed));
        var isGroup = players.Count > 1;
        late = isGroup ? .012 * chance.Normal() : 0;
        tune = (isGroup ? 5 : 1.5) * chance.Normal();
        var place = isGroup ? (player + .5) / players.Count * 2 - 1 : 0;
        (left, right) = ((float)Math.Sqrt(.5 * (1 - .7 * place)), (float)Math.Sqrt(.5 * (1 + .7 * place)));
        gain = (float)(.25 / Math.Sqrt(players.Count));
        vibratoHz = players.VibratoHz * (1 + .07 * chance.Signed());
        vibratoPhase = chance.Next() * 6.28;
        vibratoCents = players.VibratoCents * (1 + .25 * chance.Signed());
        pitch = notes[0].Pitch;
        (rise, fall, glide) = (Approach(players.Attack * .45), Approach(players.Release * .3), Approach(players.Glide) * Step);
    }

    /// <summary>The share of a distance that is covered with every sample.</summary>
    private static double Approach(double seconds) => 1 - Math.Exp(-1 / (seconds * Sound.Rate));

    public void Play(Sound sound)
    {
        double start = Math.Max(0, notes[0].Start + late), end = notes[^1].End + players.Release * 1.6;
        var from = Sound.Samples(start);
        var count = Math.Min(Sound.Samples(end - start), sound.Length - from);
        for (var i = 0; i < count; i++)
        {
            if (i % Step == 0)
                UpdatePitch(start + i / (double)Sound.Rate - late, i);
            hz += slope;
            loud += (target - loud) * (target > loud ? rise : isClosing ? fall * 5 : fall);
            // Loud notes are emphasized more than by their tone alone.
            var sample = tone.Next(hz, Math.Max(0, loud * (1 + .06 * vibrato)), onset, ref chance) * gain * (.35 + .95 * loud);
            sound.Channels[0][from + i] += (float)(sample * left);
            sound.Channels[1][from + i] += (float)(sample * right);
        }
    }

    private void UpdatePitch(double time, int sample)
    {
        while (current + 1 < notes.Length && time >= notes[current + 1].Start)
            if (!notes[++current].IsSlurred)
                onset = 1;
        if (sample % (4 * Step) == 0)
            UpdateDrift();
        var note = notes[current];
        UpdateLoudness(note, time);
        onset *= .9976;
        vibratoPhase += 2 * Math.PI * vibratoHz * Step / Sound.Rate;
        vibrato = Math.Sin(vibratoPhase) * Math.Clamp((time - note.Start - .15) / .4, .1, 1);
        pitch += (note.Pitch - pitch) * Math.Min(1, glide);
        // The first note of a phrase begins slightly flat.
        var cents = tune + drift + vibrato * vibratoCents - (current == 0 ? 18 * onset * onset : 0);
        var goal = Note.Hertz(pitch + cents / 100);
        if (sample == 0)
            hz = goal;
        slope = (goal - hz) / Step;
    }

    private void UpdateDrift()
    {
        driftGoal = .995 * driftGoal + .35 * chance.Normal();
        drift += (driftGoal - drift) * .05;
        vibratoPhase += .02 * chance.Normal();
        life += (.5 * chance.Normal() - life) * .03;
    }

    private void UpdateLoudness(Note note, double time)
    {
        double age = time - note.Start, rest = note.End - time;
        var swell = note.Length > .5 ? .88 + .12 * Math.Sin(Math.PI * Math.Clamp(age / note.Length, 0, 1)) : 1;
        var hasNext = current + 1 < notes.Length;
        isClosing = hasNext && rest < .035;
        // A new attack is preceded by a short gap.
        var isGap = isClosing && !notes[current + 1].IsSlurred;
        target = rest <= 0 ? 0 : note.Force * swell * (1 + life) * (isGap ? .35 : 1);
    }
}
