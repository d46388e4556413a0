using System.Reflection;

namespace Hexbanner.Workbench;

/// <summary>Taps on everything that he hasn't tried yet, to see what it does, and closes what it opens.</summary>
internal sealed class Exploring : Errand
{
    /// <summary>Of buttons that do the same in one place, he tries only some.</summary>
    private const int MostAlike = 5;

    /// <summary>There a "Yes" would end the game, the account or the clan, or bring another hero to lead the army.</summary>
    private static readonly Type[] careful =
        [typeof(SettingsPopup), typeof(SocialPopup), typeof(ClansPopupClan), typeof(ClansPopupSetting), typeof(HeroTavernPopup), typeof(ClansPopupInfo)];

    private readonly HashSet<(string Place, Vector2 Spot)> tried = [];
    private readonly Dictionary<(string Place, MethodInfo Deed), int> alike = [];
    private bool isCareful;

    public override int minLevel => 8;
    public override int timesADay => 5;

    /// <summary>Every week he begins anew with the city, because its buildings have changed inside.</summary>
    public override Component? FindDoor(CityScreen city) => Try(
        $"city {Clock.utcNow.DayOfYear / 7}", EngineObject.FindObjectsOfType<QvButtonBase>().Where(button => button != city.adventuresButton));

    public override Component? Choose(Popup popup)
    {
        if (popup is PromptPopup question)
            return isCareful ? question.noButton : question.yesButton;
        isCareful = careful.Contains(popup.GetType());
        return popup is HeroTavernPopup ? null : Try(popup.GetType().Name, popup.GetComponentsInChildren<QvButtonBase>());
    }

    private Component? Try(string where, IEnumerable<QvButtonBase> buttons)
    {
        foreach (var button in buttons)
        {
            if (button.TriggerOnCancel || FirstOpen(button) == null)
                continue;
            var spot = button.transform.position;
            var deed = (where, button.Tap!.Method);
            if (alike.GetValueOrDefault(deed) >= MostAlike || !tried.Add((where, new Vector2(MathF.Round(spot.X), MathF.Round(spot.Y)))))
                continue;
            alike[deed] = alike.GetValueOrDefault(deed) + 1;
            return button;
        }
        return null;
    }
}
