namespace Hexbanner;

/// <summary>A dungeon that asks for stacks of one profession. The map's story fills it in.</summary>
public sealed class DungeonLimitedData
{
    /// <summary>The icon of the profession.</summary>
    public string typeClass = "";

    public CreatureProfession profession;

    /// <summary>Multiplies the gold of a battle.</summary>
    public float goldCoeff;

    /// <summary>The fewest stacks of that profession.</summary>
    public int minCountType;

    /// <summary>Tells the player what his squad lacks.</summary>
    public string negativeText = "";

    public string positiveText = "";

    /// <summary>The profession as messages write it.</summary>
    public string translateProfession = "";
}
