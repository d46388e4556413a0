using System.Net.NetworkInformation;

namespace Hexbanner;

/// <summary>
/// The game server: the session with it, and an operation for each of its actions. An operation returns the request, which
/// is already sent.
/// </summary>
public sealed partial class Remote : GlobalSingletonWithBehaviour<Remote, Remote.Helper>
{
    /// <summary>Screens ask in every frame, and the system takes long to answer.</summary>
    private const double NetworkCheckSeconds = 1;

    private string? _remoteSessionToken;
    private bool _isAuthenticated;
    private bool _isDeleted;
    private bool _isOnline;
    private bool hasNetwork;
    private double nextNetworkCheck;

    /// <summary>Null without a session.</summary>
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
        }
    }

    /// <summary>False without a session, and when the server no longer accepts it.</summary>
    public static bool isAuthenticated
    {
        get => current._isAuthenticated;
        set => current._isAuthenticated = value;
    }

    /// <summary>The account is gone.</summary>
    public static bool isDeleted
    {
        get => current._isDeleted;
        set => current._isDeleted = value;
    }

    /// <summary>Whether the last call reached the server, and another one could.</summary>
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

    /// <summary>Requests go on when nobody waits for them.</summary>
    public sealed class Helper : GlobalSingletonHelper<Remote, Helper>
    {
        public readonly List<RemoteRequest> requests = new(2);

        protected override void EachFrame()
        {
            for (var i = requests.Count - 1; i >= 0; i--)
                if (i < requests.Count && IsOver(requests[i]))
                    requests.RemoveAt(i);
        }

        /// <summary>A listener that fails doesn't stop the other requests.</summary>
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
