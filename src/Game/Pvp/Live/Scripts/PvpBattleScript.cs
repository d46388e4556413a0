using System.Collections;

namespace Hexbanner;

/// <summary>
/// The script of rated live battles. If the server sends no result, this device reports it; the server counts it once.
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

/// <summary>The script of battles with a partner, which give gold but no rating.</summary>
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

/// <summary>
/// The script of raids and of help in the campaign. A player who has lost the connection finishes the battle alone, so his device
/// reports how it ended whenever the server has sent no result.
/// </summary>
public sealed class RaidbossPvpBattleScript : PartnerPvpBattleScript
{
    protected override IEnumerator? OnConfigureBattleResult() =>
        rankDelta is null && !configuration.offlineModes.HasFlag(PvpBattleOfflineMode.LocalSurrender)
            ? DuelBattleScript.ConfigureBattleResult(configuration.enemyId, _randomId, online: true, ignoreRating: true, kills)
            : base.OnConfigureBattleResult();
}

public sealed class TeamFightPvpBattleScript : PartnerPvpBattleScript;

/// <summary>The script of friendly battles among clan members.</summary>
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
