using System.Collections;

namespace Hexbanner;

/// <summary>Fills the city's people with the player's friends from his account provider.</summary>
public sealed class CityInvites : Component
{
    /// <summary>Highest player level at which a speech bubble explains the people.</summary>
    private const int LastLevelOfBubble = 10;

    public CityMan[] mans;

    private static RegisterProvider provider =>
        RegisterProvider.GetRegisterProvider(Player.current.cache.registerType, false);

    /// <summary>Opens the account provider's invitation, unless the controls are locked.</summary>
    public static void Invite(CityMan man)
    {
        if (CityScreen.current is { controlsLocked: false })
            provider.InviteFriends(man);
    }

    /// <summary>Shows the first person's speech bubble. False without a person or an icon of the account provider.</summary>
    public bool ShowBubble()
    {
        if (!mans[0].isActive || RegisterProvider.GetIconBubble(Player.current.cache.registerType) == "")
            return false;
        mans[0].ShowBubble().button.Tap = _ => Invite(mans[0]);
        return true;
    }

    protected override void WhenStarted() => StartCoroutine(LoadFriends());

    private IEnumerator LoadFriends()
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
