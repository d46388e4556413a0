using System.Reflection;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>What a scripted player has met of all that there is. A run without faults says nothing of the rest.</summary>
internal sealed class Coverage(OwnWorld world)
{
    private const int FramesBetweenLooks = 15;

    /// <summary>The line of the calendar that holidays have in the number of an offer.</summary>
    private const int Holidays = 7;

    private readonly JObject rules = new Rules()["offers"];
    private readonly HashSet<string> popups = [], offers = [], story = [];

    /// <summary>To be called after every frame.</summary>
    public void Step()
    {
        // What an event does before it is seen is over within one frame.
        if (NodeEvent.current is { } here)
        {
            story.Add(MapCheck.TextOf(here, "onConfigure"));
            // So is the scene of the harbour, which only opens a popup.
            if (here is CustomEvent)
                story.Add(MapCheck.TextOf(here, "onFire"));
        }
        if (Scenes.current == "adventure")
            foreach (var routine in Routines.all)
                if (routine.owner is AdventureWorldMapScript)
                    story.Add(routine.description.Split(' ')[0]);
        if (Time.frameCount % FramesBetweenLooks != 0)
            return;
        if (PopupBase.popupsCount > 0)
            foreach (var popup in EngineObject.FindObjectsOfType<PopupBase>())
                popups.Add(popup.GetType().Name);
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
        var (known, missed) = (all.ToHashSet(), all.Except(met).Order(StringComparer.Ordinal).ToList());
        Console.WriteLine($"{subject}: {known.Count - missed.Count} of {known.Count}"
            + (missed.Count > 0 ? $"; never {string.Join(", ", missed)}" : ""));
    }

    /// <summary>The line of the calendar to which an offer belongs.</summary>
    private string NameOf(int offer) => offer < 100 ? $"once {offer}"
        : offer / 10 % 10 is Holidays ? "holidays"
        : rules.Object("calendar")!.First(line => line.Value.Int("number") == offer / 10 % 10).Key;
}
