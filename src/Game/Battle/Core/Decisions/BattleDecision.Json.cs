/*
 * Converts a decision to and from short keys: t for the type, tx and ty for the target, i for the
 * index of a special action and s for the name of a spell. Both methods have to agree on these
 * keys and on which types carry them, and the numbers of BattleDecisionType are part of the
 * format.
 */
namespace Hexbanner;

// The JSON format of decisions between devices.
public partial struct BattleDecision
{
    /// <summary>Unknown decisions, and those that a remote device may not make, are read as None.</summary>
    public static BattleDecision ReadJson(JObject json)
    {
        var target = new IntVector2(json.Int("tx"), json.Int("ty"));
        // Tells a spell without a target from one aimed at (0, 0).
        var hasTarget = json.ContainsKey("tx") && json.ContainsKey("ty");
        return (BattleDecisionType)json.Int("t") switch
        {
            BattleDecisionType.Exit => Exit,
            BattleDecisionType.Move => Move(target),
            BattleDecisionType.Wait => Wait,
            BattleDecisionType.Defend => Defend,
            BattleDecisionType.DefaultAction => DefaultAction(target),
            BattleDecisionType.SpecialAction => SpecialAction(json.Int("i"), target),
            BattleDecisionType.SpellAction => SpellAction(json.String("s")!, hasTarget ? target : null),
            BattleDecisionType.Activate => Activate(target),
            _ => None,
        };
    }

    /// <summary>True when the decision has further fields besides its type.</summary>
    public readonly bool WriteJson(JObject json)
    {
        json["t"] = (int)type;
        switch (type)
        {
            case BattleDecisionType.SpecialAction:
                json["i"] = index;
                break;
            case BattleDecisionType.SpellAction:
                json["s"] = name;
                break;
            case BattleDecisionType.Move or BattleDecisionType.DefaultAction or BattleDecisionType.Activate:
                break;
            default:
                return false;
        }
        // Only a spell may lack a target; for the other types that get here, a null target throws
        // at Value.
        if (type != BattleDecisionType.SpellAction || target is not null)
            (json["tx"], json["ty"]) = (target!.Value.x, target.Value.y);
        return true;
    }
}
