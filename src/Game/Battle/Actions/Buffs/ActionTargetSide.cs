/*
 * Sides that a mass action can affect; unset means None, nobody.
 */
namespace Hexbanner;

public enum ActionTargetSide { None, Enemy, Ally, Any }
