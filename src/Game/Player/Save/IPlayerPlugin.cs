namespace Hexbanner;

/// <summary>A part of the player's state that another feature owns.</summary>
public interface IPlayerPlugin
{
    /// <summary>The key of its record in the save.</summary>
    string id { get; }

    void Initialize(Player player);

    void Step(float dt);

    /// <summary>Null stands for a new player.</summary>
    void ReadJson(JObject? value, DateTime baseTimestampUtc);

    void WriteJson(JObject value);
}
