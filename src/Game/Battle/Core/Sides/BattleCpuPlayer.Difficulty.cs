namespace Hexbanner;

// Adjusts the strength of the AI's army for the battle's mode.
public partial class BattleCpuPlayer
{
    private const int PowerStep = 20;

    /// <summary>The factor for the total power of the army: 1.5 adds half of it.</summary>
    public float? adjustDifficulty;

    /// <summary>The factor for the number of creatures in all stacks except bosses.</summary>
    public float? adjustFury;

    public override void ProcessLoadedArmy(List<CreatureStack> army)
    {
        if (adjustDifficulty is { } difficulty && difficulty != 1)
            AdjustDifficulty(army, difficulty);
        if (adjustFury is not > 1)
            return;
        foreach (var stack in army)
            if (!IsBoss(stack))
                stack.count = ScaleByFury(stack.count, adjustFury.Value);
    }

    /// <summary>The number of creatures in each stack of an army after both adjustments.</summary>
    public static int[] PreviewCounts(List<BattleSlotConfiguration> army, float difficulty, float fury)
    {
        var sizes = army.ConvertAll(slot => new StackSize(slot.creature!.leadership, slot.creature.isBoss) { count = slot.count });
        if (difficulty != 1)
        {
            var (total, bosses) = (sizes.Sum(size => size.power), sizes.Where(size => size.isFixed).Sum(size => size.power));
            var change = GetChange(total, difficulty);
            Resize(sizes, difficulty, change - GetShareOfBosses(bosses, total, change));
        }
        return [.. sizes.Select(size => size.isFixed || fury <= 1 ? size.count : ScaleByFury(size.count, fury))];
    }

    private static int ScaleByFury(int count, float fury) => (int)MathF.Round(count * fury);

    private static bool IsBoss(CreatureStack stack) => stack.creature.metadata.isBoss;

    private static void AdjustDifficulty(List<CreatureStack> army, float coefficient)
    {
        Log.Info($"Adjust: {coefficient}");
        var total = army.Sum(stack => stack.power);
        var change = GetChange(total, coefficient);
        change -= AdjustBosses(army, total, change, MathF.Sign(coefficient - 1));
        var sizes = army.ConvertAll(stack => new StackSize(stack.creature.metadata.leadership, HasFixedCount(stack)) { count = stack.count });
        Resize(sizes, coefficient, change);
        for (var i = 0; i < army.Count; i++)
            if (!sizes[i].isFixed)
                army[i].count = sizes[i].count;
    }

    /// <summary>The power that an army gains or loses.</summary>
    private static int GetChange(int total, float coefficient) =>
        Utilities.CeilTo((int)MathF.Round(MathF.Abs(coefficient - 1) * total), PowerStep);

    private static int GetShareOfBosses(int bossPower, int total, int change) =>
        bossPower <= 0 ? 0 : Math.Min(change, (int)MathF.Floor((float)bossPower / total * change));

    private static void Resize(List<StackSize> army, float coefficient, int change)
    {
        if (coefficient > 1)
            while (change > 0 && FindToStrengthen(army, change) is { } stack)
            {
                stack.count++;
                change -= stack.leadership;
            }
        else
            while (change > 0 && FindToWeaken(army) is { } stack)
            {
                stack.count--;
                change -= stack.leadership;
            }
    }

    /// <summary>Bosses get their share of the change as hit points. Returns the power of that share.</summary>
    private static int AdjustBosses(List<CreatureStack> army, int total, int change, int sign)
    {
        var bossPower = army.Where(IsBoss).Sum(stack => stack.power);
        if (bossPower <= 0)
            return 0;
        var share = GetShareOfBosses(bossPower, total, change);
        var left = share;
        for (var i = army.Count - 1; i >= 0; i--)
        {
            var stack = army[i];
            if (!IsBoss(stack))
                continue;
            var part = Math.Min(left, (int)MathF.Floor((float)stack.power / bossPower * share));
            var factor = (float)(sign * part) / stack.power + 1;
            var attributes = stack.creature.attributes;
            stack.hitPoints = attributes.maxHitPoints = Scale(attributes.maxHitPoints, factor);
            stack.creature.metadata.leadership = Scale(stack.creature.metadata.leadership, factor);
            left -= part;
        }
        return share - left;
    }

    private static int Scale(int value, float factor) => Math.Max(1, (int)MathF.Floor(factor * value));

    private static bool HasFixedCount(CreatureStack stack) =>
        IsBoss(stack) || stack.scriptData.ContainsKey(SingleStackBuilder.SingleUnitKey);

    /// <summary>The weakest stack that can get another creature within the remaining change.</summary>
    private static StackSize? FindToStrengthen(List<StackSize> army, int change)
    {
        StackSize? best = null;
        for (var i = army.Count - 1; i >= 0; i--)
            if (!army[i].isFixed && army[i].leadership > 0 && army[i].leadership <= change
                && (best is null || army[i].strength.CompareTo(best.strength) < 0))
                best = army[i];
        return best;
    }

    /// <summary>The strongest stack that can lose a creature.</summary>
    private static StackSize? FindToWeaken(List<StackSize> army)
    {
        StackSize? best = null;
        for (var i = army.Count - 1; i >= 0; i--)
            if (!army[i].isFixed && army[i].count > 1 && (best is null || army[i].strength.CompareTo(best.strength) > 0))
                best = army[i];
        return best;
    }

    /// <param name="isFixed">The number of creatures doesn't change.</param>
    private sealed record StackSize(int leadership, bool isFixed)
    {
        public int count;

        public int power => count * leadership;

        public (int Power, int Leadership) strength => (power, leadership);
    }
}
