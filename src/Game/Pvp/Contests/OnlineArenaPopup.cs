/*
 * Loads the arena from the server, shows the squad rules and the next chest, and starts the search
 * for a battle. OnConfigure starts Load, which waits for the reply, has Read parse it and Prepare
 * fill the popup; until then the popup counts as loading. The server's prestige decides which
 * rules apply and whether a chest is reached, while player.chestToCollect, saved with the player,
 * is the index of the next chest. CollectReward moves that index on and draws the stage again.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The online arena. Killed enemy stacks give prestige, which opens the chests of the stages one after the other. Each stage has
/// rules for the squad.
/// </summary>
public sealed partial class OnlineArenaPopup : ContestPopup
{
    private int _currentPrestige, _prestigeFactor, _secondsToFull;
    private int _recoveringTime, _loweringFactor, _initialFactor;
    /// <summary>
    /// In the order of the reply; player.chestToCollect is an index into it.
    /// </summary>
    private (string? reward, int neededPrestige)[] _stages = [];

    /// <summary>The rules of the current stage.</summary>
    internal OnlineArenaRules _rules = new(new JArray());

    protected override void OnConfigure()
    {
        base.OnConfigure();
        // The last argument returns null for a squad that keeps the rules, or else the message
        // that stops the start.
        startButton.start = () => squad.CheckAndStart(StartBattle, vars.needFullArmy, ignoreWeak: false, () =>
            ValidatePreset() ? null : Localization.GetMessage("OnlineArenaPopup.SquadForArena"));
        StartCoroutine(Load());
    }

    private IEnumerator Load()
    {
        var loading = LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0.5f, 1);
        using var request = Remote.GetOnlineArena();
        yield return request;
        loading.Close();
        // The loading popup has to be gone before the alert or the contents appear.
        yield return Utilities.WaitForPopup(loading);
        // An OK reply without a result becomes an empty object. It has no stages, so Read refuses
        // it and the player gets the same alert.
        if (request.status != RemoteRequestStatus.OK || !Read(request.result ?? new JObject()))
        {
            AlertPopup.Create(Localization.GetMessage("OnlineArenaPopup.CantLoad"));
            Close();
            yield break;
        }
        // Comes before _isLoaded is set, so that the popup isn't taken for loaded while its texts
        // are still empty.
        Prepare();
        _isLoaded = true;
    }

    /// <summary>Parses the reply. False for an arena that is over, or without stages.</summary>
    private bool Read(JObject reply)
    {
        var (prestige, extra) = (reply.Object("data").Object("prestige"), reply.Object("extra"));
        _recoveringTime = prestige.Int("recoveringTime");
        _loweringFactor = prestige.Int("loweringFactor");
        _initialFactor = prestige.Int("initialFactor");
        _currentPrestige = ReadNumber(extra, "Prestige");
        _prestigeFactor = ReadNumber(extra, "Factor");
        _secondsToFull = ReadNumber(extra, "SecondsToFull");
        var stages = reply.Object("data").Array("stages") ?? new JArray();
        // Uses the server's current time, because this device's clock can be wrong.
        var secondsLeft = (extra.DateTimeUtc("ActiveTo") - reply.DateTimeUtc("utc")).TotalSeconds;
        // Checked before anything below, so a refused reply changes neither the player's arena nor
        // the timer.
        if (stages.Count == 0 || secondsLeft <= 0)
            return false;
        _stages = [.. stages.Select(stage => (stage.String("reward"), stage.Int("neededPrestige")))];
        // The rules follow the prestige, not the next chest: they belong to the first stage that
        // still needs more. With needs of 30, 100 and 190, a prestige of 45 gives the second
        // stage's rules; 250 is past all of them and gives the last one's.
        _rules = new((stages.FirstOrDefault(stage => stage.Int("neededPrestige") > _currentPrestige) ?? stages[^1]).Array("rules") ?? new JArray());
        // Has to run before ShowStage, which reads the chest index that this may reset.
        Enter(reply);
        stage.endTimer.Until(Utilities.AddSeconds(Clock.utcNow, secondsLeft), OpenNext);
        return true;
    }

    /// <summary>In a new arena, the chests begin with the first one.</summary>
    internal static void Enter(JObject reply)
    {
        // The pattern always matches and just names the value; the comparison decides.
        if (ReadNumber(reply.Object("extra"), "Id") is var id && id != player.onlineArenaId)
            (player.onlineArenaId, player.chestToCollect) = (id, 0);
    }

    /// <summary>
    /// A missing or unreadable number counts as 0.
    /// </summary>
    private static int ReadNumber(JObject? extra, string key) =>
        int.TryParse(extra.String(key), System.Globalization.CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Called when the arena ends: the popup opens again with the next one.</summary>
    private void OpenNext()
    {
        Close();
        Spawn(Prototype<OnlineArenaPopup>());
    }

    private void Prepare()
    {
        helpButton.ExplainAndTell(() => new Hint(Localization.GetMessage("OnlineArenaPopup.Title"), DescribeArena()));
        rules.text = _rules.ParseRules();
        gains.text = Localization.GetMessageFormat("OnlineArenaPopup.PrestigeFactor", _prestigeFactor)
            + "\n" + DescribeGold(vars.onlineArenaCoeff);
        squad.PreparePresetPage(player.arenaPreset);
        ShowStage();
    }

    private string DescribeArena()
    {
        var text = Localization.GetMessageFormat("OnlineArenaPopup.ArenaDescription", _loweringFactor, _recoveringTime);
        if (_rules.hasAnimals)
            text += "\n" + Localization.GetMessage("OnlineArenaPopup.BeastText");
        // The time until the factor is full again is left out when nothing remains to wait for.
        return _secondsToFull <= 0 ? text : text + "\n" + Localization.GetMessageFormat(
            "OnlineArenaPopup.RestoreTimer", _initialFactor, Utilities.MakeTimeOneComponent(_secondsToFull));
    }

    private void ShowStage()
    {
        var current = player.chestToCollect;
        // Also keeps the index below within the array.
        if (current >= _stages.Length)
        {
            stage.ShowComplete(Localization.GetMessage("OnlineArenaPopup.AllCollect"), _currentPrestige);
            return;
        }
        var (reward, needed) = _stages[current];
        var slots = ArenaChest.CountSlots(reward);
        stage.Show(current + 1, _currentPrestige, needed, slots, "OnlineArenaPopup.Reward",
            Localization.GetMessage("OnlineArenaPopup.ArenaChest") + $" (×{slots})",
            Localization.GetMessageFormat("OnlineArenaPopup.ChestText", slots), CollectReward);
    }

    private void CollectReward()
    {
        var current = player.chestToCollect;
        // The range is tested first, so that _stages[current] can't fail. A chest that isn't
        // reached yet stays closed.
        if (current < 0 || current >= _stages.Length || _currentPrestige < _stages[current].neededPrestige)
            return;
        // CountSlots gives 0 for an unknown name. Then nothing is drawn, but the chest still
        // counts as taken.
        if (ArenaChest.CountSlots(_stages[current].reward) is > 0 and var slots)
            CommonUI.current.MakeContestChestPopup(ArenaChest.GenerateArenaChestResults(slots, current));
        // Moved on and saved right after the chest's contents are given, so that the same chest
        // isn't offered again.
        player.chestToCollect = current + 1;
        player.Save(false);
        ShowStage();
        // Tells listeners that no chest is waiting now: one value when all are taken, the other
        // when the next needs more prestige. If the next chest is already reached, nothing fires.
        // After the first chest, with 100 needed for the second, a prestige of 45 fires
        // "magic_ball" and 120 fires nothing.
        if (player.chestToCollect >= _stages.Length)
            player.onArenaChestConsume.Fire("clock_cityscreen");
        else if (_currentPrestige < _stages[player.chestToCollect].neededPrestige)
            player.onArenaChestConsume.Fire("magic_ball");
    }

    protected override bool ValidatePreset() => _rules.ValidatePreset(squad.creatures);

    protected override string DescribeError() => Localization.GetMessage("OnlineArenaPopup.ChooseYourArmy");

    private void StartBattle()
    {
        // Remembers the page for Prepare, which shows it when the popup next opens.
        player.arenaPreset = squad.page;
        Search(player.onlineArenaId, isArena: true);
    }
}
