namespace Hexbanner;

/// <summary>One of the chests that every player has: it fills, cools down or grows dearer as he opens it.</summary>
public abstract partial class Chest
{
    /// <summary>Also the key of its record in the save.</summary>
    public abstract string id { get; }

    /// <summary>The kind in a word, for those who give such a chest away.</summary>
    public abstract string GetAdjective();

    public virtual void Step(float dt) { }

    public virtual void WriteJson(JObject data) { }

    /// <summary>Null stands for a new player's chest.</summary>
    public virtual void ReadJson(JObject? data) { }

    protected static int WholeSeconds(float seconds) => Math.Max(0, (int)MathF.Round(seconds));
}
