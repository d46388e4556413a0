using System.Reflection;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Records which popups, server actions, operations, offers and story scenes a run has covered.</summary>
internal sealed class Coverage(InProcessServer world)
{
    private const int FramesBetweenLooks = 15;

    /// <summary>The calendar number of holiday offers, which is part of an offer's id.</summary>
    private const int Holidays = 7;

    /// <summary>What a run can't cover, and why.</summary>
    private static readonly (string Reason, string[] Names)[] outOfReach =
    [
        ("nothing in the game opens them",
        [
            "CooldownTaskUpdatePopup", "CraftPopup", "InvalidCredentialsPopup", "QuestionPopup", "SettingsDisplayPopup", "SettingsODRPopup",
            "ShopPopup", "StartSquadPopup", "TavernPopup", "UnitInfoShortPopup", "UnknownErrorPopup", "UpgradeSpellPopup",
        ]),
        ("need a sign-in through another company",
        [
            "FBSettingsPopup", "ReserveEmailConfirmationPopup", "ReserveEmailPopup", "VKSettingsPopup", "VkInvitePopup",
            "authenticateFB", "authenticatePlatformGoogle", "authenticateVK", "checkEmailStatus", "registerFB",
            "registerGoogle", "registerVK", "reserveEmail",
        ]),
        ("need another setting of the server",
        [
            "ChatComingSoon", "CurrencyShopPopup", "FeedbackPopup", "FeedbackTextPopup", "InformingPopup", "ReportFeedback",
            "describeRemoteMessage",
        ]),
        ("need a clan mate who isn't an AI player", ["ClanDuelSidePopup", "joinClanTeam"]),
        ("need an error, a lost save or a phone", ["authenticate", "reportCampaignInfo", "reportErrors"]),
        ("need a game that begins with an account", ["checkEmail"]),
        ("do nothing", ["ChatC1M9ArcherBanditComplete"]),
    ];

    private readonly JObject rules = new Rules()["offers"];
    private readonly HashSet<string> popups = [], offers = [], story = [];

    /// <summary>Call this after every frame.</summary>
    public void Step()
    {
        // These scenes are over within one frame, so their routines can't be seen.
        if (NodeEvent.current is { } here)
            story.Add(MapCheck.TextOf(here, "onConfigure"));
        if (Scenes.current == "adventure")
            foreach (var routine in Routines.all)
                if (routine.owner is AdventureWorldMapScript)
                    story.Add(routine.description.Split(' ')[0]);
        if (Time.frameCount % FramesBetweenLooks != 0)
            return;
        if (PopupBase.popupsCount > 0)
            foreach (var popup in EngineObject.FindObjectsOfType<PopupBase>())
            {
                popups.Add(popup.GetType().Name);
                if (popup is AdditionalContentPopup)
                    story.Add(nameof(AdventureWorldMapScript.ChatComingSoonFinal));
            }
        foreach (var offer in Player.current.offers.activeOffers)
            if (offer.parentId < 0)
                offers.Add(NameOf(offer.id));
    }

    public void Print()
    {
        Compare("popups", Templates.paths.Where(path => path.StartsWith("Popups/", StringComparison.Ordinal))
            .Select(path => Templates.Load(path)?.GetComponent<PopupBase>()?.GetType().Name).OfType<string>()
            .Where(name => !name.EndsWith("Example", StringComparison.Ordinal)), popups);
        Compare("server actions", Features.All.Actions.Keys, world.answeredActions);
        Compare("operations", Features.All.Operations.Values.Select(kind => kind.GetType().Name),
            world.confirmedOperations.Select(type => Features.All.Operations[type].GetType().Name));
        Compare("offers", rules.Object("calendar")!.Select(line => line.Key)
            .Concat(rules.Array("once")!.Select(line => NameOf(line.Int("id")))).Append(NameOf(Holidays * 10 + 100)), offers);
        Compare("scenes of the story", typeof(AdventureWorldMapScript)
            .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            .Where(method => !method.IsSpecialName && method.GetParameters().Length <= 1).Select(method => method.Name), story);
    }

    private static void Compare(string subject, IEnumerable<string> all, IEnumerable<string> met)
    {
        var known = all.ToHashSet();
        var missed = known.Except(met).Order(StringComparer.Ordinal).ToList();
        Console.WriteLine($"{subject}: {known.Count - missed.Count} of {known.Count}");
        foreach (var (reason, names) in outOfReach)
            if (missed.Intersect(names).ToList() is { Count: > 0 } excused)
            {
                Console.WriteLine($"    {reason}: {string.Join(", ", excused)}");
                missed = [.. missed.Except(excused)];
            }
        if (missed.Count > 0)
            Console.WriteLine($"    never met: {string.Join(", ", missed)}");
    }

    /// <summary>The name of the calendar entry to which an offer belongs.</summary>
    public string NameOf(int offer) => offer < 100 ? $"once {offer}"
        : offer / 10 % 10 is Holidays ? "holidays"
        : rules.Object("calendar")!.First(line => line.Value.Int("number") == offer / 10 % 10).Key;
}
