namespace Hexbanner;

/// <summary>A way to sign in. None is offered yet: everybody plays as a guest.</summary>
public abstract partial class RegisterProvider
{
    public static readonly IReadOnlyList<RegisterProvider> allProviders = [];

    /// <summary>The server speaks of another account, or another kind of it: what belonged to the old one goes.</summary>
    public virtual void RegistrationUpdated(int oldType, int newType, PlayerCache cache) { }

    public virtual void Disconnect() { }

    public static void Logout()
    {
        foreach (var provider in allProviders)
            provider.Disconnect();
    }
}
