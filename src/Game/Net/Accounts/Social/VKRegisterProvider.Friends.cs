/*
 * Sends the player's VK requests through the shared manager and turns the answers into finished
 * operations. Loading friends or the photo returns an operation object at once; when the response
 * arrives, Ask runs that object's own Read and completes it with the outcome, so its data must not
 * be used before completion. Join follows the same pattern but judges the answer itself and shows
 * the player the result. CheckResult is the common gate: it logs an error and keeps a failed
 * response from being read.
 */
namespace Hexbanner;

// The player's friends, photo and communities at VK.
public sealed partial class VKRegisterProvider
{
    /// <summary>
    /// The limit, in characters, above which PhotoOperation.Read cuts the last name to an initial.
    /// The first name is never cut, so the result can still be longer.
    /// </summary>
    private const int MaxNameLength = 20;

    /// <summary>Returns whether a request succeeded. Logs its error if not.</summary>
    public static bool CheckResult(VKRequestResult result)
    {
        if (result.ErrorCode == VKErrorCode.None)
            return true;
        Log.Warning($"VK [{(int)result.ErrorCode}, {result.ErrorCode}]: {result.Error}");
        return false;
    }

    public override void InviteFriends(CityMan spot) => Popup.Spawn(Popup.Prototype<VkInvitePopup>());

    /// <param name="id">The friend's VK user id.</param>
    public static void InviteFriend(string id) => vk.Request(result =>
    {
        // A cancelled request shows no alert, just like a successful one, but CheckResult below
        // still logs it.
        if (result.ErrorCode == VKErrorCode.AccessDenied)
            AlertPopup.Create(Localization.GetMessage("VKRegisterProvider.CantInviteFriends"));
        else if (result.ErrorCode is not (VKErrorCode.None or VKErrorCode.ApiCanceled))
            AlertPopup.Create(Localization.GetMessage("VKRegisterProvider.Error"));
        CheckResult(result);
    }, "apps.sendRequest", "user_id", id, "type", "invite", "name", "invite");

    /// <summary>Loads a page of the player's friends.</summary>
    public static RegisterProviderOperationFriends GetFriendsFromIndex(int start, int count)
    {
        var friends = new FriendsFromIndexOperation();
        // Read is bound to the same object that is returned, so the page lands in the operation
        // the caller holds. A start of 20 and a count of 10 skip 20 friends and ask for the next
        // 10.
        Ask(friends, friends.Read, "apps.getFriendsList", "extended", "1", "offset", start.ToString(), "count", count.ToString(),
            "fields", "sex,photo_100,photo_200");
        return friends;
    }

    public override RegisterProviderOperationPhoto GetPhotoUser(Component host)
    {
        var photo = new PhotoOperation();
        Ask(photo, photo.Read, "users.get", "fields", "photo_100,photo_200");
        return photo;
    }

    /// <summary>
    /// A group id of 0 in the server settings means that there is no such community.
    /// </summary>
    public override bool hasGameGroup => GameConfig.server.vkGameGroup != 0;
    public override bool hasPlatformGroup => GameConfig.server.vkGamesGroup != 0;

    public override RegisterProviderOperation JoinGameGroup() => Join(
        GameConfig.server.vkGameGroup,
        Localization.GetMessage("VKRegisterProvider.SubscribeSuccess"), Localization.GetMessage("VKRegisterProvider.CantSubscribe"));

    /// <summary>VK's community about games exists in Russian only.</summary>
    public override RegisterProviderOperation JoinPlatformGroup() => Join(
        GameConfig.server.vkGamesGroup,
        "Вы успешно вступили в группу 'Игры в Контакте'!", "Не удалось вступить в группу 'Игры в Контакте'!");

    private JoinGroupOperation Join(int group, string success, string failure)
    {
        var operation = new JoinGroupOperation();
        if (vk.isLoggedIn)
            vk.Request(result =>
            {
                // Only an error-free response that is the number 1 counts as joined; any other
                // answer shows the failure text.
                var isJoined = CheckResult(result) && result.Response is JNumber answer && answer.ToInt() == 1;
                AlertPopup.Create(isJoined ? success : failure);
                operation.Complete(isJoined);
            }, "groups.join", "group_id", group.ToString());
        else
        {
            // Without a session no request is sent. The operation is completed before it is
            // returned, so the caller gets one that has already failed.
            Disconnect();
            LobbyScreen.ShowError("vk_disconnected", null);
            operation.Complete(false);
        }
        return operation;
    }

    /// <param name="read">Reads the response; returns false if it is incomplete.</param>
    private static void Ask(
        RegisterProviderOperation operation, Func<JValue?, bool> read, string method, params string[] parameters) =>
        vk.Request(result =>
        {
            // Stays false if reading throws, so that the operation is completed in that case too
            // and nobody waits for it forever.
            var isRead = false;
            try
            {
                isRead = CheckResult(result) && read(result.Response);
            }
            catch (InvalidCastException error)
            {
                Log.Warning($"The answer of VK to \"{method}\" can't be read: {error.Message}");
            }
            operation.Complete(isRead);
        }, method, parameters);

    private sealed class JoinGroupOperation : RegisterProviderOperation;

    private sealed class FriendsFromIndexOperation : RegisterProviderOperationFriends
    {
        public bool Read(JValue? response)
        {
            if (response.Array("items") is not { } items)
                return false;
            // VK codes a female user as 1, so the flag is false both for men and for users who
            // state no sex.
            data = [.. items.Select(friend => new FriendData(
                $"{friend.String("first_name")} {friend.String("last_name")}", friend.String("id") ?? "", friend.Int("sex") == 1,
                friend.String("photo_100") ?? "", friend.String("photo_200") ?? ""))];
            return true;
        }
    }

    private sealed class PhotoOperation : RegisterProviderOperationPhoto
    {
        public bool Read(JValue? response)
        {
            // Takes the first user of the array; an empty array doesn't match and makes the
            // operation fail.
            if (response.Array() is not [var user, ..])
                return false;
            var first = user.String("first_name") ?? "";
            var last = user.String("last_name") ?? "";
            // "Alexander Konstantinov" has 9 + 1 + 12 = 22 characters and becomes "Alexander K.",
            // while "Anna Ivanova" with 12 stays whole. The check for two letters keeps last[0]
            // from being read on an empty name, and a one-letter name gains nothing from being
            // cut.
            name = last.Length >= 2 && first.Length + 1 + last.Length > MaxNameLength ? $"{first} {last[0]}." : $"{first} {last}";
            imageUrl = user.String(QvGraphicsCore.current.isRetina ? "photo_200" : "photo_100") ?? "";
            // Without a picture address the operation fails, although the name has been set by
            // then.
            return imageUrl != "";
        }
    }
}
