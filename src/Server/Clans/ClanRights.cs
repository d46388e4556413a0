namespace Hexbanner.Server;

/// <summary>The permissions of each clan role. The client gets them with the status, and shows its buttons accordingly.</summary>
internal static class ClanRights
{
    private const ClanPermissions Elder =
        ClanPermissions.Gameplay | ClanPermissions.PromoteCandidate | ClanPermissions.KickCandidate;

    private const ClanPermissions ViceLeader =
        Elder | ClanPermissions.EditClan | ClanPermissions.PromoteMember | ClanPermissions.DemoteElder | ClanPermissions.KickMember
        | ClanPermissions.KickElder;

    private const ClanPermissions Leader =
        ViceLeader | ClanPermissions.PromoteElder | ClanPermissions.PromoteViceLeader | ClanPermissions.DemoteViceLeader
        | ClanPermissions.KickViceLeader;

    /// <summary>All roles, from the lowest to the highest.</summary>
    private static readonly ClanRole[] ranks =
        [ClanRole.Candidate, ClanRole.Member, ClanRole.Elder, ClanRole.ViceLeader, ClanRole.Leader];

    public static ClanPermissions Of(ClanRole role) => role switch
    {
        ClanRole.Leader => Leader,
        ClanRole.ViceLeader => ViceLeader,
        ClanRole.Elder => Elder,
        ClanRole.Member => ClanPermissions.Gameplay,
        _ => ClanPermissions.None,
    };

    /// <summary>The permission that is needed for an action on a member with this role; null if nobody may do it.</summary>
    public static ClanPermissions? NeededFor(string action, ClanRole role) => (action, role) switch
    {
        ("promote", ClanRole.Candidate) => ClanPermissions.PromoteCandidate,
        ("promote", ClanRole.Member) => ClanPermissions.PromoteMember,
        ("promote", ClanRole.Elder) => ClanPermissions.PromoteElder,
        ("promote", ClanRole.ViceLeader) => ClanPermissions.PromoteViceLeader,
        ("demote", ClanRole.Elder) => ClanPermissions.DemoteElder,
        ("demote", ClanRole.ViceLeader) => ClanPermissions.DemoteViceLeader,
        ("kick", ClanRole.Candidate) => ClanPermissions.KickCandidate,
        ("kick", ClanRole.Member) => ClanPermissions.KickMember,
        ("kick", ClanRole.Elder) => ClanPermissions.KickElder,
        ("kick", ClanRole.ViceLeader) => ClanPermissions.KickViceLeader,
        _ => null,
    };

    public static int Rank(ClanRole role) => Array.IndexOf(ranks, role);

    public static ClanRole Above(ClanRole role) => ranks[Rank(role) + 1];

    public static ClanRole Below(ClanRole role) => ranks[Rank(role) - 1];
}
