/*
 * Collects the steps of one calculation in a JSON entry and, if debugging is on, in a readable
 * trace. Begin returns null if nobody would read the result, so callers use ?. on each call and
 * pay nothing for the report. The Add methods are called in the order of the calculation, because
 * the trace grows line by line. Write comes last and sends both forms out.
 */
using System.Text;

namespace Hexbanner;

/// <summary>
/// Describes how a damage or a healing was calculated: as one line for the log that both devices of a duel write, and as a text
/// for developers. Null in most battles, where neither is needed.
/// </summary>
internal sealed class DamageReport
{
    private readonly JObject entry = new();
    /// <summary>
    /// Null unless debugging is on. With ?. the whole chain of appends is then skipped, and its
    /// texts aren't even built.
    /// </summary>
    private readonly StringBuilder? trace;

    private DamageReport(bool isTraced) => trace = isTraced ? new StringBuilder() : null;

    public static DamageReport? Begin(string type, CreatureStack target, CreatureStack? from, ActionBase? action)
    {
        // Healings are never traced, so without a log they get no report.
        var isTraced = CreatureStack.debugDamage && type != "healing";
        // Either reader is enough: with debugging on, a report exists even if the battle has no
        // log.
        if (BattleScene.current.log is null && !isTraced)
            return null;
        var report = new DamageReport(isTraced);
        report.AddHeader(type, target, from, action);
        return report;
    }

    private void AddHeader(string type, CreatureStack target, CreatureStack? from, ActionBase? action)
    {
        var targetName = target.creature.metadata.className;
        var fromName = from != null ? from.creature.metadata.className : "";
        // An action without a class name appears under the name of its C# type; "-" stands for no
        // action.
        var actionName = action != null ? action.className.IfWhiteSpace(action.GetType().Name) : "-";
        entry["t"] = type;
        // The original side, which stays the same when another side takes control of the stack.
        entry["player"] = target.startPlayer != null ? target.startPlayer.location.ToString() : null;
        entry["target"] = targetName;
        if (from != null)
            entry["from"] = fromName;
        if (action != null)
            entry["action"] = actionName;
        trace?.Append($"<color={GetColor(from)}>{fromName}</color> -> ")
            .Append($"<color={GetColor(target)}>{targetName}</color> ({actionName})");
    }

    /// <summary>
    /// Unlike the logged player, the colour follows the side that controls the stack now.
    /// </summary>
    private static string GetColor(CreatureStack? stack)
    {
        if (stack == null)
            return "white";
        return stack.player != null && stack.player.side == PlayerSide.Player ? "blue" : "red";
    }

    /// <summary>
    /// The input holds the values of one creature. With 2 to 4 damage and a count of 5, the entry
    /// gets min 10 and max 20.
    /// </summary>
    public void AddInitial(in DamageInput input, int count)
    {
        var (min, max) = (input.minValue * count, input.maxValue * count);
        var initial = new JObject { ["type"] = input.type.ToString() };
        // For a single creature these fields would only repeat min and max.
        if (count != 1)
        {
            initial["minSingle"] = input.minValue;
            initial["maxSingle"] = input.maxValue;
            initial["count"] = count;
        }
        Fill(initial, input, min, max);
        entry["initial"] = initial;
        trace?.Append($"\nInitial: {input.type} {input.minValue}-{input.maxValue}x{count} = {min}-{max}, ")
            .Append($"Critical: {input.criticalPercent}%, Factor: {input.damageFactor}");
    }

    /// <summary>
    /// Takes the values as they are, without multiplying by a count.
    /// </summary>
    public void AddEffected(in DamageInput input)
    {
        var effected = new JObject { ["type"] = input.type.ToString() };
        Fill(effected, input, input.minValue, input.maxValue);
        entry["effected"] = effected;
        trace?.Append($"\nEffected: {input.type} {input.minValue}-{input.maxValue}, ")
            .Append($"Critical: {input.criticalPercent}%, Factor: {input.damageFactor}");
    }

    /// <summary>
    /// Keeps the fields of the initial and the effected input alike, so the two can be compared.
    /// </summary>
    private static void Fill(JObject into, in DamageInput input, int min, int max)
    {
        into["min"] = min;
        into["max"] = max;
        into["critical"] = input.criticalPercent;
        into["damageFactor"] = Utilities.ToJson(input.damageFactor);
        into["defencePiercing"] = Utilities.ToJson(input.defensePiercing);
        AddFlags(into, input.flags);
    }

    private static void AddFlags(JObject into, ActionDamageFlags flags)
    {
        // This flag is never logged. If it was the only one, the field is left out altogether.
        flags &= ~ActionDamageFlags.DamageFromPlayerSpell;
        if (flags != ActionDamageFlags.None)
            into["flags"] = flags.ToString();
    }

    /// <summary>
    /// Logs both values along with the points that the calculation got from them.
    /// </summary>
    public void AddDefense(Fix64 attack, Fix64 defense, int points)
    {
        entry["attack"] = Utilities.ToJson(attack);
        entry["defense"] = Utilities.ToJson(defense);
        entry["defenseValue"] = points;
        trace?.Append($"\nAttack: {attack} vs Defense: {defense} ({points})");
    }

    public void AddIntermediate(ActionDamageType type, in DamageData data)
    {
        var intermediate = new JObject
        {
            ["type"] = type.ToString(),
            ["min"] = Utilities.ToJson(data.minValue),
            ["max"] = Utilities.ToJson(data.maxValue),
            ["critical"] = data.criticalPercent,
        };
        AddFlags(intermediate, data.flags);
        entry["intermediate"] = intermediate;
        trace?.Append($"\nIntermediate: {data.minValue}-{data.maxValue}, Critical: {data.criticalPercent}%");
    }

    /// <summary>
    /// Called before the effects of the stacks act on the value, so the entry shows the roll next
    /// to the final value.
    /// </summary>
    public void AddRoll(int value, bool critical)
    {
        entry["preprocessed"] = value;
        if (critical)
            entry["critical"] = true;
        trace?.Append($"\nValue: {value}{(critical ? ", <color=red>Critical</color>" : "")}");
    }

    /// <summary>Adds the value after the effects of both stacks.</summary>
    public void AddValue(int value)
    {
        entry["value"] = value;
        trace?.Append($"\n<color=yellow>Final</color>: {value}");
    }

    /// <summary>
    /// Uses the same key as AddValue. A raw loss has no roll, so this is its only value.
    /// </summary>
    public void AddRaw(int value)
    {
        entry["value"] = value;
        trace?.Append($"\n<color=yellow>Raw</color>: {value}\n");
    }

    /// <summary>
    /// Zero losses and survival are left out, which keeps the entry short: a missing field means
    /// none.
    /// </summary>
    public void AddLosses(int killed, bool isDead)
    {
        if (killed != 0)
            entry["killed"] = killed;
        if (isDead)
            entry["dead"] = true;
    }

    /// <summary>
    /// Keeps the amount asked for next to the value, so a difference between them shows in the log.
    /// </summary>
    public void AddHealing(int asked, int value, int raised)
    {
        entry["initialValue"] = asked;
        entry["value"] = value;
        if (raised != 0)
            entry["healed"] = raised;
    }

    /// <summary>
    /// Call it once, after the last Add method; each call logs the entry again. The log may be null
    /// here when only the trace was wanted.
    /// </summary>
    public void Write()
    {
        BattleScene.current.log?.Log(entry);
        if (trace is not null)
            Log.Info(trace.ToString());
    }
}
