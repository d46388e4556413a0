namespace Hexbanner;

/// <summary>
/// Services that a device may offer beside the game: the sign-in of a network, analytics, push notices. A desktop has none.
/// </summary>
public interface INativePlugins
{
    /// <summary>Calls a method of a plugin's class. False when the device has no such class.</summary>
    /// <param name="result">Null for a method that returns nothing; the fields of an object come as a JObject.</param>
    bool TryCall(string pluginClass, string method, JValue?[] arguments, out JValue? result);
}

/// <summary>
/// The way to the device's plugins and back. A call returns at once; what takes longer is answered by a message, a text that
/// is addressed to a method of a helper object.
/// </summary>
public static class NativePluginManager
{
    private const string CallbackClass = "NativeCallbackManager";

    private static readonly Dictionary<string, Delegate> callbacks = [];

    static NativePluginManager() => World.forgotten += () =>
    {
        callbacks.Clear();
        plugins = null;
    };

    /// <summary>Null on a device without plugins.</summary>
    public static INativePlugins? plugins { get; set; }

    public static bool TryCall(string pluginClass, string method, out JValue? result, params JValue?[] arguments)
    {
        result = null;
        return plugins?.TryCall(pluginClass, method, arguments, out result) == true;
    }

    /// <summary>Keeps a callback until the message with the id of its request arrives.</summary>
    public static void StoreCallback(string? id, Delegate? callback)
    {
        if (id is not null && callback is not null)
            callbacks[id] = callback;
    }

    /// <summary>Null for an unknown id; each callback is handed out once.</summary>
    public static T? ExtractCallback<T>(string? id) where T : Delegate =>
        id is not null && callbacks.Remove(id, out var callback) ? (T)callback : null;

    /// <summary>The object that a plugin keeps under the id that its message has brought.</summary>
    public static JObject? RecoverData(string id) =>
        TryCall(CallbackClass, "recoverData", out var data, id) ? data as JObject : null;

    /// <summary>Delivers a message of a plugin. To be called on the game's thread.</summary>
    public static void Deliver(string receiver, string method, string text)
    {
        var helper = SingletonRecovery.GetGlobalSingletonContainer().Find(receiver)
            ?? SingletonRecovery.GetAutoSingletonContainer().Find(receiver);
        helper?.gameObject.SendMessage(method, text);
    }
}
