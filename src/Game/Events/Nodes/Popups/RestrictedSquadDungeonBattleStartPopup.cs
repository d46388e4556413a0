/*
 * Locks the squad slots that the dungeon's data doesn't make available. LockSlots runs after the
 * panel is configured and after each change of the squad or preset, because filling a slot through
 * Set hides its lock again.
 */
namespace Hexbanner;

/// <summary>The start popup of a dungeon that locks some slots of the squad.</summary>
public sealed partial class RestrictedSquadDungeonBattleStartPopup : BattleStartPopup
{
    /// <summary>The number of slots of a squad.</summary>
    private const int WholeSquad = 5;

    public RestrictedSquadDungeonData data { get; set; } = null!;

    protected override void ConfigurePlayerPanel()
    {
        base.ConfigurePlayerPanel();
        LockSlots();
    }

    protected override void OnChangePreset() => LockSlots();

    protected override void OnUnitsPickedChanged(Player player)
    {
        base.OnUnitsPickedChanged(player);
        LockSlots();
    }

    private void LockSlots() => _playerPanel!.UpdateSlots(unit =>
    {
        // Slots of another type are passed over silently, so playerUnitPrototype must be a
        // RestrictedSquadBattleStartUnitPlayer for locks to appear.
        if (unit is RestrictedSquadBattleStartUnitPlayer slot && !data.IsAvailableSlot(unit.index))
            slot.Lock();
    });

    /// <summary>
    /// With amountSquad 3 the text names the 3 stacks, while 5 or more counts as the whole squad.
    /// </summary>
    protected override void ConfigureRefillText() => refillText.text = DescribeRoom(data);

    /// <summary>Tells how many stacks may fight.</summary>
    public static string DescribeRoom(RestrictedSquadDungeonData data) => data.amountSquad >= WholeSquad
        ? Localization.GetMessage("RestrictedSquadDungeonBattleStartPopup.WinUsingAll")
        : Localization.GetMessageFormat("RestrictedSquadDungeonBattleStartPopup.WinUsingOnly", data.amountSquad);

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("RestrictedSquadDungeonBattleStartPopup.GoldPercent", data.coeffBonusGold);
}

/// <summary>A squad slot that can be locked.</summary>
public sealed class RestrictedSquadBattleStartUnitPlayer : BattleStartUnitPlayer
{
    public QvSprite lockLabel;

    public override void Set(CreatureMetadata? creature, int count, bool clickable, int morale)
    {
        base.Set(creature, count, clickable, morale);
        // A freshly filled slot starts unlocked, so Lock has to be called after Set, not before.
        lockLabel.opacity = 0;
    }

    /// <summary>
    /// Shows the lock at full opacity without the shade, and both disables the button and removes
    /// its handler, so a tap on the slot does nothing.
    /// </summary>
    public void Lock()
    {
        lockLabel.opacity = 1;
        shadeSprite.opacity = 0;
        opacityController.opacity = 1;
        button.ShouldReceiveInput = false;
        button.Tap = null;
    }
}
