namespace Hexbanner.Studio;

/// <summary>The acoustic properties of materials.</summary>
public static class Materials
{
    private static readonly Dictionary<string, (double Ratio, double Strength, double Time)[]> Tones = new()
    {
        ["wood"] = [(1, 1, 1), (2.57, .5, .6), (4.5, .3, .4), (6.9, .15, .3)],
        ["metal"] =
        [
            (1, .7, 1), (1.62, .5, .9), (2.756, .9, .8), (3.71, .5, .7), (5.404, .7, .55), (6.32, .4, .5),
            (8.93, .4, .35), (11.3, .2, .25),
        ],
        ["plate"] =
        [
            (1, 1, 1), (1.52, .8, .8), (1.99, .7, .75), (2.43, .6, .6), (2.9, .5, .55), (3.6, .45, .45),
            (4.25, .35, .4), (5.1, .3, .3), (6.6, .2, .25),
        ],
        ["glass"] = [(1, 1, 1), (2.32, .7, .7), (4.25, .5, .5), (6.63, .3, .35), (9.38, .15, .25)],
        ["bone"] = [(1, 1, 1), (2.28, .7, .7), (3.93, .45, .5), (5.8, .2, .4)],
        ["coin"] = [(1, 1, 1), (1.63, .7, .9), (2.31, .6, .8), (3.14, .35, .6), (4.2, .2, .4)],
        ["stone"] = [(1, 1, 1), (1.43, .8, .8), (2.15, .6, .6), (3.31, .5, .5), (4.7, .3, .4)],
        ["bell"] = [(.5, .3, 1.4), (1, 1, 1), (1.19, .4, .8), (1.5, .25, .7), (2, .6, .6), (2.52, .2, .4), (3.01, .15, .3)],
        ["chime"] = [(1, 1, 1), (2.0, .12, .6), (2.99, .2, .5), (5.4, .08, .25)],
    };

    public static IEnumerable<string> Names => Tones.Keys;

    /// <summary>The tones of a body that is struck.</summary>
    /// <param name="hardness">Of the blow, from 0 to 1: a hard one wakes the high tones.</param>
    public static IEnumerable<Mode> Strike(string material, double hz, double seconds, double hardness, SeededRandom random)
    {
        double Fall(double ratio) => Math.Pow(hardness, Math.Log2(ratio));
        foreach (var (ratio, strength, time) in Tones[material])
            for (var i = 0; i < 2; i++)
                yield return new(
                    hz * ratio * (1 + .003 * random.Signed()), strength * Fall(ratio) * .5,
                    seconds * time * (.8 + .4 * random.Next()));
        if (material is not ("metal" or "plate"))
            yield break;
        // Sheets and blades have many more partials than bars.
        for (var i = 0; i < 14; i++)
        {
            var ratio = 1.3 + 8 * random.Next();
            yield return new(
                hz * ratio, .28 * Fall(ratio) * (.4 + .6 * random.Next()),
                seconds * (.25 + .5 * random.Next()) / Math.Sqrt(ratio) * 1.4);
        }
    }
}
