namespace Hexbanner;

/// <summary>What becomes of a shooter that stands next to an enemy.</summary>
public enum ActionRangedProximity
{
    /// <summary>It shoots as usual.</summary>
    Allowed,

    /// <summary>It can only strike its neighbours.</summary>
    Melee,

    /// <summary>It can't use the action.</summary>
    Disallowed,
}
