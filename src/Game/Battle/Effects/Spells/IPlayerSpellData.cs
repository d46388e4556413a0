namespace Hexbanner;

/// <summary>The level and progress of a spell that a player owns.</summary>
public interface IPlayerSpellData
{
    /// <summary>The spell's template name.</summary>
    string name { get; }

    /// <summary>Counted from 0.</summary>
    int level { get; }

    int sliceCount { get; }
}

/// <summary>Spell data for sides without a player's save, such as the AI in a scripted battle.</summary>
public sealed record SimpleSpellData(string name, int level, int sliceCount) : IPlayerSpellData;
