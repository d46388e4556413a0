/*
 * Holds the data that VKManager passes to its callers: the session token, the details of a refused
 * sign-in, and the outcome of an API request. VKManager fills a VKRequestResult before it calls
 * the request's callback.
 */
namespace Hexbanner;

/// <summary>The credentials of a VK session. Never log them.</summary>
public readonly record struct VKToken(string UserId, string AccessToken)
{
    /// <summary>
    /// Replaces the generated text of the record, which would include the access token.
    /// </summary>
    public override string ToString() => $"VKToken of {UserId}";
}

public readonly record struct VKError(VKErrorCode Code, string? Reason, string? Message);

public sealed class VKRequestResult
{
    /// <summary>None if the request succeeded.</summary>
    public VKErrorCode ErrorCode { get; set; }

    public string? Error { get; set; }
    /// <summary>
    /// Set from the reply's "response" field if the reply lists no execute errors.
    /// </summary>
    public JValue? Response { get; set; }
}

public enum VKAuthorizationState
{
    VKAuthorizationUnknown, VKAuthorizationInitialized, VKAuthorizationPending, VKAuthorizationExternal,
    VKAuthorizationSafariInApp, VKAuthorizationWebview, VKAuthorizationAuthorized, VKAuthorizationError,
}

/// <summary>Codes from 2 on are those of the VK API; the others belong to the plugin.</summary>
public enum VKErrorCode
{
    None = 0,
    /// <summary>
    /// Also the lower limit for execute errors: a code of 0 or below becomes 1, so such an error
    /// never looks like None, while 6 stays 6.
    /// </summary>
    Unknown = 1,
    ApiError = -101,
    ApiCanceled = -102,
    /// <summary>
    /// Set by VKManager itself if the reply isn't the JSON it expects.
    /// </summary>
    ResponseParseError = -104,
    HttpRequestFailed = -105,
    AppIsOffline = 2,
    UnknownMethod = 3,
    InvalidSignature = 4,
    AuthorizationFailure = 5,
    TooManyRequestsPerSecond = 6,
    InsufficientPermissions = 7,
    InvalidRequest = 8,
    TooManySimilarActions = 9,
    InternalServerError = 10,
    AppShouldBeOffline = 11,
    ExecuteCompileFailed = 12,
    ExecuteFailed = 13,
    CaptchaRequired = 14,
    AccessDenied = 15,
    HttpsRequired = 16,
    UserValidationRequired = 17,
    StandaloneAppRequired = 20,
    StandaloneOrOpenApiRequired = 21,
    MethodIsDisabled = 23,
    UserConfirmationRequired = 24,
    ArgumentError = 100,
    InvalidClientId = 101,
    JoinCountExceeded = 103,
    InvalidUserId = 113,
    InvalidTimestamp = 150,
    AlbumAccessDenied = 200,
    AudioAccessDenied = 201,
    GroupAccessDenied = 203,
    AlbumOverflow = 300,
    PaymentsActionDenied = 500,
    AdPanelActionDenied = 600,
    AdPanelError = 603,
}
