using System.Reflection;

namespace Hexbanner.Workbench;

/// <summary>Taps all buttons that it finds, the least used ones first, to cover as much of the game as possible.</summary>
internal sealed class Curiosity(Savings savings)
{
    private const int MinLevel = 8;
    private const int TapsADay = 90;

    /// <summary>Days after which known buttons are tapped again, because they may lead to new ones.</summary>
    private const int DaysOfMemory = 2;

    /// <summary>The number of buttons to tap among those with the same handler in one popup.</summary>
    private const int MaxAlike = 3, MaxDoors = 40;

    /// <summary>Taps so far on each button, by popup and position.</summary>
    private readonly Dictionary<(string Place, Vector2 Spot), int> tried = [];

    // The buttons and handlers that were tapped in the last days.
    private readonly HashSet<(string Place, Vector2 Spot)> recent = [];
    private readonly Dictionary<(string Place, MethodInfo Deed), int> alike = [];

    /// <summary>The answer to a question that the last tap opens; null if that tap wasn't made here.</summary>
    private bool? answer;

    private int days, left;

    /// <summary>Starts a new day.</summary>
    public void Wake()
    {
        left = TapsADay;
        if (days++ % DaysOfMemory != 0)
            return;
        recent.Clear();
        alike.Clear();
    }

    public Component? FindDoor(CityScreen city) =>
        Try("city", EngineObject.FindObjectsOfType<QvButtonBase>().Where(button => button != city.adventuresButton), MaxDoors);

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
        return Try(popup.GetType().Name, popup.GetComponentsInChildren<QvButtonBase>(), MaxAlike);
    }

    private static bool IsCostly(QvButtonBase button) =>
        button is PriceButton || button.GetComponentInParent<CraftItemsPopupItem>()?.craftButton == button
        || button.GetComponentInParent<LibraryScroll>() != null;

    private QvButtonBase? Try(string place, IEnumerable<QvButtonBase> buttons, int most)
    {
        if (left <= 0 || Player.current.level < MinLevel)
            return null;
        (string, Vector2) SpotOf(QvButtonBase button) =>
            (place, new Vector2(MathF.Round(button.transform.position.X), MathF.Round(button.transform.position.Y)));
        var next = buttons.Where(button => !button.TriggerOnCancel && Errand.Answers(button) && !recent.Contains(SpotOf(button))
                && alike.GetValueOrDefault((place, button.Tap!.Method)) < most
                // Purchases and crafting only once.
                && (!IsCostly(button) || !tried.ContainsKey(SpotOf(button)))
                && (button is not PriceButton priced || savings.Allows(priced.price)))
            .MinBy(button => tried.GetValueOrDefault(SpotOf(button)));
        if (next == null)
            return null;
        var (spot, deed) = (SpotOf(next), (place, next.Tap!.Method));
        // In the settings, yes would quit the game.
        answer = !tried.ContainsKey(spot) && place != nameof(SettingsPopup);
        (tried[spot], alike[deed]) = (tried.GetValueOrDefault(spot) + 1, alike.GetValueOrDefault(deed) + 1);
        recent.Add(spot);
        left--;
        return next;
    }
}
