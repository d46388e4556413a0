namespace Hexbanner;

/// <summary>The permission that each action on another member needs, indexed by his role. The server checks it again.</summary>
public static class ClansConfiguration
{
    public static readonly IReadOnlyList<ClanPermissions> PermissionPromote =
    [
        ClanPermissions.PromoteCandidate, ClanPermissions.NotAllowed, ClanPermissions.PromoteMember, ClanPermissions.PromoteElder,
        ClanPermissions.PromoteViceLeader,
    ];

    public static readonly IReadOnlyList<ClanPermissions> PermissionDemote =
    [
        ClanPermissions.NotAllowed, ClanPermissions.NotAllowed, ClanPermissions.NotAllowed, ClanPermissions.DemoteElder,
        ClanPermissions.DemoteViceLeader,
    ];

    public static readonly IReadOnlyList<ClanPermissions> PermissionKick =
    [
        ClanPermissions.KickCandidate, ClanPermissions.NotAllowed, ClanPermissions.KickMember, ClanPermissions.KickElder,
        ClanPermissions.KickViceLeader,
    ];

    public static readonly IReadOnlyList<ClanPermissions> PermissionGift =
    [
        ClanPermissions.NotAllowed, ClanPermissions.Gameplay, ClanPermissions.Gameplay, ClanPermissions.Gameplay,
        ClanPermissions.Gameplay,
    ];

    /// <summary>Whether the permissions include the one that a table requires for a member of this role.</summary>
    public static bool Allows(this ClanPermissions permissions, IReadOnlyList<ClanPermissions> table, ClanRole role) =>
        (uint)role < table.Count && table[(int)role] is not ClanPermissions.NotAllowed and var needed && (permissions & needed) != 0;

    /// <summary>Whether the permissions allow any action on a member of this role.</summary>
    public static bool hasPower(this ClanPermissions permissions, ClanRole role) =>
        permissions.Allows(PermissionPromote, role) || permissions.Allows(PermissionDemote, role)
        || permissions.Allows(PermissionKick, role) || permissions.Allows(PermissionGift, role);
}
