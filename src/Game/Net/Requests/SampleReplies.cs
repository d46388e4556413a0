namespace Hexbanner;

/// <summary>
/// Answers requests with sample replies in place of a server, as long as the owner exists. Used by examples. Other actions are
/// sent as usual.
/// </summary>
public sealed class SampleReplies : Component
{
    private static readonly List<SampleReplies> given = [];

    private readonly Dictionary<string, JObject> results = [];

    static SampleReplies() => World.onReset += given.Clear;

    /// <param name="owner">The popup that sends the requests.</param>
    /// <param name="result">The reply's "result".</param>
    public static void Give(Component owner, string action, JObject result)
    {
        var replies = owner.GetComponent<SampleReplies>() ?? owner.gameObject.AddComponent<SampleReplies>();
        SampleGame.LengthenNames(result);
        replies.results[action] = result;
    }

    internal static JObject? Find(string action) =>
        given.Find(replies => replies.results.ContainsKey(action)) is { } found ? new JObject { ["result"] = found.results[action] } : null;

    protected override void WhenCreated() => given.Add(this);

    protected override void WhenDestroyed() => given.Remove(this);
}
