namespace Hexbanner;

/// <summary>The interface to the VK plugin, which holds the player's VK session.</summary>
public sealed partial class VKManager : GlobalSingletonWithBehaviour<VKManager, VKManager.Helper>
{
    private const string Plugin = "VKManager";

    /// <summary>Fired when the player cancels the sign-in.</summary>
    public Event<VKError> userDeniedAccess { get; } = new();

    public Event<VKToken> receivedNewToken { get; } = new();
    public Event<VKToken> tokenHasExpired { get; } = new();

    /// <summary>
    /// Never fired here, as <see cref="WakeUpSession"/> returns the result itself. For platforms that restore a session
    /// asynchronously.
    /// </summary>
    public Event<VKAuthorizationState> receivedSessionWakeUp { get; } = new();

    /// <summary>False on a device without the plugin.</summary>
    public static bool isAvailable => NativePluginManager.TryCall(Plugin, "isLoggedIn", out _);

    public bool isLoggedIn => NativePluginManager.TryCall(Plugin, "isLoggedIn", out var isSignedIn) && isSignedIn.Bool();

    public void Initialize(int appId, string version) => NativePluginManager.TryCall(Plugin, "initialize", out _, appId, version);

    /// <summary>Opens the sign-in dialog. The result is a new token or a denial.</summary>
    /// <param name="revoke">Show the dialog even if the player has granted access before.</param>
    public void Authorize(bool revoke, string[] scope) =>
        NativePluginManager.TryCall(Plugin, "authorize", out _, revoke, scope.Select(right => (JValue)right!).ToJArray());

    public void Deauthorize() => NativePluginManager.TryCall(Plugin, "deauthorize", out _);

    /// <summary>Restores the session of the last start. Returns false if there is none.</summary>
    public bool WakeUpSession() => NativePluginManager.TryCall(Plugin, "wakeUpSession", out var isAwake) && isAwake.Bool();

    public bool GetCurrentToken(out VKToken token)
    {
        NativePluginManager.TryCall(Plugin, "getCurrentToken", out var native);
        token = ReadToken(native as JObject);
        return token != default;
    }

    /// <summary>Calls a method of the VK API. The callback is called exactly once.</summary>
    /// <param name="parameters">Names and values alternately.</param>
    public void Request(Action<VKRequestResult> callback, string method, params string?[] parameters)
    {
        var map = parameters.Length < 2 ? null : new JObject(parameters.Length / 2);
        for (var i = 0; i + 1 < parameters.Length; i += 2)
            map![parameters[i] ?? ""] = parameters[i + 1] ?? "";
        if (NativePluginManager.TryCall(Plugin, "request", out var id, method, map))
            NativePluginManager.StoreCallback(id.String(), callback);
        else
            callback(new VKRequestResult { ErrorCode = VKErrorCode.Unknown, Error = "There is no VK on this device" });
    }

    protected override string ResolveHelperName() => "QvVKManager";

    private static void FinishRequest(string id)
    {
        NativePluginManager.TryCall(Plugin, "requestResult", out var native, id);
        var result = new VKRequestResult();
        if (native.Object("error") is { } error)
        {
            result.ErrorCode = (VKErrorCode)error.Int("errorCode");
            result.Error = error.String("errorMessage");
        }
        if (native.String("data") is { } reply)
            ReadReply(reply, result);
        NativePluginManager.ExtractCallback<Action<VKRequestResult>>(id)?.Invoke(result);
    }

    private static void ReadReply(string text, VKRequestResult result)
    {
        try
        {
            var reply = JValue.FromJson(text);
            if (reply.Array("execute_errors") is not [var error, ..])
            {
                result.Response = reply.Value("response");
                return;
            }
            result.ErrorCode = (VKErrorCode)Math.Max((int)VKErrorCode.Unknown, error.Int("error_code"));
            result.Error = error.String("error_msg") is { Length: > 0 } message ? message : "Unknown error";
        }
        catch (Exception error) when (error is JsonException or InvalidCastException)
        {
            result.ErrorCode = VKErrorCode.ResponseParseError;
            result.Error = "Failed parsing response json";
        }
    }

    /// <summary>Reads a token; the default value if a field is missing.</summary>
    private static VKToken ReadToken(JObject? native) =>
        native.String("userId") is { Length: > 0 } user && native.String("accessToken") is { Length: > 0 } secret
            ? new(user, secret)
            : default;

    /// <summary>Receives the messages of the plugin: each method has the name of a message.</summary>
    public sealed class Helper : GlobalSingletonHelper<VKManager, Helper>
    {
        private void _QvVKSdk_Request_Callback_A(string id) => FinishRequest(id);

        private void _QvVK_OnSdkUserDeniedAccess_A(string id)
        {
            var error = NativePluginManager.RecoverData(id);
            owner.userDeniedAccess.Fire(
                new((VKErrorCode)error.Int("errorCode"), error.String("errorReason"), error.String("errorMessage")));
        }

        private void _QvVK_OnSdkReceivedNewToken_A(string id) =>
            owner.receivedNewToken.Fire(ReadToken(NativePluginManager.RecoverData(id)));

        private void _QvVK_OnSdkTokenHasExpired_A(string id) =>
            owner.tokenHasExpired.Fire(ReadToken(NativePluginManager.RecoverData(id)));
    }
}
