namespace Hexbanner;

/// <summary>What a shooter can do when an enemy stands next to it.</summary>
public enum ActionRangedProximity
{
    /// <summary>It shoots as usual.</summary>
    Allowed,

    /// <summary>It can only attack its neighbours in melee.</summary>
    Melee,

    /// <summary>It can't use the action.</summary>
    Disallowed,
}
