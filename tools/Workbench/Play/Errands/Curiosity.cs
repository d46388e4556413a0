using System.Reflection;

namespace Hexbanner.Workbench;

/// <summary>Taps on whatever he hasn't tried yet, to see what it does.</summary>
internal sealed class Curiosity
{
    private const int MinLevel = 8;

    /// <summary>Of buttons that do the same in one place, he tries only some.</summary>
    private const int MostAlike = 4;

    private const int MostDoors = 40;

    private const int TapsADay = 90;

    private readonly HashSet<(string Place, Vector2 Spot)> tried = [];
    private readonly Dictionary<(string Place, MethodInfo Deed), int> alike = [];

    /// <summary>What he has tapped on last leads to a question: his answer, or null when somebody else has tapped.</summary>
    private bool? answer;

    private int left;

    /// <summary>A new day.</summary>
    public void Wake() => left = TapsADay;

    /// <summary>Every other day he goes through the whole city again, because its buildings have changed inside.</summary>
    public Component? FindDoor(CityScreen city) => Try(
        $"city {Clock.utcNow.DayOfYear / 2}", EngineObject.FindObjectsOfType<QvButtonBase>().Where(button => button != city.adventuresButton),
        MostDoors);

    public Component? Choose(Popup popup)
    {
        if (popup is PromptPopup question)
        {
            var button = answer switch { true => question.yesButton, false => question.noButton, null => null };
            answer = null;
            return button;
        }
        if (BattleScene.current is { isOver: false } || popup is PvpMatchingPopup or LoadingPopup)
            return null;
        var next = Try(popup.GetType().Name, popup.GetComponentsInChildren<QvButtonBase>());
        // There a "Yes" would end the game.
        answer = next == null ? null : popup is not SettingsPopup;
        return next;
    }

    private QvButtonBase? Try(string where, IEnumerable<QvButtonBase> buttons, int most = MostAlike)
    {
        if (left <= 0 || Player.current.level < MinLevel)
            return null;
        foreach (var button in buttons)
        {
            if (button.TriggerOnCancel || !Errand.Answers(button))
                continue;
            var (spot, deed) = (button.transform.position, (where, button.Tap!.Method));
            if (alike.GetValueOrDefault(deed) >= most || !tried.Add((where, new Vector2(MathF.Round(spot.X), MathF.Round(spot.Y)))))
                continue;
            alike[deed] = alike.GetValueOrDefault(deed) + 1;
            left--;
            return button;
        }
        return null;
    }
}
