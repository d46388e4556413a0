/*
 * Builds a form with text, password and multi-line fields whose content is overlong, hidden, empty
 * or wrapped, and uses a helper component to focus the text area without a tap.
 */
namespace Hexbanner;

/// <summary>Input fields that can be tested with "shot fields --at ..." or in a window.</summary>
internal static class FieldsExample
{
    [Example("fields")]
    private static void Show()
    {
        ExampleGround.Show();
        var form = new GameObject("form");
        form.AddComponent<QvOpacityController>();
        form.AddComponent<TouchLayerArea>(it => it.FullScreen = true);
        var at = form.transform;
        Kit.Panel(at, 0, 0, 620, 420);
        Kit.TextField(at, "Aldwin of the rather long name that nobody could ever put on a shield", 0, 140, 500);
        Kit.PasswordField(at, 0, 80, 500, "Password").text = "secret";
        Kit.TextField(at, "", 0, 20, 500, 0, "E-mail");
        var area = Kit.TextArea(at, 0, -100, 500, 160, 300, "What could be better?");
        area.text = "The dragon is too friendly. Last week it helped my grandmother across the bridge, "
            + "and now she won't hear a bad word about it.";
        area.gameObject.AddComponent<WritesAtOnce>();
    }

    private sealed class WritesAtOnce : Component
    {
        protected override void LateInFrame()
        {
            GetComponent<InputField>()!.ActivateInputField();
            // The component stays enabled while there is no event system, so the activation is
            // repeated each frame; the first frame that has one activates the field a last time
            // and ends the repetition.
            enabled = EventSystem.current == null;
        }
    }
}
