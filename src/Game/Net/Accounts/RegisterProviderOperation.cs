namespace Hexbanner;

/// <summary>Something that a provider does for an account. A routine waits for it by yielding it.</summary>
public abstract class RegisterProviderOperation : IWaitable
{
    public bool IsCompleted { get; private set; }
    public bool IsSuccessful { get; private set; }

    bool IWaitable.isDone => IsCompleted;

    /// <summary>The session can't be entered: says so, and starts the scene again.</summary>
    public static void ProcessError() => AlertPopup.Create(Localization.GetMessage("RegisterProvider.CantEnterTheGame"))
        .onClose = _ => Scenes.Load(Scenes.current);

    public static RegisterProviderOperation Fail() => new FailOperation();

    protected internal void Complete(bool isSuccessful)
    {
        IsCompleted = true;
        IsSuccessful = isSuccessful;
    }

    /// <summary>Successful, but its caller waits on: another scene is about to end it.</summary>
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
    public FriendData[] data { get; protected init; } = [];

    public static new RegisterProviderOperationFriends Fail()
    {
        var failed = new RegisterProviderOperationFriends();
        failed.Complete(false);
        return failed;
    }

    /// <summary>The city shows two people to invite, though nobody knows the player's friends.</summary>
    public static RegisterProviderOperationFriends Strangers()
    {
        var strangers = new RegisterProviderOperationFriends
        {
            data = [new FriendData("", "", true, "", ""), new FriendData("", "", false, "", "")],
        };
        strangers.Complete(true);
        return strangers;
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
