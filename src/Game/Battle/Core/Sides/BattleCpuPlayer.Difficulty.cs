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
            var total = sizes.Sum(size => size.power);
            var change = GetChange(total, difficulty);
            var bosses = sizes.FindAll(size => size.isFixed).ConvertAll(size => size.power);
            Resize(sizes, difficulty, change - ShareWithBosses(bosses, total, change).Sum());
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
        var bosses = army.FindAll(IsBoss);
        var parts = ShareWithBosses(bosses.ConvertAll(boss => boss.power), total, change);
        for (var i = 0; i < parts.Length; i++)
            AdjustBoss(bosses[i], MathF.Sign(coefficient - 1) * parts[i]);
        change -= parts.Sum();
        var sizes = army.ConvertAll(stack => new StackSize(stack.creature.metadata.leadership, HasFixedCount(stack)) { count = stack.count });
        Resize(sizes, coefficient, change);
        for (var i = 0; i < army.Count; i++)
            if (!sizes[i].isFixed)
                army[i].count = sizes[i].count;
    }

    /// <summary>The power that an army gains or loses.</summary>
    private static int GetChange(int total, float coefficient) =>
        Utilities.CeilTo((int)MathF.Round(MathF.Abs(coefficient - 1) * total), PowerStep);

    /// <summary>The parts of the change that go to the bosses, in proportion to their power.</summary>
    private static int[] ShareWithBosses(List<int> powers, int total, int change)
    {
        var bossPower = powers.Sum();
        var parts = new int[powers.Count];
        if (bossPower <= 0)
            return parts;
        var share = Math.Min(change, (int)MathF.Floor((float)bossPower / total * change));
        var left = share;
        for (var i = parts.Length - 1; i >= 0; i--)
        {
            parts[i] = Math.Min(left, (int)MathF.Floor((float)powers[i] / bossPower * share));
            left -= parts[i];
        }
        return parts;
    }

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

    /// <summary>Bosses get their part of the change as hit points.</summary>
    private static void AdjustBoss(CreatureStack boss, int change)
    {
        if (boss.power <= 0)
            return;
        var factor = (float)change / boss.power + 1;
        var attributes = boss.creature.attributes;
        boss.hitPoints = attributes.maxHitPoints = Scale(attributes.maxHitPoints, factor);
        boss.creature.metadata.leadership = Scale(boss.creature.metadata.leadership, factor);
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
