/*
 * Lets officers edit a draft of the clan's rules and send it to the server, and leads to the
 * purchase of an advertisement. OnConfigure copies the public fields into the draft, so the opener
 * must have set them by then. Each arrow changes the draft and calls Refresh, which redraws the
 * lines and enables saving if isChanged finds a difference. Save asks, sends the draft and, once
 * accepted, makes it the new base of comparison and tells the clan popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Shows who may join a clan and when it was founded. Officers change the rules here and buy advertisements.</summary>
public sealed partial class ClansPopupInfo : Popup
{
    private const int MaxCountAbsenseDaysLeader = 30;
    private const int RatingStep = 100;
    private const int MaxRating = 3200;

    public ClansPopupClan? clanPopup;
    public int id;
    public bool isObserving;
    public ClanRole currentRole;

    /// <summary>The player's permissions; none in a clan that isn't his.</summary>
    public ClanPermissions laws;

    // The rules as the server has them.
    public int minRating;
    public ClanEntryType entryType;
    public string clanLanguageOrigin = "";

    public int leaderAbsenceInDays;
    public string foundedDate = "";

    // The running advertisement, or the values of a new one.
    public bool clanAdActive;
    public int clanAdViews, clanAdMaxViews, clanAdOutdate;

    /// <summary>Called when an advertisement has been bought.</summary>
    public Action? action;

    /// <summary>
    /// The draft of the player. The public rules keep the server's state until a save succeeds.
    /// </summary>
    private int _changedMinRating;
    private ClanEntryType _changedEntryType;
    private int _languageCodeIndex;
    /// <summary>
    /// Entry 0 is "--", the choice of no particular language; the game's locales follow.
    /// </summary>
    private readonly List<(string code, string title)> _availableLanguages = [];

    private bool editClan => laws.HasFlag(ClanPermissions.EditClan);

    private string language => _availableLanguages[_languageCodeIndex].code;

    /// <summary>
    /// The stored language is looked up in the list first, so a code that isn't there counts as
    /// "--" and doesn't look like a change.
    /// </summary>
    private bool isChanged => _changedMinRating != minRating || _changedEntryType != entryType
        || language != _availableLanguages[FindLanguage(clanLanguageOrigin)].code;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        _changedMinRating = Math.Clamp(minRating, 0, MaxRating);
        _changedEntryType = entryType;
        // Must come first, since FindLanguage falls back to index 0.
        _availableLanguages.Add(("--", Localization.GetMessage("ClansPopupInfo.Whatever")));
        foreach (var locale in Localization.currentConfig?.locales ?? [])
            if (locale is not null)
                _availableLanguages.Add((locale.code, locale.title));
        _languageCodeIndex = FindLanguage(clanLanguageOrigin);

        // Clamping can break the grid of hundreds: from 3,150 a step up gives 3,200, and the next
        // step down 3,100.
        rating.Wire(steps => _changedMinRating = Math.Clamp(_changedMinRating + steps * RatingStep, 0, MaxRating), Refresh);
        entry.Wire(steps => _changedEntryType = (ClanEntryType)Math.Clamp((int)_changedEntryType + steps, 0, 1), Refresh);
        languages.Wire(
            steps => _languageCodeIndex = Math.Clamp(_languageCodeIndex + steps, 0, _availableLanguages.Count - 1), Refresh);
        saveNode.opacity = editClan ? 1 : 0;
        saveButton.Tap = _ => Save();
        // While saving is possible the hint is null; a disabled button explains that nothing has
        // changed.
        Explain(saveButton, () => saveButton.IsEnabled ? null : new Hint("", Localization.GetMessage("ClansPopupInfo.Unchanged")));
        foundedLabel.text = Localization.GetMessageFormat("ClansPopupInfo.ClanFounded", foundedDate);
        leaderLabel.text = leaderAbsenceInDays > 0 && !isObserving ? DescribeAbsence() : "";
        ShowAd();
        Refresh();
    }

    /// <summary>
    /// FindIndex gives -1 for an unknown code, which Max turns into 0, the entry "--".
    /// </summary>
    private int FindLanguage(string code) => Math.Max(0, _availableLanguages.FindIndex(entry => entry.code == code));

    private string DescribeAbsence()
    {
        // An absence of 12 days leaves 18; from 30 days on the rest stays at 0 instead of turning
        // negative.
        var left = Math.Max(0, MaxCountAbsenseDaysLeader - leaderAbsenceInDays);
        return Localization.GetMessageFormat("ClansPopupInfo.LeaderAway", leaderAbsenceInDays, left);
    }

    private void Refresh()
    {
        rating.Show(_changedMinRating < 1 ? Localization.GetMessage("ClansPopupInfo.Whatever") : Tables.FormatAmount(_changedMinRating),
            editClan, _changedMinRating > 0, _changedMinRating < MaxRating);
        entry.Show(Localization.GetMessage("Common." + _changedEntryType),
            editClan, _changedEntryType != ClanEntryType.Open, _changedEntryType != ClanEntryType.Premoderated);
        languages.Show(_availableLanguages[_languageCodeIndex].title,
            editClan, _languageCodeIndex > 0, _languageCodeIndex < _availableLanguages.Count - 1);
        entryIcon.ShowFitted(QvSpriteBundle.Load("Duels"), _changedEntryType.ToString(), IconSize);
        saveButton.text = Localization.GetMessage("ClansPopupInfo.SaveButton0") + (isChanged ? "*" : "");
        saveButton.IsEnabled = isChanged;
    }

    private void Save()
    {
        // The draft is read when the player confirms and then handed over as arguments, so what is
        // stored after the reply is exactly what was sent.
        if (isChanged)
            PromptPopup.Ask(Localization.GetMessage("ClansPopupInfo.ChangeClanPolicy"),
                () => this.StartRequest(Save(_changedMinRating, _changedEntryType, language)));
    }

    private IEnumerator Save(int newRating, ClanEntryType newEntry, string newLanguage)
    {
        using var request = Remote.EditClan(id, null, (int)newEntry, newRating, newLanguage);
        yield return ClanRequests.Wait(request, "ClansPopupInfo.Saving");
        if (request.status == RemoteRequestStatus.OK)
        {
            // The accepted values become the base for isChanged, so the Refresh below takes away
            // the asterisk and disables saving.
            minRating = newRating;
            entryType = newEntry;
            clanLanguageOrigin = newLanguage;
            ClanRequests.Alert("ClansPopupInfo.PolicySaved");
            if (clanPopup != null)
                clanPopup.UpdatePolitics(newRating, newEntry, newLanguage);
            Refresh();
            yield break;
        }
        // With these two errors another try from here is pointless, so the popup closes. After
        // others it stays open with the draft intact.
        if (request.error?.code is "not_allowed" or "not_found")
            Close();
        ClanRequests.Alert(request.error?.code switch
        {
            "invalid_input" => "AuthenticateEmailPopup.WrongData",
            "not_allowed" => "ClansPopupInfo.NotAllowed",
            "not_found" => "ClansPopupInfo.JoinToChangePolicy",
            _ => "ClansPopupClan.EditorUnavailable",
        });
    }

    /// <summary>
    /// Whether the player may advertise. If the server lists no roles for it, everybody who may edit the clan can.
    /// </summary>
    private bool MayAdvertise()
    {
        var vars = Player.current.cache.vars;
        // A list of roles from the server decides alone: someone who may edit the clan is still
        // refused if his role isn't in it. An empty or missing list falls back to the right to
        // edit.
        return vars.clanAdAvailable && !isObserving && (vars.clanAdRoles is { Count: > 0 } roles
            ? roles.Any(role => role.Int() == (int)currentRole)
            : editClan);
    }

    private void ShowAd()
    {
        adNode.opacity = MayAdvertise() ? 1 : 0;
        // Without views so far, a maximum and time left, the advertisement doesn't count as
        // running, and the button offers a new one. The result is fixed here for the label and the
        // tap alike.
        var isRunning = clanAdActive && clanAdViews > 0 && clanAdMaxViews > 0 && clanAdOutdate > 0;
        adButton.text = isRunning
            ? Localization.GetMessageFormat("ClansPopupInfo.AdViews", clanAdViews, clanAdMaxViews)
            : Localization.GetMessage("ClansPopupInfo.Ad");
        adButton.Tap = _ =>
        {
            if (isRunning)
                AlertPopup.Create(Localization.GetMessageFormat(
                    "ClansPopupInfo.AdActive", clanAdMaxViews - clanAdViews, Utilities.MakeTime(clanAdOutdate))).wrapLength = 50;
            else
                Advertise();
        };
    }

    private void Advertise()
    {
        // The values are set after Spawn and read in the OnConfigure of the new popup, so they
        // have to be in place before that runs.
        var popup = Spawn(Prototype<ClansPopupAd>());
        popup.clanAdMaxViews = clanAdMaxViews;
        popup.clanAdOutdate = clanAdOutdate;
        popup.onPurchase = () =>
        {
            // The purchase may finish after this popup is gone; then there is nobody left to
            // notify or close.
            if (this == null)
                return;
            action?.Invoke();
            Close();
        };
    }
}
