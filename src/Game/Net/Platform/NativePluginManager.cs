namespace Hexbanner;

/// <summary>
/// Native plugins for services of the device, such as social sign-in, analytics and push notifications. Desktops have none.
/// </summary>
public interface INativePlugins
{
    /// <summary>Calls a static method of a plugin class. Returns false if the device has no such class.</summary>
    /// <param name="result">Null for a void method; an object is returned as a JObject of its fields.</param>
    bool TryCall(string pluginClass, string method, JValue?[] arguments, out JValue? result);
}

/// <summary>
/// Calls native plugins. A call returns at once; asynchronous results arrive as a text message, which is addressed to a method of
/// a receiver object.
/// </summary>
public static class NativePluginManager
{
    private const string CallbackClass = "NativeCallbackManager";

    private static readonly Dictionary<string, Delegate> callbacks = [];

    static NativePluginManager() => World.onReset += () =>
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

    /// <summary>Stores a callback until the message with its request id arrives.</summary>
    public static void StoreCallback(string? id, Delegate? callback)
    {
        if (id is not null && callback is not null)
            callbacks[id] = callback;
    }

    /// <summary>Removes and returns the callback of a request; null for an unknown id.</summary>
    public static T? ExtractCallback<T>(string? id) where T : Delegate =>
        id is not null && callbacks.Remove(id, out var callback) ? (T)callback : null;

    /// <summary>Fetches the data of a message, which the plugin stores under the id that the message contains.</summary>
    public static JObject? RecoverData(string id) =>
        TryCall(CallbackClass, "recoverData", out var data, id) ? data as JObject : null;

    /// <summary>Delivers a message of a plugin. Must be called on the main thread.</summary>
    public static void Deliver(string receiver, string method, string text)
    {
        var helper = SingletonRecovery.GetGlobalSingletonContainer().Find(receiver)
            ?? SingletonRecovery.GetAutoSingletonContainer().Find(receiver);
        helper?.gameObject.SendMessage(method, text);
    }
}
