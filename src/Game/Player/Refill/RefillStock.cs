namespace Hexbanner;

/// <summary>Determines the amount of creatures in a new refill offer.</summary>
internal static class RefillStock
{
    /// <summary>Two amounts: for creatures below a threshold of leadership, and for the others.</summary>
    private readonly record struct Cell(int Light, int Heavy, int Threshold = 0)
    {
        public static implicit operator Cell(int same) => new(same, same);
        public static implicit operator Cell((int Light, int Heavy) pair) => new(pair.Light, pair.Heavy);
    }

    /// <summary>The default thresholds, by rareness.</summary>
    private static readonly int[] thresholds = [21, 71, 81, 0];

    // Indexed by rareness, by the player's leadership (high, medium, low), and by how full his stack is.
    private static readonly Cell[][][] amounts =
    [
        [
            [(70, 60), (60, 50), (50, 40), (40, 30), 30],
            [(60, 50), (50, 40), (40, 30), 30, 30],
            [(50, 40), (40, 30), 30, 30, 30],
        ],
        [
            [(35, 30), (30, 25), new(25, 20, 51), 20, 10],
            [(30, 25), (25, 20), 20, 20, 20],
            [(25, 20), 20, 20, 20, 20],
        ],
        [
            [(25, 20), (20, 15), new(15, 10, 61), 10, 10],
            [(20, 15), (15, 10), 10, 10, 10],
            [(15, 10), 10, 10, 10, 10],
        ],
        [
            [4, 3, 2, 2, 2],
            [4, 3, 2, 2, 2],
            [1, 1, 1, 1, 1],
        ],
    ];

    public static int Get(CreatureRareness rareness, int leadership, int regime, int band)
    {
        if ((uint)rareness >= (uint)amounts.Length)
            return 0;
        var cell = amounts[(int)rareness][regime][band];
        var threshold = cell.Threshold > 0 ? cell.Threshold : thresholds[(int)rareness];
        return leadership < threshold ? cell.Light : cell.Heavy;
    }
}
