using System.Collections;

namespace Hexbanner;

/// <summary>
/// The base script of live battles: it reads the connection, detects when it is lost, and lets all devices begin together.
/// </summary>
public abstract partial class PvpBattleScriptBase : DuelBattleScriptBase
{
    internal const int MedalsOfVictory = 5;

    public PvpBattleConfiguration configuration;
    public NetworkConnection connection;

    // Values of the server's "result" message.
    public int? rankDelta, prestigeDelta, huntPointsDelta;
    public bool useWinCountFactor = true;
    public float goldFactor = 1, xpFactor = 1;

    /// <summary>Enemy stacks that were killed while this device was connected.</summary>
    public int kills;

    public override int maxAmountMedals => MedalsOfVictory;

    protected override IEnumerator? OnStart()
    {
        StartCoroutine(ReadMessages());
        StartCoroutine(WatchConnection());
        return null;
    }

    protected override IEnumerator? OnLoaded()
    {
        yield return RegisterPendingDuel();
        scene.showEncountered = false;
        yield return base.OnLoaded();
    }

    /// <summary>Saves the battle as lost, in case the game ends before its result is known.</summary>
    protected virtual IEnumerator? RegisterPendingDuel() => null;

    public override IEnumerator? OnBeforeRoundLoop()
    {
        if (scene.log is null || !configuration.logState)
            return null;
        var state = new JObject();
        scene.FillStateLog(state);
        scene.log.Log(new JObject { ["t"] = "round", ["s"] = state });
        return null;
    }

    public override int CalculateMedals(bool win)
    {
        if (Player.current.onlineArenaBattle || Player.current.onlineHuntBattle)
            return 0;
        return win ? maxAmountMedals : GetMedalsByMode(false);
    }

    protected void CountKills(CreatureStack stack)
    {
        if (IsOfEnemyArmy(stack))
            stack.AddEffectToList(new PvpKillFeature(this));
    }

    /// <summary>Notifies the script of the stack's death. It has no effect on the battle.</summary>
    private sealed class PvpKillFeature(PvpBattleScriptBase script) : CreatureFeatureEffect
    {
        public override void OnDeath(
            CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
            out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
        {
            preventAfterDeath = false;
            afterDeath = script.configuration.isDisconnected ? null : _ => script.kills++;
        }
    }
}
