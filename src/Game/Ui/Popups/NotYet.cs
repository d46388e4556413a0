namespace Hexbanner;

/// <summary>Stands in for the popup of a screen that isn't built yet, and says so. See the files named Awaited.cs.</summary>
internal sealed class NotYet : Component
{
    public static void Tell() => AlertPopup.Create(Localization.GetMessage("Popups.NotYet"));

    protected override void WhenStarted()
    {
        Tell();
        GetComponent<Popup>()!.Close();
    }
}

public abstract partial class Popup
{
    private static T Missing<T>() where T : Popup => Templates.Of(() =>
    {
        var root = new GameObject(typeof(T).Name);
        var popup = (T)root.AddComponent(typeof(T));
        root.AddComponent<NotYet>();
        return popup;
    });
}
