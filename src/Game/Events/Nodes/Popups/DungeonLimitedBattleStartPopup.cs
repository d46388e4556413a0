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

    protected override void OnUnitsPickedChanged(Player player)
    {
        base.OnUnitsPickedChanged(player);
        ChangeText();
    }

    protected override void OnChangePreset() => ChangeText();

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("ChallengeHeroBattleStartPopup.GoldPercent", data.goldCoeff);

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
                "DungeonLimitedBattleStartPopup.AddSpecies", missing, DeclineSquads(missing), data.translateProfession));
    }

    private IEnumerator Offer(SquadCompletion found)
    {
        for (var i = 0; i < data.minCountType; i++)
            found.ExchangeRandomly();
        var prompt = PromptPopup.Create(Localization.GetMessage("DungeonLimitedBattleStartPopup.GenerateRandSquad"), 1, 1);
        yield return Utilities.WaitForPopup(prompt);
        if (prompt.result != PromptPopupResult.Yes || !isReady)
            yield break;
        var battle = (DungeonLimitedBattleConfiguration)battleConfig;
        battle.slotsPlayer = found.squad;
        battle.GenerateMorale();
        base.StartBattle();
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
