namespace Hexbanner;

/// <summary>What somebody owns of one spell.</summary>
public interface IPlayerSpellData
{
    /// <summary>The spell's template name.</summary>
    string name { get; }

    /// <summary>From 0.</summary>
    int level { get; }

    int sliceCount { get; }
}

/// <summary>A spell for those who have no player's record, such as the computer in a scripted battle.</summary>
public sealed record SimpleSpellData(string name, int level, int sliceCount) : IPlayerSpellData;
