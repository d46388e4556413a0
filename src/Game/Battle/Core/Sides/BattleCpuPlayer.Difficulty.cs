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
                stack.count = (int)MathF.Round(stack.count * adjustFury.Value);
    }

    private static bool IsBoss(CreatureStack stack) => stack.creature.metadata.isBoss;

    private static void AdjustDifficulty(List<CreatureStack> army, float coefficient)
    {
        Log.Info($"Adjust: {coefficient}");
        var total = army.Sum(stack => stack.power);
        var change = Utilities.CeilTo((int)MathF.Round(MathF.Abs(coefficient - 1) * total), PowerStep);
        change -= AdjustBosses(army, total, change, MathF.Sign(coefficient - 1));
        if (coefficient > 1)
            while (change > 0 && FindToStrengthen(army, change) is { } stack)
            {
                stack.count++;
                change -= stack.creature.metadata.leadership;
            }
        else
            while (change > 0 && FindToWeaken(army) is { } stack)
            {
                stack.count--;
                change -= stack.creature.metadata.leadership;
            }
    }

    /// <summary>Bosses get their share of the change as hit points. Returns the power of that share.</summary>
    private static int AdjustBosses(List<CreatureStack> army, int total, int change, int sign)
    {
        var bossPower = army.Where(IsBoss).Sum(stack => stack.power);
        if (bossPower <= 0)
            return 0;
        var share = Math.Min(change, (int)MathF.Floor((float)bossPower / total * change));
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
    private static CreatureStack? FindToStrengthen(List<CreatureStack> army, int change)
    {
        CreatureStack? best = null;
        for (var i = army.Count - 1; i >= 0; i--)
            if (!HasFixedCount(army[i]) && army[i].creature.metadata.leadership is > 0 and var cost && cost <= change
                && (best is null || Strength(army[i]).CompareTo(Strength(best)) < 0))
                best = army[i];
        return best;
    }

    /// <summary>The strongest stack that can lose a creature.</summary>
    private static CreatureStack? FindToWeaken(List<CreatureStack> army)
    {
        CreatureStack? best = null;
        for (var i = army.Count - 1; i >= 0; i--)
            if (!HasFixedCount(army[i]) && army[i].count > 1
                && (best is null || Strength(army[i]).CompareTo(Strength(best)) > 0))
                best = army[i];
        return best;
    }

    private static (int Power, int Leadership) Strength(CreatureStack stack) =>
        (stack.power, stack.creature.metadata.leadership);
}
