namespace Hexbanner;

/// <summary>The interface to the Facebook plugin, which holds the player's Facebook session.</summary>
public sealed class FacebookManager : GlobalSingletonWithBehaviour<FacebookManager, FacebookManager.Helper>
{
    private const string Plugin = "FacebookManager";

    /// <summary>False on a device without the plugin.</summary>
    public static bool isAvailable => NativePluginManager.TryCall(Plugin, "isLoggedIn", out _);

    public bool isInitialized { get; private set; }

    public bool isLoggedIn => NativePluginManager.TryCall(Plugin, "isLoggedIn", out var isSignedIn) && isSignedIn.Bool();

    /// <summary>The access token, with which the game server verifies the player's identity. Empty without a session.</summary>
    public string accessToken => GetText("getAccessToken");

    /// <summary>The identity token, a JSON Web Token signed by Facebook. Empty without a session.</summary>
    public string authenticationToken => GetText("getAuthenticationToken");

    /// <param name="completed">Called at once on a device without the plugin.</param>
    public void Initialize(string appId, Action completed) => Start("initialize", _ =>
    {
        isInitialized = isAvailable;
        completed();
    }, appId, new JObject
    {
        ["cookie"] = true,
        ["logging"] = true,
        ["status"] = true,
        ["xfbml"] = false,
        ["frictionlessRequests"] = true,
        ["locale"] = "en_US",
    });

    /// <summary>Opens the sign-in dialog and requests the basic read permissions.</summary>
    /// <param name="completed">Called when the player has signed in or cancelled.</param>
    public void LogIn(Action completed) => Start("logInWithReadPermissions", _ => completed());

    public void LogOut() => NativePluginManager.TryCall(Plugin, "logOut", out _);

    /// <param name="callback">Gets the response, or null after an error.</param>
    public void Get(string path, Action<JObject?> callback) => Start("get", callback, path);

    public void LogAppEvent(string name, JObject parameters) =>
        NativePluginManager.TryCall(Plugin, "logAppEvent", out _, name, parameters);

    protected override string ResolveHelperName() => "QvFacebookManager";

    private static void Start(string method, Action<JObject?> callback, params JValue?[] arguments)
    {
        if (NativePluginManager.TryCall(Plugin, method, out var id, arguments))
            NativePluginManager.StoreCallback(id.String(), callback);
        else
            callback(null);
    }

    private static string GetText(string method) =>
        NativePluginManager.TryCall(Plugin, method, out var text) ? text.String() ?? "" : "";

    private static void Finish(string id)
    {
        JObject? reply = null;
        try
        {
            if (NativePluginManager.TryCall(Plugin, "requestResult", out var text, id) && text.String() is { } json)
                reply = JValue.FromJson(json) as JObject;
        }
        catch (JsonException error)
        {
            Log.Warning($"A reply of Facebook can't be read: {error.Message}");
        }
        NativePluginManager.ExtractCallback<Action<JObject?>>(id)?.Invoke(reply);
    }

    /// <summary>Receives the messages of the plugin: each method has the name of a message.</summary>
    public sealed class Helper : GlobalSingletonHelper<FacebookManager, Helper>
    {
        private void _QvFacebook_Request_Callback(string id) => Finish(id);
    }
}
