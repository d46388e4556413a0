using System.Collections;

namespace Hexbanner;

/// <summary>The start popup of a dungeon that requires stacks of one profession. It offers to complete the squad.</summary>
public sealed partial class DungeonLimitedBattleStartPopup : BattleStartPopup
{
    public DungeonLimitedData data { get; set; } = null!;

    /// <summary>The icon of the required profession.</summary>
    public QvSprite iconClassRight;

    protected override void ConfigureKind()
    {
        iconClassRight.Play(data.typeClass);
        ChangeText();
    }

    /// <summary>Shows the player's own squad again, even if another one was put together for him.</summary>
    protected override void OnUnitsPickedChanged(Player player)
    {
        battle.slotsPlayer = null;
        base.OnUnitsPickedChanged(player);
        ChangeText();
    }

    protected override void OnChangePreset() => OnUnitsPickedChanged(Player.current);

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("ChallengeHeroBattleStartPopup.GoldPercent", data.goldCoeff);

    private DungeonLimitedBattleConfiguration battle => (DungeonLimitedBattleConfiguration)battleConfig;

    private int missing => data.minCountType - GetCountArmy();

    private int GetCountArmy() => Enumerable.Range(0, 7).Count(index =>
        battleConfig.GetPlayerSlot(index, out var slot, out _) && slot.creature?.profession == data.profession);

    private void ChangeText() => ShowVerdict(missing <= 0, missing <= 0 ? data.positiveText : data.negativeText);

    protected override void StartBattle()
    {
        if (missing <= 0)
            base.StartBattle();
        else if (SquadCompletion.Find(Player.current, data.profession, missing) is { } found)
            StartCoroutine(Offer(found));
        else
            AlertPopup.Create(Localization.GetMessageFormat(
                "DungeonLimitedBattleStartPopup.AddSpecies", missing, data.translateProfession));
    }

    /// <summary>Shows the completed squad. The battle only starts when the player presses the button again.</summary>
    private IEnumerator Offer(SquadCompletion found)
    {
        for (var i = 0; i < data.minCountType; i++)
            found.ExchangeRandomly();
        var prompt = PromptPopup.Create(Localization.GetMessage("DungeonLimitedBattleStartPopup.GenerateRandSquad"), 1, 1);
        yield return Utilities.WaitForPopup(prompt);
        if (prompt.result != PromptPopupResult.Yes || !isReady)
            yield break;
        battle.slotsPlayer = found.squad;
        battle.GenerateMorale();
        _playerPanel?.Set(battle.GetPlayerSlot);
        ChangeText();
    }
}

/// <summary>A squad slot that also shows the profession of its creature.</summary>
public sealed class DungeonLimitedBattleStartUnitPlayer : BattleStartUnitPlayer
{
    public QvSprite classIcon;

    public override void Set(CreatureMetadata? creature, int count, bool clickable, int morale)
    {
        base.Set(creature, count, clickable, morale);
        classIcon.Play(creature != null ? CreatureMetadata.ProfessionIcons[(int)creature.profession] : null);
    }
}
