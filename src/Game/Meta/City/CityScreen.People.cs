namespace Hexbanner;

public sealed partial class CityScreen
{
    private void AddPeople(CityScenery scenery) => invites = [];

    private void WirePeople() { }
}
