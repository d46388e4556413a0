namespace Hexbanner;

/// <summary>What a hero has beside his level: how many creatures of each profession follow him.</summary>
public enum PlayerAttribute
{
    LeadershipArchers,
    LeadershipDefenders,
    LeadershipMages,
    LeadershipWarriors,
    LeadershipBase,
}
