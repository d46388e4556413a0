namespace Hexbanner;

/// <summary>The right that an action on another member needs, by his role. The server has the last word.</summary>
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

    /// <summary>Whether these permissions allow the action of a table on a member of this role.</summary>
    public static bool Allows(this ClanPermissions permissions, IReadOnlyList<ClanPermissions> table, ClanRole role) =>
        (uint)role < table.Count && table[(int)role] is not ClanPermissions.NotAllowed and var needed && (permissions & needed) != 0;

    /// <summary>Whether there is anything that they allow to do with a member of this role.</summary>
    public static bool AllowAny(this ClanPermissions permissions, ClanRole role) =>
        permissions.Allows(PermissionPromote, role) || permissions.Allows(PermissionDemote, role)
        || permissions.Allows(PermissionKick, role) || permissions.Allows(PermissionGift, role);
}
