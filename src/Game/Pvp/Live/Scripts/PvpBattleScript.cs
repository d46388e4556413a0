using System.Collections;

namespace Hexbanner;

/// <summary>
/// A live battle that counts. When the server doesn't say how it ended, this device reports it; the server settles it once.
/// </summary>
public class PvpBattleScript : PvpBattleScriptBase
{
    protected int _randomId;

    protected override IEnumerator? RegisterPendingDuel()
    {
        _randomId = DuelBattleScript.RegisterPendingDuel(configuration.enemyId, isOnline: true);
        yield return SaveManager.Save(Player.current, true);
    }

    public override void InitializeCreatureStack(CreatureStack stack)
    {
        base.InitializeCreatureStack(stack);
        CountKills(stack);
    }

    protected override IEnumerator? OnConfigureBattleResult()
    {
        yield return base.OnConfigureBattleResult();
        if (rankDelta is null)
        {
            configuration.battleFinishedOffline = configuration.isDisconnected;
            yield return DuelBattleScript.ConfigureBattleResult(
                configuration.enemyId, _randomId, true, configuration.disconnectRound < configuration.offlineRound, kills);
            yield break;
        }
        DuelBattleScript.RemovePendingDuel(configuration.enemyId, _randomId, isOnline: true);
        BattleResult.ratingDelta = rankDelta;
        BattleResult.prestigeDelta = prestigeDelta;
        BattleResult.huntPointsDelta = huntPointsDelta;
        BattleResult.battleEndPopupPrototype = Templates.Load<BattleEndPopup>("Prefabs/BattleEndDuelPopup");
        BattleResult.isPvpBattle = true;
    }
}

/// <summary>A battle beside a partner: it is paid, but changes no rating.</summary>
public abstract class PartnerPvpBattleScript : PvpBattleScript
{
    protected override IEnumerator? CreateIntroAnimation() => null;

    protected override IEnumerator? OnConfigureBattleResult()
    {
        DuelBattleScript.RemovePendingDuel(configuration.enemyId, _randomId, isOnline: true);
        BattleResult.ratingDelta = 0;
        BattleResult.prestigeDelta = 0;
        BattleResult.huntPointsDelta = 0;
        BattleResult.battleEndPopupPrototype = Templates.Load<BattleEndPopup>("Prefabs/BattleEndPopup");
        BattleResult.isPvpBattle = true;
        return null;
    }
}

public sealed class RaidbossPvpBattleScript : PartnerPvpBattleScript;

public sealed class TeamFightPvpBattleScript : PartnerPvpBattleScript;

/// <summary>A battle among clan mates, for the fun of it.</summary>
public sealed class FriendlyPvpBattleScript : PvpBattleScriptBase
{
    public override int maxAmountMedals => 0;

    public override int CalculateMedals(bool win) => 0;

    protected override IEnumerator? OnConfigureBattleResult()
    {
        BattleResult.ratingDelta = 0;
        BattleResult.prestigeDelta = 0;
        BattleResult.huntPointsDelta = 0;
        BattleResult.isPvpBattle = true;
        scene.hideHealing = true;
        return null;
    }
}
