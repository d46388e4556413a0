namespace Hexbanner.Workbench;

/// <summary>
/// Plays battles, and interrupts them with random input: taps anywhere, the back key, text, the mouse wheel, and a minimised
/// window.
/// </summary>
public sealed class RestlessPlayer(int seed)
{
    private const int Finger = 2;
    private const int FramesBetweenDeeds = 15;

    private readonly Random chance = new(seed);
    private Vector2? held;
    private int restless;

    /// <summary>Plays between the random actions.</summary>
    public TapPlayer habits { get; set; } = new();

    /// <summary>Whether he begins no random actions.</summary>
    public bool isCalm { private get; set; }

    /// <summary>Call this before every frame.</summary>
    public void Step()
    {
        if (restless == 0)
        {
            // He may not begin another random action for long, and a held button would block all others.
            if (held is { } last)
                Release(last);
            habits.Step();
            if (!isCalm && chance.Next(20 * Time.StepsPerSecond) == 0)
                restless = chance.Next(2, 40) * FramesBetweenDeeds;
            return;
        }
        if (--restless % FramesBetweenDeeds != 0)
            return;
        if (held is { } place)
            Release(place);
        else
            DoSomething();
    }

    private void Release(Vector2 place)
    {
        InputFeed.TouchUp(Finger, place);
        held = null;
    }

    private void DoSomething()
    {
        switch (chance.Next(20))
        {
            case 0:
                AppLifecycle.Pause(true);
                AppLifecycle.Pause(false);
                break;
            case 1:
                InputFeed.Type("Ab ñЖ\b\n");
                break;
            case 2 or 3:
                InputFeed.KeyDown(KeyCode.Escape);
                InputFeed.KeyUp(KeyCode.Escape);
                break;
            case 4 or 5 or 6:
                Press(new Vector2(chance.Next(Screen.width), chance.Next(Screen.height)));
                break;
            case 7:
                InputFeed.TurnWheel(chance.Next(-3, 4));
                break;
            default:
                PressButton();
                break;
        }
    }

    private void Press(Vector2 place)
    {
        // He could sign out or delete his account, and would start a new game.
        if (LobbyScreen.current != null || EngineObject.FindObjectOfType<SocialPopup>() != null)
            return;
        InputFeed.TouchDown(Finger, place);
        held = place;
    }

    private void PressButton()
    {
        var buttons = EngineObject.FindObjectsOfType<QvButtonBase>();
        if (buttons.Count == 0)
            return;
        var button = buttons[chance.Next(buttons.Count)];
        if (QvGraphicsCore.FindCameraFor(button.gameObject) is { } camera)
            Press(camera.WorldToScreen(button.transform.TransformPoint(new Vector3(button.TouchArea.center, 0))));
    }
}
