namespace Hexbanner;

public sealed partial class CityScreen
{
    /// <summary>They are asked before the buildings behind them, because their buttons were made first.</summary>
    private void AddPeople(CityScenery scenery)
    {
        var people = scenery.AddPeople();
        invites = [.. people.Select(man => man.button)];
        gameObject.AddComponent<CityInvites>(it => it.mans = people);
    }

    private void WirePeople()
    {
        foreach (var man in GetComponent<CityInvites>()!.mans)
            man.button.Tap = _ => CityInvites.Invite(man);
    }
}
