namespace Hexbanner;

public enum SpellSource { Parcel, Local }

/// <summary>The pieces (slices) that the player has of a spell. Their number determines its level.</summary>
public class PlayerSpellData : IPlayerSpellData
{
    public string name { get; }

    /// <summary>-1 if the spell no longer exists.</summary>
    public int level { get; private set; }

    public int sliceCount { get; private set; }

    /// <summary>How many slices came from the client, and how many from parcels of the server.</summary>
    public int sliceLocal, sliceParcel;

    public PlayerSpellData(string name, int sliceCount, int sliceLocal, int sliceParcel)
    {
        this.name = name;
        this.sliceCount = sliceCount;
        this.sliceLocal = sliceLocal;
        this.sliceParcel = sliceParcel;
        UpdateLevel();
    }

    public void UpdateSlice(int amount, SpellSource source)
    {
        if (amount < 0 || Spell.Find(name) == null)
            return;
        if (source == SpellSource.Local)
            sliceLocal = Player.AddSafely(sliceLocal, amount);
        else
            sliceParcel = Player.AddSafely(sliceParcel, amount);
        sliceCount = Player.AddSafely(sliceCount, amount);
        Player.current.allCountSlice = Player.AddSafely(Player.current.allCountSlice, amount);
        UpdateLevel();
    }

    public void UpdateLevel() => level = Spell.Find(name) is { } spell ? spell.GetLevelSpell(sliceCount) : -1;
}
