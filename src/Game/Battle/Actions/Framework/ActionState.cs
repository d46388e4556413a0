namespace Hexbanner;

public enum ActionResult { Apply, Miss, Evasion }

/// <summary>The result of a hit (hit or miss), which the effects of both stacks may change before it lands.</summary>
public struct ActionState
{
    public ActionResult result;
}
