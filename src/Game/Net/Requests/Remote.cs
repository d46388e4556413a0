using System.Net.NetworkInformation;

namespace Hexbanner;

/// <summary>
/// The API of the game server, with the current session and a method for each action. A method returns its request, which has
/// already been sent.
/// </summary>
public sealed partial class Remote : GlobalSingletonWithBehaviour<Remote, Remote.Helper>
{
    /// <summary>
    /// The interval between checks of the network state, in seconds: the system call is slow, and screens query the state in
    /// every frame.
    /// </summary>
    private const double NetworkCheckSeconds = 1;

    private string? _remoteSessionToken;
    private bool _isAuthenticated;
    private bool _isDeleted;
    private bool _isLost;
    private bool _isOnline;
    private bool hasNetwork;
    private double nextNetworkCheck;

    /// <summary>The token of the current session; null without one.</summary>
    public static string? remoteSessionToken
    {
        get => current._remoteSessionToken;
        private set
        {
            var token = string.IsNullOrWhiteSpace(value) ? null : value;
            if (token == current._remoteSessionToken)
                return;
            current._remoteSessionToken = token;
            isAuthenticated = token is not null;
            isLost = false;
        }
    }

    /// <summary>Whether there is a session that the server accepts.</summary>
    public static bool isAuthenticated
    {
        get => current._isAuthenticated;
        set => current._isAuthenticated = value;
    }

    /// <summary>Whether the account was deleted.</summary>
    public static bool isDeleted
    {
        get => current._isDeleted;
        set => current._isDeleted = value;
    }

    /// <summary>
    /// Whether the server may have ended the session because it has lost a part of its database. A new sign-in shows what is true.
    /// </summary>
    public static bool isLost
    {
        get => current._isLost;
        set => current._isLost = value;
    }

    /// <summary>Whether the last call reached the server and the network is still available.</summary>
    public static bool isOnline
    {
        get => current._isOnline && current.CheckNetwork();
        set => current._isOnline = value;
    }

    private static bool isOnThisMachine =>
        GameConfig.server.apiServers is [var first, ..] && Uri.TryCreate(first, UriKind.Absolute, out var address) && address.IsLoopback;

    private bool CheckNetwork()
    {
        if (Time.unscaled >= nextNetworkCheck)
        {
            nextNetworkCheck = Time.unscaled + NetworkCheckSeconds;
            hasNetwork = isOnThisMachine || NetworkInterface.GetIsNetworkAvailable();
        }
        return hasNetwork;
    }

    public static void SetRemoteSession(string token)
    {
        ArgumentException.ThrowIfNullOrEmpty(token, "remoteSessionToken");
        remoteSessionToken = token;
    }

    public static void ClearRemoteSession() => remoteSessionToken = null;

    public static RemoteRequestUnsecure MakeUnsecureRequest(string action, RemoteForm? form = null) =>
        current.Start(new RemoteRequestUnsecure(action, form));

    public static RemoteRequestAuth MakeUnsecureAuth(string action, RemoteForm? form = null) =>
        current.Start(new RemoteRequestAuth(action, form));

    public static RemoteRequestSecure MakeSecureRequest(string action, RemoteForm? form = null, bool fullStatus = false) =>
        current.Start(new RemoteRequestSecure(action, form ?? new RemoteForm(), remoteSessionToken, fullStatus));

    private T Start<T>(T request) where T : RemoteRequest
    {
        request.Start();
        _helper.requests.Add(request);
        return request;
    }

    /// <summary>Updates all requests in each frame, also those that no coroutine waits for.</summary>
    public sealed class Helper : GlobalSingletonHelper<Remote, Helper>
    {
        public readonly List<RemoteRequest> requests = new(2);

        protected override void EachFrame()
        {
            for (var i = requests.Count - 1; i >= 0; i--)
                if (i < requests.Count && IsOver(requests[i]))
                    requests.RemoveAt(i);
        }

        /// <summary>
        /// Updates a request, and returns whether it has ended. An exception of its listeners doesn't stop the other requests.
        /// </summary>
        private bool IsOver(RemoteRequest request)
        {
            try
            {
                return request.status != RemoteRequestStatus.Working;
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
                return true;
            }
        }
    }
}
