namespace Hexbanner;

// What two devices tell each other about a decision.
public partial struct BattleDecision
{
    /// <summary>Whatever only this device may decide, and whatever isn't known, is read as None.</summary>
    public static BattleDecision ReadJson(JObject json)
    {
        var target = new IntVector2(json.Int("tx"), json.Int("ty"));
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

    /// <summary>True when the decision has more to tell than its type.</summary>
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
        if (type != BattleDecisionType.SpellAction || target is not null)
            (json["tx"], json["ty"]) = (target!.Value.x, target.Value.y);
        return true;
    }
}
