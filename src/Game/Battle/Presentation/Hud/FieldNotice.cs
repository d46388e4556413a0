namespace Hexbanner;

/// <summary>A ribbon above the field that announces what happens to all stacks. It removes itself.</summary>
public static class FieldNotice
{
    /// <summary>Returns the notice and its timeline, so that effects can be added to both.</summary>
    public static (GameObject root, Timeline life) Add(string text, float seconds)
    {
        const float FadeSeconds = 0.4f;
        var root = new GameObject("FieldNotice");
        var node = root.AddComponent<QvOpacityController>();
        var title = Kit.Group(root.transform, "title", 0, 40, -0.1f);
        Kit.Ribbon(title, text, 0, 0, 44, maxWidth: 700);
        var life = root.AddComponent<Timeline>(it => it.playAutomatically = true)
            .Move(value => node.opacity = value, (0, 0), (0.15f, 1), (seconds - FadeSeconds, 1), (seconds, 0))
            .Move(value => title.localScale = new Vector3(value, value, 1), (0, 0.4f), (0.2f, 1.15f), (0.3f, 1))
            .Call(seconds, () => EngineObject.Destroy(root));
        return (root, life);
    }
}
