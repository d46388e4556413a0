namespace Hexbanner;

/// <summary>The offers that the player has now.</summary>
public sealed partial class Offers : IPlayerPlugin
{
    public string id => "offers";

    public void Initialize(Player player) { }

    public void Step(float dt) { }

    public void ReadJson(JObject? value, DateTime baseTimestampUtc) { }

    public void WriteJson(JObject value) { }
}
