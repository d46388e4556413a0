namespace Hexbanner;

/// <summary>A part of the player's state that belongs to another feature.</summary>
public interface IPlayerPlugin
{
    /// <summary>The key of its data in the save.</summary>
    string id { get; }

    void Initialize(Player player);

    void Step(float dt);

    /// <summary>Loads its data; null for a new player.</summary>
    void ReadJson(JObject? value, DateTime baseTimestampUtc);

    void WriteJson(JObject value);
}
