using System.Collections;

namespace Hexbanner;

/// <summary>Simulated native plugins for examples and tests. Only the methods that are set here exist.</summary>
public sealed class SamplePlugins : INativePlugins
{
    private readonly Dictionary<(string Class, string Method), Func<JValue?[], JValue?>> methods = [];
    private readonly Dictionary<string, JValue?> parked = [];

    private int lastId;

    public SamplePlugins() => NativePluginManager.plugins = this;

    public Func<JValue?[], JValue?> this[string pluginClass, string method]
    {
        set => methods[(pluginClass, method)] = value;
    }

    /// <summary>Sends a message in the next frame. Its text is the returned id, with which the game fetches the data.</summary>
    public string Send(string receiver, string message, JValue? data)
    {
        var id = (++lastId).ToString();
        parked[id] = data;
        Say(receiver, message, id);
        return id;
    }

    /// <summary>Sends a plain text message in the next frame.</summary>
    public static void Say(string receiver, string message, string text) =>
        Player.current.hostBehaviour.StartCoroutine(Deliver(receiver, message, text));

    public bool TryCall(string pluginClass, string method, JValue?[] arguments, out JValue? result)
    {
        result = null;
        if (method is "recoverData" or "requestResult")
            return parked.Remove(arguments[0].String()!, out result);
        if (!methods.TryGetValue((pluginClass, method), out var answer))
            return false;
        result = answer(arguments);
        return true;
    }

    private static IEnumerator Deliver(string receiver, string message, string text)
    {
        yield return null;
        NativePluginManager.Deliver(receiver, message, text);
    }
}
