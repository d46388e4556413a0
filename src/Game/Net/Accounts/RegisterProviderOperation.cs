using System.Collections;

namespace Hexbanner;

/// <summary>An asynchronous operation of a provider. Coroutines wait for it by yielding it.</summary>
public abstract class RegisterProviderOperation : IWaitable
{
    public bool IsCompleted { get; private set; }
    public bool IsSuccessful { get; private set; }

    /// <summary>The server has lost the account with a part of its database.</summary>
    public bool IsAccountLost { get; private set; }

    bool IWaitable.isDone => IsCompleted;

    /// <summary>Tells the player that the account can't be opened, and restarts the scene.</summary>
    public static void ProcessError() => AlertPopup.Create(Localization.GetMessage("RegisterProvider.CantEnterTheGame"))
        .onClose = _ => Scenes.Load(Scenes.current);

    public static RegisterProviderOperation Fail() => new FailOperation();

    protected bool CheckAccountLost(RemoteError error) => IsAccountLost = error.isAccountLost;

    protected internal void Complete(bool isSuccessful)
    {
        IsCompleted = true;
        IsSuccessful = isSuccessful;
    }

    /// <summary>
    /// Loads the account that a request has opened. On failure the player is signed out and the lobby shows an alert: at once, or
    /// after a silent sign-in when it opens.
    /// </summary>
    /// <param name="entered">Called once the account is loaded.</param>
    protected IEnumerator Enter(RemoteRequestAuth request, bool isSilent, Action? entered = null)
    {
        var login = Player.current.Login(request);
        yield return login;
        if (login.Result == PlayerLoginResult.OK)
        {
            entered?.Invoke();
            Complete(true);
            if (!isSilent)
                Loader.LoadLevel("main");
            yield break;
        }
        yield return Player.current.Logout(RemoveMode.None);
        Complete(false);
        var error = LobbyScreen.GetLoginError(login.Result);
        if (isSilent)
            LobbyScreen.error = error;
        else
            LobbyScreen.ShowError(error, null);
    }

    /// <summary>Completes successfully without resuming the caller, because loading another scene is about to end it.</summary>
    protected void LeaveTo(string scene)
    {
        IsSuccessful = true;
        Loader.LoadLevel(scene);
    }

    private sealed class FailOperation : RegisterProviderOperation
    {
        public FailOperation() => Complete(false);
    }
}

public readonly record struct FriendData(string invName, string id, bool isFemale, string avaUrlNormal, string avaUrlLarge);

public class RegisterProviderOperationFriends : RegisterProviderOperation
{
    public FriendData[] data { get; protected set; } = [];

    public static new RegisterProviderOperationFriends Fail()
    {
        var failed = new RegisterProviderOperationFriends();
        failed.Complete(false);
        return failed;
    }

    /// <summary>Two placeholder friends for the invitation spots in the city, for accounts without a friends list.</summary>
    public static RegisterProviderOperationFriends Placeholders()
    {
        var placeholders = new RegisterProviderOperationFriends
        {
            data = [new FriendData("", "", true, "", ""), new FriendData("", "", false, "", "")],
        };
        placeholders.Complete(true);
        return placeholders;
    }
}

public class RegisterProviderOperationPhoto : RegisterProviderOperation
{
    public string name { get; protected set; } = "";
    public string imageUrl { get; protected set; } = "";
    public Texture? texture { get; protected set; }

    public static new RegisterProviderOperationPhoto Fail()
    {
        var failed = new RegisterProviderOperationPhoto();
        failed.Complete(false);
        return failed;
    }
}
