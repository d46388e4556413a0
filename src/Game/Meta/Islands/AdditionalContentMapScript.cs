using System.Collections;

namespace Hexbanner;

/// <summary>The dialogues and rewards of the two islands.</summary>
public sealed partial class AdditionalContentMapScript : WorldMapScript
{
    private const int UsualStones = 2;

    /// <summary>The player variable with the cycle in which each node's dialogue was heard last.</summary>
    private const string HeardKey = "islandTalks";

    /// <summary>The z position of dialogues, in front of the island popup.</summary>
    private const float ChatDepth = 10;

    private static Player player => Player.current;

    /// <summary>Opens a new dialogue box, which the caller has to close.</summary>
    private Chat OpenChat(Chat chatPrototype) =>
        WorldMap.OpenChat(chatPrototype, GetComponentInChildren<FixedMapHero>()!.transform.position.Y, ChatDepth);

    /// <summary>Runs the dialogue of a node; does nothing if it has none.</summary>
    public IEnumerator PlayChat(string node, Chat chatPrototype)
    {
        if (node == VolcanoFinale.node)
            return PlayFinale(VolcanoFinale, chatPrototype);
        if (node == SandFinale.node)
            return PlayFinale(SandFinale, chatPrototype);
        return dialogues.TryGetValue(node, out var dialogue) ? Play(node, dialogue, chatPrototype) : Nothing();
    }

    private static IEnumerator Nothing()
    {
        yield break;
    }

    private static AdditionalContentType IslandOf(string node) =>
        node.StartsWith("1_") ? AdditionalContentType.Sand1 : AdditionalContentType.Volcano0;

    private IEnumerator Play(string node, Dialogue dialogue, Chat chatPrototype)
    {
        var island = IslandOf(node);
        if (dialogue.reward == IslandReward.Sets)
            SetReward(island);
        // The introduction is only shown in the first cycle.
        if (dialogue.speeches.Length > 0 && !IsHeard(node) && (node is not ("0" or "1_0") || player.additionalContentCycle == 0))
        {
            yield return Talk(chatPrototype, dialogue.speeches);
            player.variables.EnsureObject(HeardKey)![node] = player.additionalContentCycle;
        }
        if (dialogue.reward == IslandReward.Pays)
            yield return CheckReward(island);
    }

    /// <summary>Whether the player knows the dialogue from an earlier attempt in this cycle.</summary>
    private static bool IsHeard(string node) => player.variables.Object(HeardKey).Int(node, -1) == player.additionalContentCycle;

    private IEnumerator Talk(Chat chatPrototype, Speech[] speeches)
    {
        var chat = OpenChat(chatPrototype);
        try
        {
            foreach (var speech in speeches)
                foreach (var key in speech.keys.Split(' '))
                {
                    var text = Localization.GetMessage($"{nameof(AdditionalContentMapScript)}.{key}");
                    yield return speech.portrait == Hero
                        ? chat.SpeakLeft(GetCurrentHeroPortrait(), text, 0)
                        : chat.SpeakRight(speech.portrait, text, 0);
                }
            yield return chat.Close();
        }
        finally
        {
            // After an exception the box would stay open forever.
            if (chat != null)
                Destroy(chat.gameObject);
        }
    }

    private static string? FlagOf(AdditionalContentType island) => island switch
    {
        AdditionalContentType.Volcano0 => "i0_reward",
        AdditionalContentType.Sand1 => "i1_reward",
        _ => null,
    };

    /// <summary>Whether the player has earned a reward that wasn't paid out yet.</summary>
    public static bool HasReward(AdditionalContentType island) => FlagOf(island) is { } flag && player.variables.Bool(flag);

    public static void SetReward(AdditionalContentType island) => ChangeReward(island, true);

    public static void ResetReward(AdditionalContentType island) => ChangeReward(island, false);

    private static void ChangeReward(AdditionalContentType island, bool isOwed)
    {
        if (FlagOf(island) is { } flag)
            player.variables[flag] = isOwed;
        player.Save(true);
        // The map shows what is owed.
        if (WorldMap.current is { } map && map != null)
            map.Refresh();
    }

    /// <summary>Pays out the small reward. The flag is cleared first, so that a restart can't pay it again.</summary>
    public static IEnumerator CheckReward(AdditionalContentType island)
    {
        if (!HasReward(island))
            yield break;
        var reward = GetSmallReward(island);
        ResetReward(island);
        yield return Utilities.WaitForPopup(CommonUI.current.MakeChestResultPopup(reward, ChestResultType.Resources));
    }

    /// <summary>Adds a random grindstone to the player's materials.</summary>
    public static List<ChestResult> GetSmallReward(AdditionalContentType island)
    {
        var loot = island switch
        {
            AdditionalContentType.Volcano0 => player.VolcanoStoryMiniLoot(),
            AdditionalContentType.Sand1 => player.SandStoryMiniLoot(),
            _ => null,
        };
        var stones = new ChestResultResources(Tables.GetRandomGrindStone(), loot.Int("GrindStone", UsualStones));
        stones.Apply();
        return [stones];
    }
}
