namespace Hexbanner.Tests;

/// <summary>Base of tests that use popups as a player would, with replies of the server that the test defines.</summary>
public abstract class PopupTest : GameTest
{
    protected List<(string Action, JObject Form, PendingCall Request)> sent { get; } = [];

    protected PopupTest()
    {
        new GameObject("camera").AddComponent<Camera>();
        FakeServer.Start().answer = (action, form, request) => sent.Add((action, form, request));
    }

    protected static T Open<T>(T? template = null) where T : Popup
    {
        var popup = Popup.Spawn(template ?? Popup.Prototype<T>());
        RunSeconds(0.6f);
        return popup;
    }

    protected static void Tap(QvButtonBase button)
    {
        Assert.True(button.ShouldReceiveInput);
        button.DoTap();
        RunSeconds(0.1f);
    }

    /// <summary>Closes the alert on the screen and returns its text in one line.</summary>
    internal static string TakeAlert()
    {
        RunSeconds(2);
        var alert = EngineObject.FindObjectsOfType<AlertPopup>().Single();
        alert.Close();
        RunSeconds(0.5f);
        return alert.message;
    }

    internal static void CloseAlert(string expected) => Assert.Equal(expected, TakeAlert());

    protected static string Text(string key) => Localization.GetMessage(key);
}
