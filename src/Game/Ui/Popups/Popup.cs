namespace Hexbanner;

public partial class Popup : PopupBase
{
    /// <summary>Opens a copy of a template.</summary>
    public static T Spawn<T>(T prototype) where T : Popup
    {
        var popup = Instantiate(prototype);
        popup.gameObject.SetActive(true);
        return popup;
    }
}
