using System.Collections;

namespace Hexbanner;

/// <summary>Lets friends of the player, as far as his account knows them, stand about in the city.</summary>
public sealed class CityInvites : Component
{
    /// <summary>Later the player knows what they are for.</summary>
    private const int LastLevelOfBubble = 10;

    public CityMan[] mans;

    private static RegisterProvider provider =>
        RegisterProvider.GetRegisterProvider(Player.current.cache.registerType, false);

    /// <summary>Asks the account's provider to invite friends, unless the city is busy.</summary>
    public static void Invite(CityMan man)
    {
        if (CityScreen.current is { controlsLocked: false })
            provider.InviteFriends(man);
    }

    /// <summary>Shows what the people are for. False when there is nobody, or the kind of account has no sign for it.</summary>
    public bool ShowBubble()
    {
        if (!mans[0].isActive || RegisterProvider.GetIconBubble(Player.current.cache.registerType) == "")
            return false;
        mans[0].ShowBubble().button.Tap = _ => Invite(mans[0]);
        return true;
    }

    protected override void WhenStarted() => StartCoroutine(Gather());

    private IEnumerator Gather()
    {
        var friends = provider.GetInvitees();
        yield return friends;
        if (!friends.IsSuccessful)
            yield break;
        foreach (var (man, friend) in mans.Zip(friends.data))
        {
            man.id = friend.id;
            man.invName = friend.invName;
            man.isFemale = friend.isFemale;
            man.isActive = true;
            man.Init();
        }
        if (Player.current.level <= LastLevelOfBubble)
            ShowBubble();
    }
}
