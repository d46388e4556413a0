/*
 * Refills over 14400 seconds, which is four hours, and fires onUpdateChest after each take, return
 * and refill.
 */
namespace Hexbanner;

public sealed partial class ChestFree : RefillingChest
{
    public const int MaxChests = MaxStored;
    public const float Cooldown = 14400;

    /// <summary>Fires when the number of chests has changed.</summary>
    public readonly Event onUpdateChest = new();

    public override string id => "free";
    protected override float refillSeconds => Cooldown;

    public override string GetAdjective() => Localization.GetMessage("ChestFree.Free");

    public override void Take()
    {
        base.Take();
        Player.current.allOpenChestFree++;
        // Fires last, after the base class and the player's total are updated, so that listeners
        // read the new state.
        onUpdateChest.Fire();
    }

    public override void Return()
    {
        base.Return();
        Player.current.allOpenChestFree--;
        onUpdateChest.Fire();
    }

    protected override void ReportRefill() => onUpdateChest.Fire();
}
