namespace Hexbanner;

/// <summary>Tries to close the frontmost popup with the mouse alone.</summary>
internal static class MouseExit
{
    /// <summary>Some popups can only be closed after everything in them was opened, a page at a time.</summary>
    private const int MaxRounds = 12;

    /// <summary>Taps beside a new popup are ignored for two seconds.</summary>
    private const float SecondsBeforeOuterTap = 2.5f;

    public static string? FindFault()
    {
        // Progress that nobody can interrupt has no way out.
        if (FindFrontmost() is not { } popup || popup is LoadingPopup)
            return null;
        if (FindButtons(popup).Find(button => button.TriggerOnCancel) is { } exit)
            Click(PixelOf(exit));
        else if (FindPlaceOutside(popup) is { } outside)
            Click(outside);
        HeadlessHost.RunSeconds(1);
        for (var round = 0; round < MaxRounds && IsOpen(popup); round++)
        {
            foreach (var button in FindButtons(popup))
                if (IsOpen(popup) && button != null)
                    Click(PixelOf(button));
            HeadlessHost.RunSeconds(1.5f);
        }
        return IsOpen(popup) ? $"the popup {popup.GetType().Name} can't be closed with the mouse" : null;
    }

    private static PopupBase? FindFrontmost() =>
        EngineObject.FindObjectsOfType<PopupBase>().Where(popup => popup.isAppeared).MinBy(popup => popup.transform.position.Z);

    /// <summary>Another popup in front of it is an answer too.</summary>
    private static bool IsOpen(PopupBase popup) => popup != null && popup.isAppeared && FindFrontmost() == popup;

    private static List<QvButtonBase> FindButtons(PopupBase popup) => [.. popup.GetComponentsInChildren<QvButtonBase>().Where(IsInReach)];

    private static bool IsInReach(QvButtonBase button)
    {
        var pixel = PixelOf(button);
        return button.isActive && button.TouchArea.width > 0 && pixel.X >= 0 && pixel.Y >= 0 && pixel.X < Screen.width && pixel.Y < Screen.height
            && QvInputManager.current.GetLayer(pixel) == button.TouchLayer;
    }

    private static Vector2? FindPlaceOutside(PopupBase popup)
    {
        HeadlessHost.RunSeconds(SecondsBeforeOuterTap);
        foreach (var place in (Vector2[])[new(0.5f, 0.1f), new(0.5f, 0.9f), new(0.1f, 0.5f), new(0.9f, 0.5f)])
        {
            var pixel = place * new Vector2(Screen.width, Screen.height);
            if (popup.touchLayer.CancelCheckDelegate?.Invoke(popup.touchLayer.ToWorld(pixel)) == true)
                return pixel;
        }
        return null;
    }

    private static Vector2 PixelOf(QvButtonBase button)
    {
        var camera = QvGraphicsCore.FindCameraFor(button.gameObject)!;
        return camera.WorldToScreen(new Vector3(button.transform.AreaInWorld(button.TouchArea).center, 0));
    }

    private static void Click(Vector2 pixel)
    {
        InputFeed.TouchDown(1, pixel);
        HeadlessHost.Run(2);
        InputFeed.TouchUp(1, pixel);
        HeadlessHost.Run(2);
    }
}
