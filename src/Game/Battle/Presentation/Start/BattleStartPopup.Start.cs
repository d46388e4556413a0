/*
 * Leads from a tap on the start button to the battle. OnStartButtonTap first warns about a weak
 * army, then refuses an empty squad or one with too many stars, and finally starts the battle, for
 * additional content by way of AdditionalContentLogic. The warnings are routines of their own and
 * report through a `leave` callback that the player has turned back. Begin lets just one sequence
 * of steps run at a time.
 */
using System.Collections;

namespace Hexbanner;

// The steps from the start button to the battle.
public partial class BattleStartPopup
{
    /// <summary>
    /// An upper bound for the slot numbers to try, not the size of a squad; slots without a unit
    /// are skipped.
    /// </summary>
    private const int Slots = 100;
    internal const int MaxStars = 15;

    /// <summary>Shops near the first battles.</summary>
    private static readonly string[] shopNodes = ["1_7_1_shop", "1_12_shop", "2_10_shop"];

    private Routine? _start;

    /// <summary>Ignores further taps until the steps have ended: a battle mustn't start twice.</summary>
    private void Begin(IEnumerator steps)
    {
        if (_start is null or { isDone: true })
            _start = StartCoroutine(steps);
    }

    public IEnumerator OnStartButtonTap()
    {
        var campaign = battleConfig as CampaignBattleConfiguration;
        // Only campaign battles with parameters list the enemy units that the comparison needs, so
        // other battles start without a warning.
        if (campaign is { campaignParams: { } battle } && IsArmyWeak(battle))
        {
            // An iterator can't return a result or take a ref parameter, so the callback sets this
            // flag.
            var hasLeft = false;
            yield return OfferHelp(battle.Float("furyFactor", 1), () => hasLeft = true);
            if (hasLeft)
                yield break;
        }
        // The star check comes after the test for an empty army and only with a player panel,
        // because it also removes creatures. Its alert ends this attempt, and closing it opens the
        // army selection.
        if (isArmyEmpty)
            AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        else if (_playerPanel != null && !CheckUnitsPickedAtStars())
            AlertPopup.Create(Localization.GetMessage("BattleStartPopup.ArmyLimitStars")).onClose =
                _ => Spawn(armySelectPopupPrototype);
        else if (campaign is { IsAdditionalContent: true })
            yield return AdditionalContentLogic();
        else
            StartBattle();
    }

    /// <summary>Whether the army is so much weaker than the enemy's that the player should be warned.</summary>
    private bool IsArmyWeak(JObject battle)
    {
        // Units with an unknown id add nothing. The count becomes a float before the
        // multiplication, so large stacks can't overflow an int.
        var enemy = (battle.Array("units") ?? []).OfType<JObject>().Sum(unit =>
            CreatureMetadata.Find(unit.String("id")) is { } creature ? (float)unit.Int("count") * creature.leadership : 0);
        // Factors below 1 are raised to 1: they never make the enemy look weaker.
        enemy *= Math.Max(1, battle.Float("difficultyFactor", 1)) * Math.Max(1, battle.Float("furyFactor", 1));
        var own = 0f;
        for (var i = 0; i < Slots; i++)
            if (battleConfig.GetPlayerSlot(i, out var slot, out _) && slot.isUsable)
                own += (float)slot.count * slot.creature!.leadership;
        // With 600 against 1000 the ratio is 0.6, so a factor of 0.7 gives a warning and one of
        // 0.5 doesn't. If either side is zero there is no warning, which also avoids dividing by
        // zero.
        return enemy > 0 && own > 0 && Player.current.cache.vars.storyHelpLeadFactor > own / enemy;
    }

    /// <summary>
    /// Below the low level the only help is a shop, and without a suitable one the result is null.
    /// From there up to the mid level the player is merely asked, provided the fury factor is
    /// positive.
    /// </summary>
    private IEnumerator? OfferHelp(float furyFactor, Action leave)
    {
        var rules = Player.current.cache.vars;
        if (Player.current.level < rules.storyHelpLowLevel)
            return FindReinforcement() is { } shop ? OfferShop(shop, leave) : null;
        return furyFactor > 0 && Player.current.level < rules.storyHelpMidLevel ? AskWhetherStrongEnough(leave) : null;
    }

    private IEnumerator OfferShop(Node shop, Action leave)
    {
        var prompt = PromptPopup.Create(Localization.GetMessage("WorldMap.ForceArmy"), 1, 1);
        yield return Utilities.WaitForPopup(prompt);
        // Any answer but Yes returns without calling `leave`, so the start of the battle goes on.
        if (prompt.result != PromptPopupResult.Yes || onReinforcement is null)
            yield break;
        // Sets the caller's flag before the popup closes, so that the battle isn't started as
        // well.
        leave();
        onReinforcement(shop);
        Close();
    }

    private static IEnumerator AskWhetherStrongEnough(Action leave)
    {
        var prompt = PromptPopup.Create(Localization.GetMessage("BattleStartPopup.Enfroce"), 1, 1);
        yield return Utilities.WaitForPopup(prompt);
        // The reverse of OfferShop: here Yes continues to the battle, and any other result leaves.
        if (prompt.result != PromptPopupResult.Yes)
            leave();
    }

    /// <summary>A shop that sells creatures which one of the player's stacks lacks, and of which he can pay for at least one.</summary>
    private static Node? FindReinforcement()
    {
        var player = Player.current;
        for (var slot = 0; slot < 5; slot++)
        {
            // Skips empty slots and full stacks. A unit without metadata passes this test, but
            // Sells then rejects it.
            if (player.GetPickedUnit(slot) is not { } unit
                || CreatureMetadata.Find(unit.name) is { } creature
                && unit.amount >= creature.GetMaxCreatures(player.currentEquipPreset))
                continue;
            // The first match wins, so earlier slots come before later ones, and for each slot the
            // shops are tried in the order of the array.
            foreach (var name in shopNodes)
                if (WorldMap.current?.FindNode(name) is { isEnabled: true } node && Sells(node, unit.name))
                    return node;
        }
        return null;
    }

    /// <summary>
    /// A node without a shop event sells nothing. The amount is tested before the cost, so sold-out
    /// offers are never priced.
    /// </summary>
    private static bool Sells(Node node, string unit) =>
        node.events.TryGetValue("Shop", out var shop)
        && (shop.config.Object("creatureShopEvent").Array("array") ?? []).OfType<JObject>()
            .Any(offer => offer.String("name") == unit && offer.Int("amount") > 0
                && CreatureMetadata.Find(unit) is { } creature
                && Player.current.gold >= creature.GetCurrentCost(offer.Int("startAmount"), offer.Int("amount")));

    /// <summary>
    /// Removes creatures from a squad with too many stars, starting with the first slot. True when nothing had to be removed.
    /// </summary>
    public static bool CheckUnitsPickedAtStars()
    {
        var player = Player.current;
        // Each stack counts once with the level of its creature, whatever its size. ToList fixes
        // the selection before the loop below changes the squad.
        var picked = Enumerable.Range(0, Slots).Select(slot => player.GetPickedUnit(slot))
            .Select(unit => CreatureMetadata.Find(unit?.name)).OfType<CreatureMetadata>().ToList();
        var stars = picked.Sum(creature => creature.level);
        // Recorded before the loop lowers `stars`. Levels of 5, 5, 4 and 3 make 17, so the first
        // creature is removed and 12 remain, yet the result is false and the caller can tell the
        // player about the change.
        var isWithin = stars <= MaxStars;
        foreach (var creature in picked)
        {
            if (stars <= MaxStars)
                break;
            player.RemoveUnitFromSquad(creature.className);
            stars -= creature.level;
        }
        return isWithin;
    }
}
