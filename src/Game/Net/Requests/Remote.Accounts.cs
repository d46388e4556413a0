namespace Hexbanner;

/// <summary>Accounts, and what players write to the makers.</summary>
public static partial class Remote
{
    /// <summary>Whether these entries would do for a new account.</summary>
    public static RemoteRequestUnsecure CheckEmail(string email, string? name, string password) =>
        MakeUnsecureRequest("checkEmail", Account(name, email, password));

    public static RemoteRequestSecure RegisterEmail(string? name, string email, string password)
    {
        Player.current.cache.remoteEmail = email;
        var form = Account(name, email, password);
        form["systemLanguage"] = PlatformExtrasManager.systemLanguage;
        form["systemCountry"] = PlatformExtrasManager.systemCountry;
        return MakeSecureRequest("registerEmail", form);
    }

    public static RemoteRequestSecure ReserveEmail(string email) =>
        MakeSecureRequest("reserveEmail", new JObject { ["email"] = email });

    public static RemoteRequestUnsecure ResetEmailPassword(string email) =>
        MakeUnsecureRequest("resetEmailPassword", new JObject { ["email"] = email });

    public static RemoteRequestSecure ChangeNickname(string nickname) =>
        MakeSecureRequest("changeNickname", new JObject { ["nickname"] = nickname });

    public static RemoteRequestSecure ReportFeedback(string body) =>
        MakeSecureRequest("ReportFeedback", new JObject { ["body"] = body });

    public static RemoteRequestSecure GetPrivacy(string type) => MakeSecureRequest(
        "GetPrivacy", new JObject { ["type"] = type, ["language"] = Localization.GetSystemLanguageCode() });

    private static JObject Account(string? name, string email, string password)
    {
        var form = new JObject();
        if (!string.IsNullOrEmpty(name))
            form["name"] = name;
        form["email"] = email;
        form["password"] = password;
        return form;
    }

    private static RemoteRequestUnsecure MakeUnsecureRequest(string action, JObject form)
    {
        var request = new RemoteRequestUnsecure();
        send(action, form, request);
        return request;
    }
}
