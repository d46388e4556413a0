namespace Hexbanner;

/// <summary>Also takes off what was cast on the healed stack.</summary>
public sealed class ActionHealAndDispelSelf : ActionHeal;
