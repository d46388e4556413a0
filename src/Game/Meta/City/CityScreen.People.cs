namespace Hexbanner;

public sealed partial class CityScreen
{
    /// <summary>Must run before the buildings are created: buttons that were created first get touches first.</summary>
    private void AddPeople(CityScenery scenery)
    {
        var people = scenery.AddPeople();
        invites = [.. people.Select(man => man.button)];
        gameObject.AddComponent<CityInvites>(it => it.mans = people);
    }

    private void WirePeople()
    {
        foreach (var man in GetComponent<CityInvites>()!.mans)
        {
            man.button.Tap = _ => CityInvites.Invite(man);
            hints.Explain(man.button, () => man.isActive ? new Hint(Name("Friends"), Name("FriendsText")) : null);
        }
    }
}
