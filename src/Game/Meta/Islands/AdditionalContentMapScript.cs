using System.Collections;

namespace Hexbanner;

/// <summary>The story of the two islands: what is said at their nodes, and their rewards.</summary>
public sealed partial class AdditionalContentMapScript : WorldMapScript
{
    private const int UsualStones = 2;

    /// <summary>In front of the island's window.</summary>
    private const float ChatDepth = 10;

    private static Player player => Player.current;

    /// <summary>Opens a dialogue box of its own; who opens it also closes it.</summary>
    private static Chat OpenChat(Chat chatPrototype) => Instantiate(chatPrototype, new Vector3(0, 0, ChatDepth));

    /// <summary>Plays the dialogue of a node, if it has one.</summary>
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
        // The introduction is told on the first pass only.
        if (dialogue.speeches.Length > 0 && (node is not ("0" or "1_0") || player.additionalContentCycle == 0))
            yield return Talk(chatPrototype, dialogue.speeches);
        if (dialogue.reward == IslandReward.Pays)
            yield return CheckReward(island);
    }

    private static IEnumerator Talk(Chat chatPrototype, Speech[] speeches)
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
            // After a failure the box would cover the island for good.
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

    /// <summary>Whether a reward is owed.</summary>
    public static bool HasReward(AdditionalContentType island) => FlagOf(island) is { } flag && player.variables.Bool(flag);

    public static void SetReward(AdditionalContentType island) => ChangeReward(island, true);

    public static void ResetReward(AdditionalContentType island) => ChangeReward(island, false);

    private static void ChangeReward(AdditionalContentType island, bool isOwed)
    {
        if (FlagOf(island) is { } flag)
            player.variables[flag] = isOwed;
        player.Save(true);
    }

    /// <summary>Pays the small reward if one is owed. The debt ends with the payment, so that no restart pays it again.</summary>
    public static IEnumerator CheckReward(AdditionalContentType island)
    {
        if (!HasReward(island))
            yield break;
        var reward = GetSmallReward(island);
        ResetReward(island);
        yield return Utilities.WaitForPopup(CommonUI.current.MakeChestResultPopup(reward, ChestResultType.Resources));
    }

    /// <summary>Draws some grindstones and gives them to the player.</summary>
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
