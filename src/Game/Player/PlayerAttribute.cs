namespace Hexbanner;

/// <summary>The attributes of a hero: his leadership, which limits the number of creatures, in total and by profession.</summary>
public enum PlayerAttribute
{
    LeadershipArchers,
    LeadershipDefenders,
    LeadershipMages,
    LeadershipWarriors,
    LeadershipBase,
}
