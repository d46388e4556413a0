namespace Hexbanner;

// The table of providers, indexed by account type.
public abstract partial class RegisterProvider
{
    private static readonly int[] offered = [Email, Vk, Fb];

    private static readonly Entry[] entries =
    [
        new("", "", null, ""),
        new("mail", "", "RegisterProvider.Email"),
        new("vk_on1", "chat_bubble_small_2022", "SelectRegType.ContentVkText0"),
        new("facebook_on", "chat_bubble_small_fb", null, "Facebook"),
        new("apple", "", "RegisterProvider.SignInWithApple"),
        new("ya_2022", "", "RegisterProvider.Yandex"),
        new("google", "", "RegisterProvider.GoogleSignIn"),
    ];

    private static RegisterProvider[]? s_providers;

    static RegisterProvider() => World.onReset += () => s_providers = null;

    /// <summary>
    /// How a provider looks on buttons. Its label is a localization key, or a brand name that is the same in all languages.
    /// </summary>
    private sealed record Entry(string icon, string bubble, string? key, string? text = null);

    public static IReadOnlyList<RegisterProvider> allProviders => s_providers ??=
    [
        new GuestRegisterProvider(),
        new EmailRegisterProvider(),
        new VKRegisterProvider(),
        new FBRegisterProvider(),
        new AppleRegisterProvider(),
        new YandexRegisterProvider(),
        new GoogleRegisterProvider(),
    ];

    /// <summary>The account type; -1 for the missing provider.</summary>
    protected int id => Array.IndexOf(s_providers ?? [], this);

    /// <summary>Returns the provider of an account type, or the missing provider for an unknown one.</summary>
    /// <param name="checkReserved">Return the e-mail provider for a social account that has a reserve e-mail login.</param>
    public static RegisterProvider GetRegisterProvider(int id, bool checkReserved)
    {
        var reserved = Player.current.cache.reservedLogin;
        if (checkReserved && id is Vk or Fb or Apple or Yandex && reserved != 0)
            id = reserved;
        return (uint)id < allProviders.Count ? allProviders[id] : MissingProvider.instance;
    }

    public static string GetIcon(int id) => Find(id).icon;
    public static string GetIconBubble(int id) => Find(id).bubble;

    public static void SetLabel(QvTextMesh? label, int id)
    {
        if (label == null)
            return;
        if (Find(id) is { key: { } key })
            label.SetLocalizedText(key);
        else
            label.text = Find(id).text;
    }

    protected static string GetLabel(int id) => Find(id) is { key: { } key } ? Localization.GetMessage(key) : Find(id).text ?? "";

    /// <summary>The account types that the player can sign in with on this device, in display order.</summary>
    public static int GetIdAvailableProvider(int index) => available.ElementAtOrDefault(index);

    public static int GetCountAvailableProvider() => available.Count();

    private static IEnumerable<int> available => offered.Where(id => GetRegisterProvider(id, false).isAvailable);

    public static void Initialize()
    {
        foreach (var id in offered)
            GetRegisterProvider(id, false).DoAwake();
    }

    public static void Logout()
    {
        foreach (var id in offered)
            GetRegisterProvider(id, false).Disconnect();
    }

    private static Entry Find(int id) => (uint)id < entries.Length ? entries[id] : entries[Guest];

    [TextKeys]
    private static IEnumerable<string> TextKeys() => entries.Select(entry => entry.key).OfType<string>();
}
