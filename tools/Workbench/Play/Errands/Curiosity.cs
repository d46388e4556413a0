using System.Reflection;

namespace Hexbanner.Workbench;

/// <summary>Taps on whatever there is to see what it does, and first on what he has tried least.</summary>
internal sealed class Curiosity(Savings savings)
{
    private const int MinLevel = 8;
    private const int TapsADay = 90;

    /// <summary>After so many days he looks at everything again: much lies behind buttons that he knows.</summary>
    private const int DaysOfMemory = 2;

    /// <summary>Of buttons that do the same in one place, he tries so many.</summary>
    private const int MostAlike = 3, MostDoors = 40;

    private readonly Dictionary<(string Place, Vector2 Spot), int> tried = [];
    private readonly HashSet<(string Place, Vector2 Spot)> recent = [];
    private readonly Dictionary<(string Place, MethodInfo Deed), int> alike = [];

    /// <summary>What he says when his last tap leads to a question. Null when it wasn't his.</summary>
    private bool? answer;

    private int days, left;

    /// <summary>A new day.</summary>
    public void Wake()
    {
        left = TapsADay;
        if (days++ % DaysOfMemory != 0)
            return;
        recent.Clear();
        alike.Clear();
    }

    public Component? FindDoor(CityScreen city) =>
        Try("city", EngineObject.FindObjectsOfType<QvButtonBase>().Where(button => button != city.adventuresButton), MostDoors);

    public Component? Choose(Popup popup)
    {
        if (popup is PromptPopup question)
        {
            var button = answer switch { true => question.yesButton, false => question.noButton, null => null };
            answer = null;
            return button == question.yesButton && !savings.Allows(question) ? question.noButton : button;
        }
        if (BattleScene.current is { isOver: false } || popup is PvpMatchingPopup or LoadingPopup)
            return null;
        answer = null;
        return Try(popup.GetType().Name, popup.GetComponentsInChildren<QvButtonBase>(), MostAlike);
    }

    private QvButtonBase? Try(string place, IEnumerable<QvButtonBase> buttons, int most)
    {
        if (left <= 0 || Player.current.level < MinLevel)
            return null;
        (string, Vector2) SpotOf(QvButtonBase button) =>
            (place, new Vector2(MathF.Round(button.transform.position.X), MathF.Round(button.transform.position.Y)));
        var next = buttons.Where(button => !button.TriggerOnCancel && Errand.Answers(button) && !recent.Contains(SpotOf(button))
                && alike.GetValueOrDefault((place, button.Tap!.Method)) < most
                // He buys a thing once, to see it.
                && (button is not PriceButton priced || (!tried.ContainsKey(SpotOf(button)) && savings.Allows(priced.price))))
            .MinBy(button => tried.GetValueOrDefault(SpotOf(button)));
        if (next == null)
            return null;
        var (spot, deed) = (SpotOf(next), (place, next.Tap!.Method));
        // In the settings a "Yes" would end the game.
        answer = !tried.ContainsKey(spot) && place != nameof(SettingsPopup);
        (tried[spot], alike[deed]) = (tried.GetValueOrDefault(spot) + 1, alike.GetValueOrDefault(deed) + 1);
        recent.Add(spot);
        left--;
        return next;
    }
}
