namespace Hexbanner;

/// <summary>The settings of a dungeon that requires stacks of one profession. A map script routine creates this record.</summary>
public sealed class DungeonLimitedData
{
    /// <summary>The sprite of the profession's icon.</summary>
    public string typeClass = "";

    public CreatureProfession profession;

    /// <summary>Multiplies the gold for the battle.</summary>
    public float goldCoeff;

    /// <summary>The required number of stacks of that profession.</summary>
    public int minCountType;

    /// <summary>Shown while the squad doesn't meet the requirement.</summary>
    public string negativeText = "";

    public string positiveText = "";

    /// <summary>The localized name of the profession, for use in messages.</summary>
    public string translateProfession = "";
}
